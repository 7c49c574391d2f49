/** What lies over the legacy pages and waits for an answer: popups, the menu, a page family's own dialogs. */
import { Listeners } from '#base/listeners';
import type { Scope } from '#base/scope';
import { screenOwner } from '#base/screen-owner';
import { session } from '#base/session';
import { pages } from '../../toolkit/pages';
import { type Rendered, showMarkup } from '../../toolkit/templates';

const showings = new WeakMap<HTMLDialogElement, Scope>();

/** Hear of each dialog that has gone. */
export const dialogEnds = new Listeners<void>();

/**
 * Opens the dialog with this content, and answers the scope of its showing. It is closed and taken out when its
 * owner ends; without one, at the end of the session and when the legacy pages give up the screen.
 */
export function openDialog(dialog: HTMLDialogElement, content: Rendered, owner?: Scope): Scope {
  closeDialog(dialog);
  const showing = (owner ?? session.scope).child();
  showings.set(dialog, showing);
  showMarkup(dialog, content);
  document.body.append(dialog);
  dialog.showModal();

  // The browser closes it, too, for whoever presses Escape.
  dialog.addEventListener('close', () => dialog.open || showing.end(), { signal: showing.signal });
  if (!owner) showing.onEnd(screenOwner.onChange((next) => next === 'legacy' || showing.end()));
  showing.onEnd(() => {
    dialog.close();
    dialog.replaceChildren();
    dialog.remove();
    pages.keepFocus();
    dialogEnds.tell();
  });
  return showing;
}

export const closeDialog = (dialog: HTMLDialogElement): void => showings.get(dialog)?.end();

/** Leaves the dialog on top without an answer, as Escape does. Answers whether there was one. */
export function leaveDialog(): boolean {
  const top = [...document.querySelectorAll<HTMLDialogElement>('dialog[open]')].at(-1);
  if (top?.dispatchEvent(new Event('cancel', { cancelable: true }))) top.close();
  return top !== undefined;
}
