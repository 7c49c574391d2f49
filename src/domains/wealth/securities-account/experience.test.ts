/*
 * Pins down the rules for answers about experience: how a tap changes the ticks, which scores are
 * out of range, and when answers are complete and what is then sent.
 */
import { expect, it } from 'vitest';
import { afterTap, type Answers, experienceIn, isComplete, scoreFault, type Ticked } from './experience';

it.each<{ ticked: readonly Ticked[]; tapped: Ticked; then: readonly Ticked[] }>([
  { ticked: ['education', 'workExperience'], tapped: 'none', then: ['none'] },
  { ticked: ['none'], tapped: 'workExperience', then: ['workExperience'] },
  { ticked: ['education'], tapped: 'onlineEducation', then: ['education', 'onlineEducation'] },
  { ticked: ['education', 'none'], tapped: 'none', then: [] },
])('has $then ticked after a tap on $tapped', ({ ticked, tapped, then }) => {
  expect(afterTap(ticked, tapped)).toEqual(then);
});

// Both ends of the range count as good. An empty score is no fault, because isComplete already
// misses it as a detail without a value.
it.each([
  ['59', 'low'],
  ['60', undefined],
  ['100', undefined],
  ['101', 'high'],
  ['', undefined],
])('takes the score "%s" as %s', (score, fault) => {
  expect(scoreFault([score])).toBe(fault);
});

it('wants every detail of what is ticked, and sends nothing else', () => {
  // The score of 7 is too low, but it does no harm until onlineEducation is ticked.
  const given = { work: ['E_ADVICE'], employer: [' '], assessmentDate: ['2026-11-02'], score: ['7'] };
  const answers: Answers = { ticked: ['workExperience'], given };
  expect(isComplete(answers)).toBe(false);
  const complete = { ...answers, given: { ...given, employer: [' Lantern Bank '] } };
  expect(isComplete(complete)).toBe(true);
  expect(experienceIn(complete)).toEqual({ workExperience: { work: 'E_ADVICE', employer: 'Lantern Bank' } });
  expect(isComplete({ ...complete, ticked: ['workExperience', 'onlineEducation'] })).toBe(false);
  // "none" asks for no details, so even the blank employer doesn't matter.
  expect(isComplete({ ticked: ['none'], given })).toBe(true);
  expect(isComplete({ ticked: [], given })).toBe(false);
});
