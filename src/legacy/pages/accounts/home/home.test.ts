/*
 * Fills the accounts page from a made-up profile and checks it through the document: each test
 * clicks what has been drawn, or changes the profile, and looks at the visible messages or at
 * mocks put into KT. The set-up before each test loads the record, signs on, stores a profile and
 * only then fills the page. The last two tests are about the prompts, which depend on the active
 * page, open popups and the shared device fields more than on what the accounts look like.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { KT } from '#legacy/record/record';
import { ktCommonElements } from '#legacy/runtime/device/helper';
import { addEntries } from '#legacy/runtime/links/entries';
import { home } from '#legacy/runtime/navigation/home';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { payers, updateCProfile } from '#legacy/runtime/profile/profile';
import { appModes, setAppMode } from '#legacy/runtime/session/mode';
import { sessionState } from '#legacy/runtime/session/state';
import { settled } from '#legacy/testing/bank';
import { loadRecord } from '#legacy/testing/record';
import { pages } from '#legacy/toolkit/pages';
import '#legacy/toolkit/toolkit';
import { fill } from './home';
import { isZVPRetained, showOptionalUpgrade } from './prompts';

const account = (UUID: string, more = {}) => ({ UUID, accountName: UUID, ...more });
/**
 * The content id has to be a key of AcctSuppressedMsgs in the record loaded below, where the text
 * for it stands.
 */
const silent = { isInlineMessageDisplay: 'Y', inLineMsgNoDetailsContentId: 'BLOCKED' };

const press = (selector: string) => document.querySelector<HTMLElement>(selector)?.click();
const messages = () =>
  [...document.querySelectorAll<HTMLElement>('.AcctDtlSuppressClass')]
    .filter(({ hidden }) => !hidden)
    .map(({ id }) => id);

beforeEach(() => {
  loadRecord({
    isPushNotificationTurnedOn: 'true',
    inLineMsgNoDetailsContent: { AcctSuppressedMsgs: { BLOCKED: 'Please call us.' } },
    ZVPRetentionContents: { zvpRetentionOKMsg: 'Your token has not been kept.' },
  });
  setAppMode(appModes.signedOn);
  sessionState.getSessionEnabled(true);
  // One account that opens, two that the bank keeps back, and one without a UUID.
  const objAccountInfoTab = [
    account('open'),
    account('first', silent),
    account('second', silent),
    { accountName: 'nameless' },
  ];
  const accountClusters = [{ catagoryCode: '1', objAccountInfoTab }];
  // This has to come before fill(), which draws at once only if a profile is known.
  updateCProfile({ status: 'success', errorCode: '0000', accountClusters }, 'signon');
  document.body.innerHTML = '<div data-role="page" id="kettro-account-summary"></div>';
  fill(document.querySelector('div') as HTMLElement);
});

it('opens the details of an account, unless the bank keeps them back', async () => {
  const openLedger = vi.fn();
  Object.assign(KT, { accDetails: { openLedger } });
  press('[data-account=first]');
  press('[data-account=second]');
  // Pressing the second has taken away the message of the first: one stands at a time.
  expect(messages()).toEqual(['suppressErrsecond']);
  press('[data-account=open]');
  await settled();
  expect(messages()).toEqual([]);
  // By what has no id the bank would understand the first of all accounts.
  press("[data-account='']");
  // The account without an id gets a message of its own, and openLedger still has its single call,
  // for "open".
  await settled();
  expect(messages()).toHaveLength(1);
  expect(openLedger.mock.calls).toEqual([['open']]);
});

it('opens a card in the container, where that serves it', () => {
  loadRecord({ appVersionToggle: 'true', isThin: 'false' });
  const r47FlowV2 = vi.fn();
  Object.assign(KT, { getR47Flow: () => ({ r47FlowV2 }) });
  const card = account('card', { cloakedAccountNo: 'card', isCardOnlyRedirectionReq: 'true' });
  const accountClusters = [{ catagoryCode: '4', objAccountInfoTab: [card] }];
  // The page is not filled again: the change of profile makes it redraw, so the card is there to
  // press.
  updateCProfile({ status: 'success', errorCode: '0000', accountClusters }, 'refresh');
  press('[data-account=card]');
  // Nothing is awaited here, so the flow has to start within the click itself.
  expect(r47FlowV2).toHaveBeenCalledOnce();
});

it('tells accounts from cards by the category that the bank puts them in', () => {
  const accountClusters = ['1', '2', '3', '4'].map((catagoryCode) => ({
    catagoryCode,
    objAccountInfoTab: [account(catagoryCode)],
  }));
  updateCProfile({ status: 'success', errorCode: '0000', accountClusters }, 'refresh');
  expect(payers().map(({ accountId }) => accountId)).toEqual(['1', '4']);
});

it('leads to the push alerts, which lead back', () => {
  const open = vi.fn();
  addEntries({ PSN: open });
  // No account here has a status code that asks for activation, so the push alert is the first and
  // only one.
  press('[data-alert]');
  expect(open).toHaveBeenCalledOnce();
  expect(window.isAccountSummaryAlertClicked).toBe(true);
});

it('keeps a message back while the customer is busy, and tells it once he has come back', async () => {
  vi.stubGlobal('fetch', () =>
    Promise.resolve(Response.json({ heading: 'News', content: 'We have moved.' })),
  );
  // Both earlier offers answer true, which passes the turn on until the bank is asked for its
  // message.
  Object.assign(KT, { touchID: { accSummaryPopup: () => true }, digipass: { offerAtSignOn: () => true } });
  pages.activePage = document.getElementById(home);
  const popup = () => document.querySelector('#commonPopup h2')?.textContent.trim();

  showOptionalUpgrade();
  // Opened after the bank has been asked but before its answer is handled, so the answer finds a
  // popup in the way and is dropped without marking the prompts as done.
  showPopup({ popupid: 'signout', heading: 'Sign off?', content: '', leftLabel: 'Cancel' });
  await settled();
  expect(popup()).toBe('Sign off?');
  cancelPopup();
  // Asks the bank afresh, which works only because the first round left the session's mark unset.
  showOptionalUpgrade();
  await settled();
  expect(popup()).toBe('News');
});

it.each([
  { phone: { iszvpSerialNotPresent: 'true' }, isTold: true },
  { phone: { iszvpSerialNoPresent: true }, isTold: true },
  { phone: { iszvpSerialNoPresent: false }, isTold: false },
  { phone: { iszvpSerialNotPresent: 'true' }, owner: 'C-1', isTold: false },
  { phone: { iszvpSerialNotPresent: 'true' }, isThin: 'true', isTold: false },
  { phone: { zvpSerialNo: '101' }, isAndroid: true, isTold: true },
  { phone: { zvpSerialNo: 'QT-100' }, isAndroid: true, isTold: false },
])('tells of a lost soft token: $isTold for $phone', ({ phone, owner, isThin, isAndroid, isTold }) => {
  // The device fields are one object for all rows. Without this reset, the "true" of the first row
  // would still count in the third, which expects false.
  const none = { zvpSerialNo: undefined, iszvpSerialNotPresent: undefined, iszvpSerialNoPresent: undefined };
  Object.assign(ktCommonElements, none, phone);
  Object.assign(KT, {
    getIsAndroid: () => isAndroid,
    getIsThin: () => isThin,
    aboutZVP: { matchCustomerID: () => false, aboutZVPConstants: { zvpCustomerID: owner ?? null } },
  });
  expect(isZVPRetained()).toBe(isTold);
});
