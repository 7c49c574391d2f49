import { KT } from '../../record/record';
import { pages } from '../../toolkit/pages';

/** Milliseconds after which a page that nobody freed is free again: longer than any request may take. */
const longestWait = 60_000;

const plainLoader = createLoader('popupDiv');
const talkingLoader = createLoader('loaderWithMsg');
const message = document.createElement('p');
message.id = 'loaderMsgStyle';
talkingLoader.prepend(message);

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
  clearTimeout(showing);
  clearTimeout(freeing);
  showing = setTimeout(() => {
    showing = undefined;
    hide(plainLoader, talkingLoader);
    message.textContent = text ?? '';
    show(text ? talkingLoader : plainLoader, text);
  });
  freeing = setTimeout(unblockUI, timeout);
}

export function unblockUI(): void {
  clearTimeout(showing);
  showing = undefined;
  clearTimeout(freeing);
  hide(plainLoader, talkingLoader);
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
  loader.className = 'popup loader';
  loader.setAttribute('closedby', 'none');
  loader.append(document.createElement('progress'));
  document.body.append(loader);
  return loader;
}
