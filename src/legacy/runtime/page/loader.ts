import type { Scope } from '#base/scope';
import { session } from '#base/session';
import { KT } from '../../record/record';
import { pages } from '../../toolkit/pages';

/** Milliseconds after which a page that nobody freed is free again, unless a call still holds it. */
const longestWait = 60_000;

const plainLoader = createLoader('popupDiv');
const talkingLoader = createLoader('loaderWithMsg');
const message = document.createElement('p');
message.id = 'loaderMsgStyle';
talkingLoader.prepend(message);

/** Set from `blockPage` to `unblockUI`. */
let blocked: { readonly text?: string } | undefined;
const holds = new Set<Scope>();

let showing: ReturnType<typeof setTimeout> | undefined;
let freeing: ReturnType<typeof setTimeout>;

// The second tap of a hurried finger may come before the cover does.
for (const name of ['click', 'keydown']) window.addEventListener(name, dropEarly, { capture: true });

function dropEarly(event: Event): void {
  if (showing === undefined || !event.isTrusted) return;
  event.preventDefault();
  event.stopImmediatePropagation();
}

/**
 * Covers the page, so that neither finger nor key reaches it, until `unblockUI`. The cover comes in a later
 * turn: a page that is freed in the same turn never shows it.
 */
export function blockPage(text?: string, timeout = longestWait): void {
  blocked = { text };
  clearTimeout(freeing);
  freeing = setTimeout(unblockUI, timeout);
  cover();
}

export function unblockUI(): void {
  blocked = undefined;
  clearTimeout(freeing);
  uncover();
}

/** Covers the page until the scope ends, however long that takes and whoever calls `unblockUI` meanwhile. */
export function holdPage(scope: Scope): void {
  if (!isPageBlocked()) cover();
  holds.add(scope);
  scope.onEnd(() => {
    holds.delete(scope);
    uncover();
  });
}

/** Covers the page until the work is through, one way or the other, or until who waits for it has left. */
export function holdPageFor<Result>(work: Promise<Result>, waiting = session.scope): Promise<Result> {
  const wait = waiting.child();
  holdPage(wait);
  return work.finally(() => wait.end());
}

export const isPageBlocked = (): boolean => blocked !== undefined || holds.size > 0;

function cover(): void {
  clearTimeout(showing);
  showing = setTimeout(() => {
    showing = undefined;
    hide(plainLoader, talkingLoader);
    const text = blocked?.text;
    message.textContent = text ?? '';
    show(text ? talkingLoader : plainLoader, text);
  });
}

function uncover(): void {
  if (isPageBlocked()) return;
  clearTimeout(showing);
  showing = undefined;
  hide(plainLoader, talkingLoader);
  // It may have greeted the customer by name.
  message.textContent = '';
  talkingLoader.ariaLabel = null;
}

/** What pages call to which a deep link has led: nothing else covers the way there. */
export const unblockUIDeepPage = unblockUI;

function show(loader: HTMLDialogElement, text?: string): void {
  loader.ariaLabel = text || KT.getLoadingMessage() || null;
  loader.showModal();
}

function hide(...loaders: HTMLDialogElement[]): void {
  const loader = loaders.find(({ open }) => open);
  if (!loader) return;
  loader.close();
  pages.keepFocus();
}

function createLoader(id: string): HTMLDialogElement {
  const loader = document.createElement('dialog');
  loader.id = id;
  loader.className = 'loader';
  loader.setAttribute('closedby', 'none');
  loader.append(document.createElement('progress'));
  document.body.append(loader);
  return loader;
}
