import { beforeEach, expect, it, vi } from 'vitest';
import { globals } from '#bridge/families/soft-token';
import { isCode, makeActivation, makeCode } from './soft-token';

vi.mock('./phone/records', () => ({ records: new Map() }));
// An earlier file on this thread may have read the phone with its storage in the browser.
vi.resetModules();
const { exec } = await import('./phone/exec');

beforeEach(() => {
  Object.assign(globalThis, { nativeShell: { exec } });
});

it.each([
  ['at the same time', 0, '', true],
  ['two minutes later', 120_000, '', true],
  ['half a minute after that', 150_000, '', false],
  ['over another challenge', 0, '4711', false],
])('checks a code %s', (_, delay, challenge, isGood) => {
  const now = Date.UTC(2026, 2, 5);
  expect(isCode(makeCode('QT-1', '', now), 'QT-1', challenge, now + delay)).toBe(isGood);
});

const answerOf = <Answer>(
  ask: (success: (answer: Answer) => void, error: (error: unknown) => void) => void,
) => new Promise<Answer>((resolve, reject) => ask(resolve, (error) => reject(new Error(String(error)))));

it('sets a DIGIPASS up between phone and bank, whose codes the bank then takes', async () => {
  const { activationPwd, licence, instance, registration } = makeActivation('QT-1');

  const client = await answerOf<{ encryptedClientPublicKeyAndNonce: string }>((...then) =>
    globals.r47CallInitializeProtocalNativeCall(activationPwd, 'demo', ...then),
  );
  expect(isCode(client.encryptedClientPublicKeyAndNonce, activationPwd)).toBe(true);

  const { serverKey, serverNonces, serverInitialVector1, serverInitialVector2, activationMessage1 } = licence;
  const device = await answerOf<{ encryptedservernone: string }>((...then) =>
    globals.r47CallSessionKeyVascoCall(
      serverKey,
      serverNonces,
      serverInitialVector1,
      serverInitialVector2,
      activationMessage1,
      'demo',
      ...then,
    ),
  );
  expect(isCode(device.encryptedservernone, 'QT-1', serverNonces)).toBe(true);

  const { activationMessage2, serverInitialVector3 } = instance;
  const signature = await answerOf<{ respText: string }>((...then) =>
    globals.r47CallParseSecureforActivation2(activationMessage2, '135790', serverInitialVector3, ...then),
  );
  expect(isCode(signature.respText, 'QT-1', activationMessage2)).toBe(true);
  await answerOf((...then) => globals.r47SetVascoSuccessFlag(registration.uniqueID, ...then));

  const generate = (unlockCode: string) =>
    answerOf<string>((...then) => globals.callR47VascoGenerateOtp(unlockCode, '', ...then));
  expect(isCode(await generate('135790'), 'QT-1')).toBe(true);
  await expect(generate('135791')).rejects.toThrow('unlock code');
  const signed = await answerOf<string>((...then) =>
    globals.callR47VascoGenerateOtpForTransactionSignOn('4711', '135790', ...then),
  );
  expect(isCode(signed, 'QT-1', '4711')).toBe(true);
});

it("resynchronises the bank's own token with two codes", async () => {
  const setResyncOtp = vi.fn<(first: string, second: string) => void>();
  Object.assign(globalThis, { onresyncCallback: globals.onresyncCallback, setResyncOtp });
  globals.setSerialNumber('QT-2', '');
  globals.callResync('');
  await vi.waitFor(() => expect(setResyncOtp).toHaveBeenCalled());
  const codes = setResyncOtp.mock.calls[0] ?? [];
  expect(new Set(codes).size).toBe(2);
  expect(codes.every((code) => isCode(code, 'QT-2'))).toBe(true);
});
