import { KT } from '../../record/record';
import { session } from '../log/storage';

/** Marks the browser tab in which the customer is signed on. */
const key = 'sessionMultiTabKey';

const otherTabs = new BroadcastChannel('legacy-session');

// The bank has one session for all tabs: whoever signs on in another one ends what was begun here.
otherTabs.addEventListener('message', () => {
  if (session.storage.getItem(key)) KT.browserFunc?._clearMultiTabSession?.();
});

export function claimTab(): void {
  session.storage.setItem(key, 'true');
  otherTabs.postMessage('signed on');
}

export const releaseTab = (): void => session.storage.removeItem(key);
