/*
 * Runs the session code against a faked clock and a faked bank, and checks when a session goes on,
 * when it ends and what is left of it. Each test starts signed on, since beforeEach calls
 * startSession once timers and fetch are replaced. Time then moves only through pass, and tests
 * change the bank's answers through the shared fetch mock. The modules keep their state between
 * tests, so afterEach ends what is left.
 */
import { screenOwner } from '#base/screen-owner';
import { session } from '#base/session';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { r47Flow } from '../../host/hand-over';
import { addGlobals, extendRecord, KT } from '../../record/record';
import { loadRecord } from '../../testing/record';
import { SiteCatalystAPI } from '../analytics/analytics';
import { createWaiter } from '../crypto/waiter';
import { IPSwitch } from '../launch/phone-calls';
import { cancelPopup, showPopup } from '../page/popup';
import { customerProfile, record as profile } from '../profile/profile';
import { signOffAtBank } from './bank';
import { appMode } from './mode';
import { record } from './session';
import { endSession, startSession, takeUpSession } from './timer';

const second = 1_000;
/** Answers every request; also as the flow's map. */
const bank = {
  status: 'success',
  errorCode: '0000',
  csflow_pages: [{ page_name: 'signOff', action: 'signoff.action', transitions: [] }],
} as const;
const fetch = vi.fn<(address: string) => Promise<Response>>();
const heard = (part: string) => fetch.mock.calls.filter(([address]) => address.includes(part)).length;

const popup = () => [...document.querySelectorAll('dialog[open]')].at(-1) ?? null;
/**
 * Undefined without a dialog and also for a dialog that has no timer, which tells the warning from
 * an ordinary popup.
 */
const clock = () => popup()?.querySelector('[role="timer"]')?.textContent;
const press = (label: string) =>
  [...(popup()?.querySelectorAll('button') ?? [])].find(({ textContent }) => textContent === label)?.click();
/**
 * The async variant also lets promises settle, so the bank's answers have arrived when a test
 * looks.
 */
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * second);

beforeEach(() => {
  // Has to come before startSession, which reads the clock and sets the interval of the idle
  // timer.
  vi.useFakeTimers();
  fetch.mockReset().mockImplementation(() => Promise.resolve(Response.json(bank)));
  vi.stubGlobal('fetch', fetch);
  loadRecord({
    sessionPopupValues: { header: 'There?', content: '', okLabel: 'Stay', cancelLabel: 'Leave' },
    timeOutHeader: 'You are signed off',
    concurrent_SessionterminatedErrContent: 'You signed on elsewhere',
  });
  extendRecord({ ...record, getR47Flow: () => r47Flow });
  document.body.innerHTML = '<div data-role="page" id="kettro-account-summary">Robin</div>';
  screenOwner.giveTo('legacy');
  startSession({ ...bank, welcomeMessage: { userName: 'Robin' } });
});

afterEach(() => {
  // This reason opens no notice, but the end listener still starts a sign-off, which the next line
  // marks as heard.
  endSession('takenOver');
  session.bankHasHeard();
  vi.useRealTimers();
});

it('lets tags and the phone know who has signed on, on whichever side that was', () => {
  startSession({ ...bank, customerID: 'C-1', accountClusters: [{ catagoryCode: '4' }] });
  expect([SiteCatalystAPI.customerID, SiteCatalystAPI.custType]).toEqual(['C-1', 'CARDONLY']);
});

it('gets the accounts of a customer whom the bank has let in without them, and asks again after a no', async () => {
  const reply = { ...bank, status: 'error', accountClusters: [{ catagoryCode: '4' }] };
  fetch.mockImplementation(() => Promise.resolve(Response.json(reply)));
  await expect(takeUpSession()).rejects.toThrow();
  // The accounts are the answer, also without a word on its success.
  reply.status = '';
  // The first of these calls fetches the accounts, the second finds them in the profile. With the
  // refused request before, that makes two for accountSummary.
  expect([await takeUpSession(), await takeUpSession()]).toEqual([true, true]);
  expect([heard('accountSummary'), SiteCatalystAPI.custType]).toEqual([2, 'CARDONLY']);
  expect(customerProfile()?.welcomeMessage?.userName).toBe('Robin');
});

it('counts an idle customer down, then ends the session everywhere', async () => {
  const containerHears = vi.fn();
  document.addEventListener('r47:KTSessionExpired', containerHears, { once: true });
  // The limit here works out at 297 seconds: after 236 there are 61 left and no question yet,
  // after 247 there are 50, and 50 more bring it to zero.
  await pass(236);
  expect(clock()).toBeUndefined();
  await pass(11);
  expect(clock()).toBe('0:50');
  expect(heard('signoff')).toBe(0);

  await pass(50);
  expect(popup()?.textContent).toContain('You are signed off');
  expect(heard('signoff')).toBe(1);
  expect(containerHears).toHaveBeenCalledOnce();
  expect(document.body.textContent).not.toContain('Robin');
  expect([sessionStorage.getItem('cProfile'), appMode(), KT.getSessionEnabled?.()]).toEqual([null, 1, false]);
});

it('goes on for a customer who does something, and tells the bank now and then', async () => {
  for (let minutes = 0; minutes < 10; minutes++) {
    await pass(60);
    document.dispatchEvent(new Event('pointerdown'));
  }
  expect(popup()).toBeNull();
  expect(heard('keepAlive')).toBeGreaterThanOrEqual(5);
  await pass(240);
  expect(clock()).toBeDefined();
});

it('takes the word of a customer three times in a row', async () => {
  for (let time = 0; time < 3; time++) {
    await pass(240);
    // The question is showing, so this touch is ignored. If it counted, it would set the number of
    // extensions back to zero, and the customer would be asked a fourth time.
    document.dispatchEvent(new Event('pointerdown'));
    press('Stay');
    expect(popup()).toBeNull();
  }
  expect(heard('keepAlive')).toBe(3);
  await pass(290);
  expect(popup()).toBeNull();
  await pass(10);
  expect(popup()?.textContent).toContain('You are signed off');
});

it('ends with the session at the bank', async () => {
  fetch.mockImplementation(() => Promise.resolve(Response.json({ ...bank, status: 'error' })));
  KT.sessionTimeout?.extendServerSession();
  await pass(0);
  expect(popup()?.textContent).toContain('You are signed off');
});

it('says that another device has ended it', async () => {
  const reply = { status: 'error', errorCode: 'MULTILOGINERROR' };
  fetch.mockImplementation(() => Promise.resolve(Response.json(reply)));
  KT.sessionTimeout?.extendServerSession();
  await pass(0);
  // Ending the session for this reason calls for the time-out notice, too; multiLoginError shows
  // its own text after that.
  expect(popup()?.textContent).toContain('You signed on elsewhere');
});

it('leaves the count to the phone while its own screens lie over the page, and then asks the bank', async () => {
  screenOwner.giveTo('phone');
  await pass(600);
  expect([heard('signoff'), appMode()]).toEqual([0, 3]);
  // The time has run on under the phone's screens. With none left, coming back restarts the count
  // before it asks the bank, or the next tick would end the session.
  screenOwner.giveTo('legacy');
  await pass(2);
  expect([heard('keepAlive'), heard('signoff'), appMode()]).toEqual([1, 0, 3]);
});

it.each([
  [{ appMode: '3' }, false],
  [{ customerID: 'C-1' }, false],
  [{ appMode: '1', customerID: 'C-1' }, true],
  [{ appMode: '4', accountClusters: [] }, true],
])(
  'keeps nobody out whose sign-off the bank refuses, unless it still knows him: %j',
  async (known, isHeard) => {
    const no = { errorCode: 'NO_SESSION' };
    fetch.mockImplementation((address) =>
      Promise.resolve(Response.json({ ...bank, ...(address.includes('signoff') ? no : known) })),
    );
    endSession('signOff');
    // endSession has started a sign-off but hands back no result, so this call is made for the
    // answer. False means that the bank still knows a customer; mode 1 counts as nobody, even
    // beside a customerID.
    expect(await signOffAtBank()).toBe(isHeard);
    session.bankHasHeard();
  },
);

it('leaves the session to whoever takes it over', async () => {
  // Stops the timer without ending the session, so twice the limit passes with neither a warning
  // nor a sign-off.
  KT.sessionTimer?.sessionTimeoutOpts('destroy');
  await pass(600);
  expect([popup(), appMode()]).toEqual([null, 3]);
});

it('gives a popup back that was open before the warning', async () => {
  const rightBtnFunc = vi.fn(() => cancelPopup());
  showPopup({ popupid: 'again', content: 'Pay again?', leftLabel: 'No', rightLabel: 'Yes', rightBtnFunc });
  await pass(240);
  press('Stay');
  press('Yes');
  expect(rightBtnFunc).toHaveBeenCalledOnce();
});

it('takes a change of network for no sign of life', async () => {
  await pass(250);
  // Asks the bank with 47 seconds left. That doesn't restart the count, so 50 seconds later the
  // session is over in spite of the good answer.
  IPSwitch.IPSwitchAjax();
  await pass(50);
  expect([heard('keepAlive'), appMode()]).toEqual([1, 1]);
});

it('leaves nothing that pages have written, whichever side ends the session', async () => {
  extendRecord({ util: { utilParam: {}, homePageVal: '' } });
  addGlobals({ custBrand: '' });
  Object.assign(KT.util?.utilParam ?? {}, { deepDropAccNumber: 'Robin' });
  Object.assign(KT, { signOffdata: 'Robin', payees: ['Robin'] });
  window.custBrand = 'Robin';
  sessionStorage.setItem('secAccNo', 'Robin');
  document.body.insertAdjacentHTML('beforeend', '<form hidden><input type="hidden" value="Robin" /></form>');
  showPopup({ popupid: 'code', content: 'Robin', leftLabel: 'OK' });
  // Holds back the answer to the next request, so that it arrives after the end and must not bring
  // the name back.
  const late = createWaiter<Response>();
  fetch.mockReturnValueOnce(late.promise);
  void profile.util.asAdaCommonRefreshCall();

  session.end({ reason: 'signOff', by: 'container' });
  late.resolve(Response.json({ ...bank, name: 'Robin' }));
  await pass(1);
  const left = JSON.stringify([KT, window.custBrand, { ...sessionStorage }, document.body.innerHTML]);
  expect(left).not.toContain('Robin');
  // No sign-off is sent from here, because the end listener calls the bank only for an end by
  // 'legacy'.
  expect([KT.util?.utilParam, KT.r47UrlBase, heard('signoff')]).toEqual([{}, '/r47', 0]);
});
