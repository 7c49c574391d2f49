import { scriptBank, withoutStepUp } from '#legacy/testing/bank';
import { beforeEach, expect, it, vi } from 'vitest';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { KT } from '#legacy/record/record';
import { loadRecord } from '#legacy/testing/record';
import { HomeIconClick } from '#legacy/runtime/navigation/home';
import { appMode, appModes, setAppMode } from '#legacy/runtime/session/mode';
import { setPushTindrelParams } from './balances';
import { confirmActivate, learnMore } from './enrolment';
import { setEnrolledUser, validateAccSumResponseForTDK } from './enrolled';
import { tindrel } from './pages';
import { addWatch } from './watch';

vi.mock('#legacy/runtime/navigation/home', () => ({ HomeIconClick: vi.fn() }));
vi.mock('#legacy/runtime/device/helper', async (load) => ({
  ...(await load<typeof import('#legacy/runtime/device/helper')>()),
  getIOSversion: () => 17,
}));

const saveWatch = vi.fn();
let bank: ReturnType<typeof scriptBank>;

beforeEach(() => {
  localStorage.clear();
  saveWatch.mockReset();
  vi.stubGlobal('native_SaveWatchBrisquelDetails', saveWatch);
  loadRecord({ watchRuleData: { isWatchSupported: 'true' } });
  withoutStepUp();
  bank = scriptBank({ page_name: 'tindrelEnrollment' }, { page_name: 'tindrelSignon' });
});

const shownSteps = () => [...document.querySelectorAll('.step:not([hidden])')].map(({ id }) => id);

it('leads back to the first page, and from there out', async () => {
  const steps = ['tdk-page1', 'tdk-page2', 'tdk-page3'].map(
    (id) => `<div class="step" id="${id}" hidden></div>`,
  );
  document.body.innerHTML = `<div class="steps">${steps.join('')}</div>`;
  learnMore();
  tindrel.continueActivate();
  tindrel.backPrevious();
  await vi.waitFor(() => expect(shownSteps()).toEqual(['tdk-page1']));
  expect(HomeIconClick).not.toHaveBeenCalled();
  tindrel.backPrevious();
  expect(HomeIconClick).toHaveBeenCalled();
});

it('moves the balances from another phone only if the customer wants it', async () => {
  const saveTdtoken = vi.fn();
  vi.stubGlobal('saveTdtoken', saveTdtoken);
  bank.replies(
    { status: 'error', errorCode: 'TDK_OTHER_DEVICE', errorMsg: 'Move them?' },
    { tdToken: 'token', tdUserId: 'robin' },
  );
  confirmActivate();
  await vi.waitFor(() => expect(document.getElementById('commonPopup')?.textContent).toContain('Move them?'));
  expect(saveTdtoken).not.toHaveBeenCalled();
  document.getElementById('popRightBtn')?.click();
  await vi.waitFor(() => expect(saveTdtoken.mock.calls).toEqual([['token']]));
  expect(localStorage.getItem('tindrelUserId')).toBe('robin');
});

it('sends a customer without a token to the sign-on', () => {
  setAppMode(appModes.balanceView);
  setPushTindrelParams('', '', '', 'tdToken', '', '', '');
  expect([bank.sent, appMode()]).toEqual([[], appModes.beforeSignOn]);
});

it('leads on a customer whose phone never answers', () => {
  vi.useFakeTimers();
  vi.stubGlobal('getPushTindrelParams', vi.fn());
  setAppMode(appModes.balanceView);
  tindrel.showBalances();
  vi.advanceTimersByTime(20_000);
  expect(appMode()).toBe(appModes.beforeSignOn);
  vi.useRealTimers();
});

it.each([
  { errorCode: 'NO_TOKEN', kept: null },
  { errorCode: 'BUSY', kept: 'robin' },
])('goes on offering balances after $errorCode: $kept', async ({ errorCode, kept }) => {
  setEnrolledUser('robin');
  bank.replies({ status: 'error', errorCode, errorMsg: 'Not now' });
  setPushTindrelParams('', '', '', 'token', '', 'phone-1', '', 'robin', 'true');
  await vi.waitFor(() => expect(document.getElementById('commonPopup')?.textContent).toContain('Not now'));
  expect(localStorage.getItem('tindrelUserId')).toBe(kept);
});

it.each([
  { reply: { tindrelEligible: 'N' }, eligible: 'false', enrolled: null },
  { reply: { tindrelEligible: 'Y', tindrelEnrolled: 'Y' }, eligible: 'true', enrolled: 'true' },
  { reply: {}, eligible: null, enrolled: null },
])('keeps what the bank says with the accounts: $reply', ({ reply, eligible, enrolled }) => {
  localStorage.setItem('tindrelEnrolled', 'true');
  validateAccSumResponseForTDK(reply);
  expect(['tindrelEligible', 'tindrelEnrolled'].map((key) => localStorage.getItem(key))).toEqual([
    eligible,
    enrolled,
  ]);
});

it('shows nothing on the watch of a customer whom the phone does not know', () => {
  tindrel.saveWatchBrisquelDetails('true');
  setEnrolledUser('robin');
  tindrel.saveWatchBrisquelDetails('true');
  tindrel.saveWatchBrisquelDetails();
  expect(saveWatch.mock.calls.map(([{ isWatchEnabled }]) => isWatchEnabled)).toEqual([false, true, false]);
});

it('puts the balances on the watch of a customer who had them before, once, and leaves it to him from then on', () => {
  KT.signon.userId = 'robin';
  setEnrolledUser('robin');
  addWatch();
  addWatch();
  expect(saveWatch).toHaveBeenCalledTimes(1);
});

it('tells of the first watch only', () => {
  const tag = vi.spyOn(SiteCatalystAPI, 'addToSiteCatalyst').mockReturnValue();
  tindrel.autoEnrollWatchTDForExistingCustomer();
  tindrel.autoEnrollWatchTDForExistingCustomer();
  expect(tag).toHaveBeenCalledTimes(1);
});
