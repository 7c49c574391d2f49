/** Every widget by its `lib-ref`, which is its selector without "lumora-widget-basic-". */
export const widgets = {
  // Rows
  'v2-label-icon-group': () =>
    import('./rows/label-icon-group-v2/label-icon-group-v2').then((m) => m.LabelIconGroupV2),

  // Cells

  // Actions
  'v2-action-button-template-001': () =>
    import('./actions/action-button-001-v2/action-button-001-v2').then((m) => m.ActionButton001V2),

  // Content

  // Cards

  // Lists

  // Choices

  // Fields

  // Charts

  // Navigation

  // The step wizard
};

export type LibRef = keyof typeof widgets;
