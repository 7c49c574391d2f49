import { beforeEach, expect, it, vi } from 'vitest';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { loadRecord } from '#legacy/testing/record';
import type { AppControllerRequest } from '#legacy/runtime/flow/app-controller';
import { HomeIconClick } from '#legacy/runtime/navigation/home';
import { appMode, appModes, setAppMode } from '#legacy/runtime/session/mode';
import { setPushTindrelParams } from './balances';
import { confirmActivate, learnMore } from './enrolment';
import { setEnrolledUser, validateAccSumResponseForTDK } from './enrolled';
import { tindrel } from './pages';

/** What the bank answers, call by call. */
let replies: object[] = [];
const called = vi.fn<(page?: string) => void>();
vi.mock('#legacy/runtime/flow/app-controller', () => ({
  appController({ pagename, callback }: AppControllerRequest) {
    called(pagename);
    if (callback) callback({ status: 'success', errorCode: '0000', ...replies.shift() });
  },
}));
vi.mock('#legacy/runtime/navigation/home', () => ({ HomeIconClick: vi.fn() }));

const saveWatch = vi.fn();

beforeEach(() => {
  localStorage.clear();
  saveWatch.mockReset();
  called.mockReset();
  vi.stubGlobal('native_SaveWatchBrisquelDetails', saveWatch);
  loadRecord({ watchRuleData: { isWatchSupported: 'true' } });
  KT.mfa = { mfaUserFlowChecks: (reply, flow) => flow?.goOn?.(reply) } as typeof KT.mfa;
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
  replies = [
    { status: 'error', errorCode: 'TDK_OTHER_DEVICE', errorMsg: 'Move them?' },
    { tdToken: 'token', tdUserId: 'robin' },
  ];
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
  expect([called.mock.calls, appMode()]).toEqual([[], appModes.beforeSignOn]);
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

it('tells of the first watch only', () => {
  const tag = vi.spyOn(SiteCatalystAPI, 'addToSiteCatalyst').mockReturnValue();
  tindrel.autoEnrollWatchTDForExistingCustomer();
  tindrel.autoEnrollWatchTDForExistingCustomer();
  expect(tag).toHaveBeenCalledTimes(1);
});
