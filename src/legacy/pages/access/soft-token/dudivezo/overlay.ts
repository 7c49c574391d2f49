/** What lies over the step-up and has fields, which a popup can't. Its content names it by an element "<id>Title". */
export function createOverlay(id: string): HTMLDialogElement {
  const dialog = Object.assign(document.createElement('dialog'), {
    id,
    className: 'popup token-overlay',
    tabIndex: -1,
  });
  dialog.setAttribute('aria-labelledby', `${id}Title`);
  return dialog;
}
