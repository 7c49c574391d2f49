/*
 * Checks the verdicts of `tryUnlockCode` for one entry each, against a stubbed phone that answers
 * through a callback.
 */
import { expect, it, vi } from 'vitest';
import { loadRecord } from '#legacy/testing/record';
import { tryUnlockCode } from './lock';

type Answer = (error: unknown, code?: string | null) => void;

// In the last three rows nothing is entered and nothing is kept. Two empty strings are equal, so
// `tryUnlockCode` has to rule out a missing code before it compares.
it.each<[string, string, (answer: Answer) => void, string]>([
  ['the right code', '135790', (answer) => answer(null, '135790'), 'right'],
  ['a wrong code', '135791', (answer) => answer(null, '135790'), 'wrong'],
  ['no code, where there is none', '', (answer) => answer(null, null), 'wrong'],
  ['no code, after the token was removed', '', (answer) => answer(null, ''), 'wrong'],
  ['no code, where the phone can read none', '', (answer) => answer('broken', null), 'wrong'],
])('judges %s', async (_, entered, getUnlockCode, verdict) => {
  loadRecord();
  vi.stubGlobal('nativePlugin', { getUnlockCode });
  expect(await tryUnlockCode(entered)).toBe(verdict);
});
