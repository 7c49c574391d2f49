import { expect, it, vi } from 'vitest';
import { isUnlockCode } from './unlock-code';

type Answer = (error: unknown, code?: string | null) => void;

it.each<[string, string, (answer: Answer) => void, boolean]>([
  ['the right code', '135790', (answer) => answer(null, '135790'), true],
  ['a wrong code', '135791', (answer) => answer(null, '135790'), false],
  ['no code, where there is none', '', (answer) => answer(null, null), false],
  ['no code, after the token was removed', '', (answer) => answer(null, ''), false],
  ['no code, where the phone can read none', '', (answer) => answer('broken', null), false],
])('judges %s', async (_, entered, getUnlockCode, isRight) => {
  vi.stubGlobal('nativePlugin', { getUnlockCode });
  expect(await isUnlockCode(entered)).toBe(isRight);
});
