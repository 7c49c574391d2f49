import type { Scope } from '#base/scope';
import { KT } from '#legacy/record/record';
import { openDialog } from '#legacy/runtime/page/dialogs';
import type { Rendered } from '#legacy/toolkit/templates';

/** What lies over the step-up and has fields, which a popup can't. Its content names it by an element "<id>Title". */
export function createOverlay(id: string): HTMLDialogElement {
  const dialog = Object.assign(document.createElement('dialog'), {
    id,
    className: 'bottom-sheet veiled popup token-overlay',
    tabIndex: -1,
  });
  dialog.setAttribute('aria-labelledby', `${id}Title`);
  return dialog;
}

/** It goes with the bank's question at the latest. */
export const openOverlay = (overlay: HTMLDialogElement, content: Rendered): Scope =>
  openDialog(overlay, content, KT.mfa.challengeScope());
