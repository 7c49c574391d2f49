/*
 * Rates one relationship twice through the same module state, checking that the limit lets a
 * second update through and refuses a third.
 */
import { expect, it } from 'vitest';
import type { Relationship } from './records';
import { type InvestorAnswers, rate, refuseAtLimit } from './suitability';

it('takes two updates of a profile a day', () => {
  // An empty object will do: the updates are kept beside the relationship, and rate writes the
  // profile itself.
  const relationship = {} as Relationship;
  const answers = { choices: {} } as InvestorAnswers;
  rate(relationship, answers);
  expect(() => refuseAtLimit(relationship)).not.toThrow();
  rate(relationship, answers);
  expect(() => refuseAtLimit(relationship)).toThrow('too often');
});
