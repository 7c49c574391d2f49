import type { Caption } from '#lumora/builders/provider';

/** What screen readers call the way out of a page, where the market has a word of its own for it. */
export const wayOut = (ariaLabel: Caption) => ({ a11yHeader: { leftIcon: { ariaLabel } } });
