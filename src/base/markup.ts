import DOMPurify from 'dompurify';

/**
 * Markup that can be shown: what could run script, or load a page or a form into this one, is gone. Clean a
 * text last, after every other change to it.
 */
export const safeMarkup = (markup: string): string =>
  DOMPurify.sanitize(markup, { USE_PROFILES: { html: true }, FORBID_TAGS: ['form', 'style'] });
