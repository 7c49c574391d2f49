export interface ActionIcon {
  readonly icon?: string;
  readonly iconColor?: string;
  readonly iconSize?: string;
}

const byWord: Readonly<Record<string, ActionIcon>> = {
  open: { icon: 'c-accordion-chevron-down', iconColor: 'black', iconSize: 'small' },
  close: { icon: 'c-accordion-chevron-up', iconColor: 'black', iconSize: 'small' },
  next: { icon: 'c-chevron-right', iconColor: 'neutral-dark', iconSize: 'xsmall' },
  'next-white': { icon: 'c-chevron-right', iconColor: 'white', iconSize: 'xsmall' },
  success: { icon: 'c-tick', iconColor: 'white', iconSize: 'large' },
};

/** The icon at a row's end: the one that the page names, or else that of its action word. */
export const prepareActionIcon = (row: ActionIcon & { readonly actionIconVariation?: string }): ActionIcon =>
  row.icon ? row : (byWord[row.actionIconVariation ?? ''] ?? {});
