/*
 * Runs rows of news through advance, from the state that begin gives, and compares the phase and
 * step at the end.
 */
import { expect, it } from 'vitest';
import { advance, begin, type News, type Step } from './enrolment';

const take: Step['take'] = (reply) => Promise.resolve(reply);
/**
 * Only step 1 needs the code, so one 'taken' without a code ends in 'awaitsCode 1'.
 */
const steps: readonly Step[] = [{ take }, { needsUnlockCode: true, take }, { take }];

const taken: News = { type: 'taken', reply: { status: 'success', errorCode: '0000' } };
const failed: News = { type: 'failed', problem: 'no' };
const chosen: News = { type: 'chosen', unlockCode: '135790' };

// In the last two rows, the first code after a failure is merely kept, giving 'failed 1'; the
// second starts again at step 0 and, having a code, is 'working 0'.
it.each<[string, readonly News[], string]>([
  ['goes on alone until it needs the unlock code', [taken], 'awaitsCode 1'],
  ['goes on with the unlock code', [taken, chosen], 'working 1'],
  ['takes an early unlock code along', [chosen, taken], 'working 1'],
  ['is ready after the last step', [chosen, taken, taken, taken], 'ready 3'],
  ['keeps a failure until the customer has chosen', [taken, failed, chosen], 'failed 1'],
  ['begins anew when the customer tries again', [taken, failed, chosen, chosen], 'working 0'],
])('%s', (_, news, expected) => {
  const { phase, step } = news.reduce((state, next) => advance(steps, state, next), begin(steps));
  expect(`${phase} ${step}`).toBe(expected);
});
