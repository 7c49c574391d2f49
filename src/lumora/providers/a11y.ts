/** What view models tell screen readers. A widget says what it shows: these are for what it can't know. */
import type { HeaderView } from '../engine/views';
import type { Aria } from '../primitives/core/aria';

/** Texts of the content files may hold markup, as in "Quenlo<sup>®</sup>". */
export const a11ySubTitleText = (text: string): string => text.replace(/<\/?[a-z][^>]*>/gi, '');

/** Said in place of what shows. */
export const a11yPlainText = (text: string, tabindex?: number): Aria => ({
  ariaLabel: a11ySubTitleText(text),
  ...(tabindex !== undefined && { tabindex }),
});

const inRole =
  (role: string, usualTabindex?: number) =>
  (label: string, tabindex = usualTabindex): Aria => ({ role, ...a11yPlainText(label, tabindex) });

export const a11yButtonText = inRole('button', 0);
export const a11yLinkText = inRole('link', 0);
export const a11yIcon = inRole('img');
export const a11yListBox = inRole('listbox', 0);

export const a11yLevelHeaderText = (ariaLevel: number, text: string, tabindex?: number): Aria => ({
  ...inRole('heading')(text, tabindex),
  ariaLevel,
});

export const a11yHeaderText = (text: string, tabindex?: number): Aria =>
  a11yLevelHeaderText(1, text, tabindex);

/** Decoration, or what another element says already. */
export const a11yHidden: Aria = { ariaHidden: true };

/** Without a label the way out names itself, in the customer's language and after what it does. */
export const a11yBackHeader = (titleText: string, backLabel?: string): HeaderView => ({
  titleText,
  showBackArrow: true,
  a11yHeader: { headerText: a11yHeaderText(titleText), leftIcon: { ariaLabel: backLabel } },
});

export const genericService = {
  /** For a page that was opened from outside: there is nothing to go back to, so it closes. */
  getHeaderOnlyAria: (title: string): HeaderView => ({ ...a11yBackHeader(title), showBackArrow: false }),
  getHeaderOnlyBackAria: (title: string): HeaderView => a11yBackHeader(title),

  /** Names the page's `action`, too. */
  getHeaderBackAria(title: string, actionLabel: string): HeaderView {
    const view = a11yBackHeader(title);
    return { ...view, a11yHeader: { ...view.a11yHeader, rightButton: a11yButtonText(actionLabel) } };
  },
} as const;
