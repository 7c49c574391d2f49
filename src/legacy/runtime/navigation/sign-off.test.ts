/*
 * Runs the sign-off from `KT.globalNav` against a stubbed `fetch` and checks what is left: the
 * calls made, the session's state and the page that shows. Before each test the customer is signed
 * on, with a profile and an active account page, so that the sign-off has something to take away.
 */
import { nextPage } from '#base/next-page';
import { session } from '#base/session';
import { beforeEach, expect, it, vi } from 'vitest';
import { r47Flow } from '../../host/hand-over';
import { extendRecord, KT } from '../../record/record';
import { loadRecord } from '../../testing/record';
import { pages } from '../../toolkit/pages';
import { isPageBlocked } from '../page/loader';
import { customerProfile, updateCProfile } from '../profile/profile';
import { appModes, setAppMode } from '../session/mode';
import { record } from './navigation';

const map = { csflow_pages: [{ page_name: 'signOff', action: 'signoff.action', transitions: [] }] };
const signOnPage = '<div data-role="page" id="kettro-SignOn"></div>';

const offline = () => Promise.reject(new TypeError('offline'));
/**
 * Builds a new response for each call, because a body can be read only once.
 */
const answer = (errorCode: string, status: number) => () =>
  Promise.resolve(Response.json({ status: 'error', errorCode }, { status }));

/** A bank to which only so many calls of the sign-off get through, from the end. */
function openBank(failures: number, fail: () => Promise<Response>) {
  // Handed out while still empty and filled as calls come in, so its length counts only once the
  // sign-off is over.
  const signOffs: string[] = [];
  vi.stubGlobal('fetch', (address: string) => {
    if (address.includes('signoff')) {
      signOffs.push(address);
      // The call is already counted here: with one failure the first fails (1 <= 1) and the second
      // gets through (2 > 1).
      if (signOffs.length <= failures) return fail();
    }
    return Promise.resolve(
      address.includes('signon.action')
        ? new Response(signOnPage)
        : Response.json({ status: 'success', errorCode: '0000', ...map }),
    );
  });
  return signOffs;
}

beforeEach(() => {
  loadRecord({ contextRoot: 'RUJQW' });
  extendRecord({ ...record, getR47Flow: () => r47Flow });
  document.body.innerHTML = '<div data-role="page" id="kettro-account-summary" class="ui-page-active"></div>';
  setAppMode(appModes.signedOn);
  updateCProfile({ status: 'success', errorCode: '0000', customerID: 'C-1' }, 'signon');
});

// Only a call without an answer is tried again, and only once. An error from the bank, 503 or 401,
// ends it after one try and raises no popup.
it.each([
  { failures: 0, fail: offline, tries: 1, isUnheard: false },
  { failures: 1, fail: offline, tries: 2, isUnheard: false },
  { failures: 2, fail: offline, tries: 2, isUnheard: true },
  { failures: 2, fail: answer('9999', 503), tries: 1, isUnheard: false },
  { failures: 2, fail: answer('', 401), tries: 1, isUnheard: false },
])('signs off although $failures calls fail', async ({ failures, fail, tries, isUnheard }) => {
  const signOffs = openBank(failures, fail);
  await KT.globalNav?.signoffCall();
  expect(signOffs).toHaveLength(tries);
  expect(customerProfile()).toBeUndefined();
  expect(document.getElementById('kettro-account-summary')).toBeNull();

  const popup = document.querySelector<HTMLDialogElement>('#commonPopup[open]');
  expect(popup !== null).toBe(isUnheard);
  expect(session.state).toBe(isUnheard ? 'signOffUnheard' : 'visitor');
  // With a popup its button opens the sign-on page; without one the page comes by itself.
  popup?.querySelector('button')?.click();
  await vi.waitFor(() => expect(pages.activePage?.id).toBe('kettro-SignOn'));
});

it('stays where a link has led the customer before the bank has heard of his sign-off', async () => {
  openBank(0, offline);
  // Not awaited, so that the link comes while the bank's answer is still on its way.
  void KT.globalNav?.signoffCall();
  expect(isPageBlocked()).toBe(true);
  nextPage.leadElsewhere();
  expect(isPageBlocked()).toBe(false);
  await vi.waitFor(() => expect(session.state).toBe('visitor'));
  // Gives a sign-on page that wrongly followed a turn to appear; without it the next check could
  // pass too early.
  await new Promise((resolve) => setTimeout(resolve));
  expect(document.getElementById('kettro-SignOn')).toBeNull();
});

it('leads a customer who has nothing but cards to the sign-on page of the container', async () => {
  const signOffs = openBank(0, offline);
  loadRecord({ contextRoot: 'RUJQW', enableCOToggle: 'true' });
  localStorage.setItem('customerType', 'CO');
  const redirectBackToR47 = vi.fn();
  // What is only assigned would go with the session.
  extendRecord({ presignon: { getIsT58App: () => false, redirectBackToR47 } });
  await KT.globalNav?.signoffCall();
  // The bank hears of the sign-off here too, before the container takes over.
  expect([signOffs.length, redirectBackToR47.mock.calls.length]).toEqual([1, 1]);
});
