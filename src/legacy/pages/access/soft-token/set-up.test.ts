import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { globals } from '#bridge/families/soft-token';
import { type Asked, recordPhone } from '#bridge/testing/phone';
import { KT } from '#legacy/record/record';
import { loadRecord } from '#legacy/testing/record';
import { activation, type Tell } from './activation';
import { receivers } from './phone';
import { beginSetUp, chooseUnlockCode } from './set-up';

const ok = { status: 'success', errorCode: '0000' } as const;
const bank = vi.fn<(step: object) => void>();
const tell: Tell = (step) => {
  bank(step('callDigiPass/ktro_digipassConfirm'));
  return Promise.resolve(ok as never);
};
const begin = { take: () => Promise.resolve({ ...ok, activationPwd: 'short' }) };

let asked: Asked[];

beforeEach(() => {
  vi.useFakeTimers();
  loadRecord();
  Object.assign(KT, { digipass: receivers });
  Object.assign(globalThis, globals);
  document.body.innerHTML =
    '<div class="ui-page-active" data-role="page"><p class="problem displayNone"></p></div>';
  asked = recordPhone();
  bank.mockClear();
  beginSetUp({
    steps: [begin, ...activation(tell, () => Promise.resolve(ok))],
    ready: () => {},
    giveUp: () => {},
  });
  chooseUnlockCode('135790');
});
afterEach(() => vi.useRealTimers());

const problem = () => document.querySelector('.problem:not(.displayNone)')?.textContent;

it.each<[string, () => void]>([
  ['never answers', () => vi.advanceTimersByTime(20_000)],
  ['refuses', () => asked[0]?.error?.('no')],
  ['answers with nothing', () => receivers.activationNativeCallBack('', '')],
])('tells the customer, not the bank, when the phone %s, and lets him try again', async (_, fail) => {
  await vi.advanceTimersByTimeAsync(0);
  fail();
  await vi.advanceTimersByTimeAsync(0);
  expect(problem()).toBe(KT.getErrorMsg().TempDelay.message);
  // Too late: nobody waits any more.
  asked[0]?.success?.({ encryptedClientPublicKeyAndNonce: 'old', clientInitialVector: '' });
  await vi.advanceTimersByTimeAsync(0);
  expect(bank).not.toHaveBeenCalled();

  chooseUnlockCode('135790');
  await vi.advanceTimersByTimeAsync(0);
  asked[1]?.success?.({ encryptedClientPublicKeyAndNonce: 'new', clientInitialVector: '' });
  await vi.advanceTimersByTimeAsync(0);
  const fields = { clientKey: 'new', clientInitialVector: '' };
  expect(bank.mock.calls).toMatchObject([[{ event: 'licenseActivation', fields }]]);
});
