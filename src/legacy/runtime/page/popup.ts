import type { TextOrMarkup } from '#base/markup';
import { lifeOfPage, type Scope } from '#base/scope';
import { perSession } from '#base/session';
import { bind } from '../../toolkit/elements';
import { closeDialog, openDialog } from './dialogs';
import render from './popup.hbs';

declare module '../../record/added-later' {
  interface AddedLater {
    popUp: typeof popUp;
  }
}

type Press = (event: Event) => void;

interface PopupOptions {
  /** Becomes a class, by which callers find and style the popup's parts. */
  readonly popupid: string;
  readonly heading?: TextOrMarkup;
  readonly content: TextOrMarkup;
  /** A button without a label is left out. */
  readonly leftLabel: string;
  readonly rightLabel?: string;
  /** Whoever takes a press closes the popup himself, or leaves it open. A press that nobody takes closes it. */
  readonly leftBtnFunc?: Press;
  readonly rightBtnFunc?: Press;
  /** For customers who leave without an answer, by the back button say. A single button stands for it too. */
  readonly closeFunc?: Press;
  /**
   * Keeps the popup for as long as this lasts, whichever generation shows; `lifeOfPage` where it concerns the app
   * itself. Such a popup has to be read: one of another scope, or of none, waits behind it.
   */
  readonly scope?: Scope;
}

const dialog = document.createElement('dialog');
dialog.id = 'commonPopup';
dialog.className = 'bottom-sheet veiled popup';
// The whole popup takes the focus, so that it is read out before its buttons.
dialog.tabIndex = -1;
dialog.setAttribute('aria-labelledby', 'commonPopupText');

let shown: (PopupOptions & { readonly life: Scope }) | undefined;
const behind = perSession((): { next?: PopupOptions } => ({}));

const close = () => cancelPopup();

function onlyAnswer({ leftLabel, rightLabel, leftBtnFunc = close, rightBtnFunc = close }: PopupOptions) {
  if (!rightLabel) return leftBtnFunc;
  return leftLabel ? undefined : rightBtnFunc;
}

bind(dialog, {
  'click #popLeftBtn': (_, event) => (shown?.leftBtnFunc ?? close)(event),
  'click #popRightBtn': (_, event) => (shown?.rightBtnFunc ?? close)(event),
  'cancel #commonPopup': (_, event) => {
    event.preventDefault();
    if (shown) (shown.closeFunc ?? onlyAnswer(shown))?.(event);
  },
  // Browsers give in to whoever insists on leaving; a popup that must be answered comes back.
  'close #commonPopup': () => {
    if (shown && !dialog.open) dialog.showModal();
  },
});

/** Shows a popup at once, in place of the one that shows already. */
export function showPopup(options: PopupOptions): void {
  const mustWait = shown?.scope && options.scope !== shown.scope && options.scope !== lifeOfPage;
  behind().next = mustWait ? options : undefined;
  if (mustWait) return;
  const life = openDialog(dialog, render(options), options.scope);
  if (life.hasEnded) return;
  shown = { ...options, life };
  life.onEnd(() => {
    shown = undefined;
    queueMicrotask(showNext);
  });
  dialog.focus();
}

function showNext(): void {
  const { next } = behind();
  if (next && !shown) showPopup(next);
}

/** For what would cover a popup that has to be read: goes on when the customer has closed it, or at once. */
export function onceRead(goOn: () => void): void {
  if (!shown?.scope) return goOn();
  const { life, scope } = shown;
  // Another one may take its place.
  life.onEnd(() => scope.hasEnded || queueMicrotask(() => onceRead(goOn)));
}

/** Closes the popup, then goes on. */
export function cancelPopup(after?: () => void): void {
  closeDialog(dialog);
  after?.();
}

export const popUp = { showPopup, cancelPopup };
