/*
 * Tests the phone from the side of the pages. The first test calls every operation of the bridge
 * and compares the names that it asks for with the table of answers. The others go through exec or
 * the store itself, and check late failures, encryption that the bank's keys can undo, and what
 * the store gives away. Every fetch is answered with the bank's public key.
 */
import { beforeAll, beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { openForm, sealText } from '#base/crypto/form-data';
import { globals, members } from '#bridge/operations';
import { recordPhone } from '#bridge/testing/phone';
import { makeBankKeys } from '../keys';
import { answers, exec } from './exec';
import { makeStore } from './store';

const bank = makeBankKeys();

beforeAll(() => {
  vi.stubGlobal('fetch', () => Promise.resolve(Response.json(bank.publicKey)));
});

beforeEach(() => {
  Object.assign(globalThis, { nativeShell: { exec } });
});

/** Passes for a text, a list and a record of whatever is looked for. */
const anything: object = new Proxy(
  {
    __proto__: null,
    // These three cover conversion to text, spreading and JSON. Any other property gives the same
    // proxy again, so an operation can read a path of any depth.
    [Symbol.toPrimitive]: () => 'x',
    [Symbol.iterator]: () => [].values(),
    toJSON: () => 'x',
  },
  { get: (known, key) => Reflect.get(known, key) ?? anything },
);

function callAll(operations: object): void {
  for (const operation of Object.values(operations)) {
    if (typeof operation === 'object') callAll(operation);
    else
      try {
        // JavaScript ignores surplus arguments, so one long list suits operations with few
        // parameters or many. One that takes its callbacks from the end of the list finds two
        // functions there.
        Reflect.apply(operation, operations, [...Array(20).fill(anything), () => {}, () => {}]);
      } catch (error) {
        // Some only hand on to the pages what the phone tells them.
        if (!String(error).includes('This page has no')) throw error;
      }
  }
}

it('knows every operation', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const asked = recordPhone();
  const KT: object = new Proxy(() => {}, { get: () => KT });
  Object.assign(globalThis, { KT });
  callAll({ ...globals, ...members });
  // Operations that ask the phone from a timer must have done so before the names are read.
  vi.runAllTimers();
  const names = asked.map(({ name }) => name);
  // Without this check, a recording that caught nothing would pass the next one.
  expect(names).toEqual(expect.arrayContaining(['RSAPlugin.encryptFormdata', 'CameraCheck.hasCameraMCD']));
  expect([...new Set(names)].filter((name) => !(name in answers)).sort()).toEqual([]);
});

it('tells in a later task that it does not know an operation', async () => {
  const error = vi.fn();
  exec(null, error, 'Toaster', 'toast', []);
  // Right after exec returns nothing may have been called yet; the failure comes from a timer.
  expect(error).not.toHaveBeenCalled();
  await vi.waitFor(() => expect(error.mock.calls).toEqual([['The phone has no Toaster.toast']]));
});

const answerOf = <Answer>(
  ask: (success: (answer: Answer) => void, error: (error: unknown) => void) => void,
) => new Promise<Answer>((resolve, reject) => ask(resolve, (error) => reject(new Error(String(error)))));

it('encrypts what a page gives it so that the bank can read it', async () => {
  const exchange = await answerOf<{ ivNumber: string; input: string }>((...then) =>
    globals.getR47RsaEncryption('true', ...then),
  );
  const key = bank.unwrap(exchange.input).toString('hex');

  const nothing = { screenwise_eli: '', isE2EApplicable: '', srv_exptime: '', whitelist: '' };
  // Sealed with the key from the first exchange, so the phone must have kept that key to open it.
  const sent = { ...nothing, srv_ran: sealText('4711', key, exchange.ivNumber) };
  await expect(
    answerOf<unknown>((...then) => globals.decryptR47AesNative(sent, ...then)),
  ).resolves.toMatchObject({ decrypt_srv_ran: '4711' });

  // The umlaut shows whether text beyond ASCII survives the way to the bank.
  const form = await answerOf<string>((...then) => globals.encryptR47FormdataNative('pin=12ä', ...then));
  expect(openForm(form, { key, serverRandom: '4711' }).form).toBe('pin=12ä');

  // The same call that has just worked must now fail, since the form needs the server's random
  // value.
  await answerOf((...then) => globals.clearR47ServerRandomValueNative(...then));
  await expect(
    answerOf<string>((...then) => globals.encryptR47FormdataNative('pin=12', ...then)),
  ).rejects.toThrow('random');

  const secret = await answerOf<unknown>((...then) => globals.getR47DoubleEncryption(',b', 'pä', ...then));
  expect(bank.unwrap((secret as { encrytedvalue: string }).encrytedvalue).toString()).toBe('pä');
});

it('keeps its store encrypted, and gives a secured value by its name only', async () => {
  const records = new Map<string, unknown>();
  const store = makeStore(records);
  void store.set('unlockCode', '123456');
  void store.set('KTVALUES', '{}');
  // Neither set was awaited, so this also expects getAll to see writes that were begun before it.
  await expect(store.getAll()).resolves.toEqual({ KTVALUES: '{}' });
  const { data } = records.get('values') as { data: ArrayBuffer };
  expect(Buffer.from(data).toString()).not.toContain('123456');
  // A second store over the same records stands for a reload: what it needs to decrypt must lie in
  // them.
  await expect(makeStore(records).get('unlockCode')).resolves.toBe('123456');
});
