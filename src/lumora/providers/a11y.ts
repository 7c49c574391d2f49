/** What view models tell screen readers. A widget says what it shows: these are for what it can't know. */
import type { Aria } from '../primitives/core/aria';

/** Texts of the content files may hold markup, as in "Quenlo<sup>®</sup>". */
export const a11ySubTitleText = (text: string): string => text.replace(/<\/?[a-z][^>]*>/gi, '');

/** Said in place of what shows. */
export const a11yPlainText = (text: string, tabindex?: number): Aria => ({
  ariaLabel: a11ySubTitleText(text),
  ...(tabindex !== undefined && { tabindex }),
});

const inRole =
  (role: string) =>
  (label: string, tabindex?: number): Aria => ({ role, ...a11yPlainText(label, tabindex) });

export const a11yLevelHeaderText = (ariaLevel: number, text: string, tabindex?: number): Aria => ({
  ...inRole('heading')(text, tabindex),
  ariaLevel,
});

export const a11yHeaderText = (text: string, tabindex?: number): Aria =>
  a11yLevelHeaderText(1, text, tabindex);

export const a11yButtonText = inRole('button');

/** Decoration, or what another element says already. */
export const a11yHidden: Aria = { ariaHidden: true };
