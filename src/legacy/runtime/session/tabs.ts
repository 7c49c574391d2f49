import { otherTabs } from '#base/other-tabs';
import type { SessionEnd } from '#base/session';
import { tab } from '#base/storage';
import { deleteCookie, setCookie } from '../../record/page-helpers';
import { KT } from '../../record/record';

/** Marks the browser tab in which the customer is signed on. */
const key = 'sessionMultiTabKey';

/** Tells all tabs, and other parts of the site, that someone is signed on. */
const cookie = 'loggedIn';

const legacyTabs = new BroadcastChannel('legacy-session');

// The bank has one session for all tabs: whoever signs on in another one ends what was begun here.
legacyTabs.addEventListener('message', () => {
  if (!tab.getItem(key)) return;
  tab.removeItem(key);
  KT.browserFunc._clearMultiTabSession();
});

export function claimTab(): void {
  tab.setItem(key, 'true');
  setCookie(cookie, 'true', 1);
  legacyTabs.postMessage('signed on');
}

/**
 * After another tab has taken over, the cookie stays: it tells of the session there. Who opens the sign-on page here while
 * somebody is signed on there ends his session, which that tab has to hear.
 */
export function releaseTab({ reason, by }: SessionEnd): void {
  if (!tab.getItem(key)) {
    if (by === 'legacy' && reason === 'signOff') otherTabs.tell({});
    return;
  }
  tab.removeItem(key);
  deleteCookie(cookie);
}
