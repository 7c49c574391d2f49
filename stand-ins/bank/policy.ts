/**
 * Own files only, and no evaluated script. Who may frame the pages is left to the pages themselves, which
 * break out of foreign frames.
 */
export const contentPolicy = (ownBlocks = ''): string =>
  [
    "default-src 'self'",
    `script-src 'self' ${ownBlocks}`.trim(),
    "style-src 'self' 'unsafe-inline'",
    "img-src 'self' data: blob:",
    "object-src 'none'",
    "base-uri 'self'",
    "form-action 'self'",
  ].join('; ');
