/*
 * Drives form and secret encryption from the page's entry points down to a mocked phone and a
 * mocked bank. A form makes the page agree on keys with the bank, has the phone open the random,
 * and then has the form encrypted by the phone or, failing that, by the page. The mocks answer in
 * readable text, so the tests can see what was encrypted and how often the bank was asked. Time is
 * faked: nothing from the phone arrives until a test advances the timers.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { sendTwice } from '#base/testing/sent-twice';
import { base64ToText } from '#base/crypto/base64';
import { openForm, sealText } from '#base/crypto/form-data';
import { globals } from '#bridge/operations';
import { KT } from '../../record/record';
import { loadRecord } from '../../testing/record';
import { setAppMode } from '../session/mode';
import { createWaiter } from './waiter';

/**
 * An action set to undefined stands for a phone that never answers it.
 */
type Phone = Record<string, ((...sent: never[]) => unknown) | undefined>;

const opened = { decrypt_srv_ran: '4711', decrypt_srv_exptime: '300', decrypt_isE2EApplicable: 'yes' };
const workingPhone: Phone = {
  getRSAEncryption: () => ({ ivNumber: 'iv', input: 'wrapped', aeskey: 'key' }),
  decryptAes: () => opened,
  encryptFormdata: (form: string) => `encrypted ${base64ToText(form)}`,
  clearServerRandomNumber: () => 'OK',
  getDoubleEncryption: (kind: string, secret: string) => kind + base64ToText(secret),
};
let phone: Phone;
const asked = vi.fn<(action: string) => void>();

/**
 * The single letters merely have to be non-empty to pass `validateInitResponse`: the phone's
 * `decryptAes` answers with `opened` whatever it is given.
 */
const granted = {
  status: 'success',
  serverRandomNo: 'a',
  serverRandomExpiryTime: 'b',
  screenwiseEligibilty: 'c',
  isE2EEapplicable: 'd',
};
const bank = vi.fn<typeof fetch>();

beforeEach(async () => {
  vi.useFakeTimers();
  vi.stubGlobal('fetch', bank);
  // Builds a new Response for each call, since a body can't be read twice and many tests exchange
  // keys more than once.
  bank.mockReset().mockImplementation(() => Promise.resolve(Response.json(granted)));
  phone = { ...workingPhone };
  asked.mockClear();
  // Skips the failure callback and the service name; the action and its arguments follow. The
  // answer comes by a timer, never within the call itself.
  const exec = (success: ((answer: unknown) => void) | null, ...[, , action, sent]: unknown[]) => {
    asked(action as string);
    const answer = phone[action as string]?.(...(sent as never[]));
    if (answer !== undefined) setTimeout(() => success?.(answer));
  };
  Object.assign(globalThis, globals, { nativeShell: { exec } });
  loadRecord({ contextRoot: 'bank' });
  setAppMode(1);
  // A value left by an earlier test would let `isExempt` skip the exchange.
  delete KT.isE2EEapplicable;
  // Gives each test an empty queue and no server random. A later import of `./encrypt` within the
  // test gets the same instance that `crypto` uses here.
  vi.resetModules();
  Object.assign(KT, (await import('./crypto')).record);
});
afterEach(() => {
  vi.useRealTimers();
});

/** What a page gets that has a form encrypted. */
async function encrypted(form: string): Promise<string> {
  // `encryptForm` picks up its waiter at once, so a second call may replace `KT.encDefer` while
  // the first is still under way.
  const waiter = createWaiter<string>();
  KT.encDefer = waiter;
  KT.encrypt?.encryptForm(form);
  await vi.advanceTimersByTimeAsync(10_000);
  return waiter.promise;
}

const exchanges = () => bank.mock.calls.length;

describe('a form', () => {
  it('waits for the keys with all others, and each caller gets its own', async () => {
    const forms = Promise.all([encrypted('a=1'), encrypted('b=2')]);
    await expect(forms).resolves.toEqual(['encrypted a=1', 'encrypted b=2']);
    // One exchange per form: `seal` forgets the random after use, and no reply to a posted form
    // brings the next one here.
    expect(exchanges()).toBe(2);
    // The phone said "yes"; whatever isn't "false" is kept as "true".
    expect(KT.isE2EEapplicable).toBe('true');
  });

  it.each([
    [1, 2],
    [3, 1],
  ])('needs a fresh random when the last went stale, but not after sign-on: mode %i', async (mode, count) => {
    // This makes the first exchange. Its random is good for 300 seconds, so after 301 mode 1 needs
    // a second exchange, while mode 3 still uses the old random. The mode is set after the wait,
    // so what counts is the mode at encryption.
    KT.encrypt?.checkEncryptValues();
    await vi.advanceTimersByTimeAsync(301_000);
    setAppMode(mode);
    await expect(encrypted('a=1')).resolves.toBe('encrypted a=1');
    expect(exchanges()).toBe(count);
  });

  // The third value is the name left in `KT.e2eErrorTransID`. It differs from the usual one just
  // where the bank reports success together with "e2eError".
  it.each<[string, () => void, string?]>([
    ['the phone makes no key', () => (phone['getRSAEncryption'] = undefined)],
    ['the phone cannot open the random', () => (phone['decryptAes'] = () => ({}))],
    ['the bank is out of reach', () => bank.mockRejectedValue(new TypeError('no network'))],
    ['the bank refuses', () => bank.mockResolvedValue(Response.json({ ...granted, status: 'error' }))],
    ['the bank sends no random', () => bank.mockResolvedValue(Response.json({ status: 'success' }))],
    [
      'the bank names its own fault',
      () => bank.mockResolvedValue(Response.json({ status: 'success', transID: 'e2eError' })),
      'e2eError',
    ],
    ['the certificate has run out', () => vi.stubGlobal('certExpiryDate', 'Jun 29 05:48:51 2025 GMT')],
  ])('is never encrypted when %s', async (_, fail, named = 'e2eHandShakeError') => {
    fail();
    await expect(encrypted('a=1')).resolves.toBe('');
    expect(KT.e2eErrorTransID).toBe(named);
    expect(asked).not.toHaveBeenCalledWith('encryptFormdata');
    // Otherwise the expired certificate would make the exchanges of later tests fail. `fetch` is
    // stubbed anew before each test.
    vi.unstubAllGlobals();
  });

  it('is encrypted by the page where a wrapper only makes the keys', async () => {
    const [key, iv] = ['1f'.repeat(32), '2e'.repeat(16)];
    KT.getIsWindowsWrapper = () => true;
    vi.stubGlobal('external', { notify: () => KT.encrypt?.setRsaEncryption(iv, 'wrapped', key) });
    vi.stubGlobal('nativeShell', undefined);
    // The bank's values are sealed with the very key and IV that the wrapper hands over, because
    // here the page has to open them itself.
    const seal = (text: string) => sealText(text, key, iv);
    const values = { serverRandomNo: '4711', screenwiseEligibilty: '{}', isE2EEapplicable: 'true' };
    const sealed = Object.entries(values).map(([name, value]) => [name, seal(value)]);
    bank.mockResolvedValue(Response.json({ status: 'success', ...Object.fromEntries(sealed) }));
    // Opening the form with the same key and random shows that the page used both.
    expect(openForm(await encrypted('a=1'), { key, serverRandom: '4711' }).form).toBe('a=1');
  });
});

it('makes its keys with the public key of the page, which no exchange takes away', async () => {
  const publicKey = { PublicKeyMo: 'c5'.repeat(128), PublicKeyEx: '010001' };
  Object.assign(window, publicKey);
  vi.stubGlobal('nativeShell', undefined);
  const { renewKeys } = await import('./encrypt');
  for (let exchange = 0; exchange < 2; exchange++) {
    // Whether the exchange succeeds doesn't matter here, only which addresses it calls. The catch
    // is attached before time moves on, so a rejection is never left unhandled.
    const isOver = renewKeys().catch(() => {});
    await vi.advanceTimersByTimeAsync(10_000);
    await isOver;
  }
  expect(bank.mock.calls.map(([address]) => address)).toEqual(
    Array(2).fill('/bank/REST/kettro/presignon/init.jws'),
  );
  // `granted` carries no public key, so `keepBankKey` leaves the one on the window alone.
  expect(KT.getE2EData?.()).toMatchObject({ publicKeyExp: '010001' });
  // The window outlives the module reset, so the key would reach later tests.
  for (const name of ['PublicKeyMo', 'PublicKeyEx'] as const) delete window[name];
});

it('leaves the popup alone that tells of a session in use elsewhere', async () => {
  const reply = { status: 'error', errorCode: 'MULTILOGINERROR', errorMsg: 'You are signed on elsewhere.' };
  bank.mockResolvedValue(Response.json(reply));
  const { renewKeys } = await import('./encrypt');
  // The message is empty because the popup has told the customer already. The expectation is set
  // up before the timers run, so the rejection finds a handler.
  const failure = expect(renewKeys()).rejects.toMatchObject({ name: 'CallFailure', message: '' });
  await vi.advanceTimersByTimeAsync(10_000);
  await failure;
});

// The market's "false" exempts every screen; a screen is exempt only if listed as "false". An
// unlisted screen or unreadable JSON means encryption.
it.each([
  ['true', '{}', true],
  ['true', '{"ktro_help": "true"}', true],
  ['true', '{"ktro_help": "false"}', false],
  ['true', 'no JSON', true],
  ['false', '{}', false],
])(
  'encrypts forms unless the bank exempts the market or the screen: %s, %s',
  async (market, screens, sealed) => {
    phone['decryptAes'] = () => ({
      ...opened,
      decrypt_isE2EApplicable: market,
      decrypt_screenwise_eli: screens,
    });
    const { postEncrypted } = await import('./encrypt');
    const call = postEncrypted('help.action', { question: 'why' }, 'ktro_help');
    await vi.advanceTimersByTimeAsync(10_000);
    await call;
    // The form is the last call: the exchange precedes it, and renewing the random from its reply
    // asks the phone, not the bank.
    const sent = bank.mock.lastCall?.[1]?.body as URLSearchParams;
    expect(Object.fromEntries(sent)).toEqual(
      sealed ? { formData: 'encrypted question=why' } : { question: 'why' },
    );
  },
);

it.each([
  ['sends a form again that the bank could not read', false, 2],
  ['sends none again that the bank may have read the first time', true, 1],
])('%s', async (_, isRepeated, times) => {
  if (isRepeated) sendTwice();
  const { postEncrypted } = await import('./encrypt');
  const isPayment = (address: unknown) => (address as string).includes('pay.action');
  const unreadable = { status: 'error', errorCode: 'UNREADABLE_FORM' };
  // A refusal with a code is a reply even at status 400, so `postEncrypted` gets to see
  // UNREADABLE_FORM. Other addresses grant keys, as the second attempt needs a new random.
  bank.mockImplementation((address) =>
    Promise.resolve(isPayment(address) ? Response.json(unreadable, { status: 400 }) : Response.json(granted)),
  );
  // Both cases are changes; they differ in whether the browser sent the form twice. If so, the
  // call fails after one post, hence the catch. If not, it posts once more and returns that
  // answer, unreadable or not.
  postEncrypted('pay.action', { amount: '10' }, 'ktro_pay', { isChange: true }).catch(() => {});
  await vi.advanceTimersByTimeAsync(10_000);
  expect(bank.mock.calls.filter(([address]) => isPayment(address))).toHaveLength(times);
});

describe('a secret', () => {
  // Blanks at the ends go, those inside a password stay. "atmPin" and "cvv" are filled up with F
  // to 16 characters: 1234 takes twelve, 123 thirteen. "ATMPIN" differs by its case alone and
  // isn't filled up.
  it.each([
    ['pwd', ' pass word ', ',bpass word'],
    ['atmPin', '1234 ', ',a1234FFFFFFFFFFFF'],
    ['cvv', '123', ',a123FFFFFFFFFFFFF'],
    ['ATMPIN', ' 1234', ',c1234'],
  ])('of the kind "%s" goes to the phone prepared', async (kind, secret, sent) => {
    const waiter = createWaiter<string>();
    // `doubleEncryption` prefers `deDeferred` and `cvvDeferred`, so this waiter is used only while
    // both are empty.
    KT.pinDeferred = waiter;
    KT.encrypt?.doubleEncryption(secret, kind);
    await vi.advanceTimersByTimeAsync(0);
    await expect(waiter.promise).resolves.toBe(sent);
    expect(KT.pinDeferred).toBeNull();
  });
});
