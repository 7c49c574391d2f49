/*
 * Pins down the rules of the tax form without an app or a bank: which residences, declarations and
 * explanations are complete, and what is sent for them. The cases vary a valid or empty form in
 * few places, so that a failure points to one rule.
 */
import { expect, it } from 'vitest';
import {
  areResidencesComplete,
  countResidences,
  emptyForm,
  getResonableExplanation,
  gettaxresidencydata,
  isDeclared,
  isExplained,
  type Residence,
  type TaxForm,
} from './form';

/**
 * Eighteen letters and digits, exactly the length asked for where the limit is '18'.
 */
const tin = 'A1B2C3D4E5F6G7H8I9';
const residence: Residence = { country: 'SG', hasTin: true, tin, remark: '' };
/**
 * The first residence is complete, so the result hangs on the second, and a check of the first
 * alone would be noticed.
 */
const withOne = (change: Partial<Residence>): TaxForm => ({
  ...emptyForm,
  residences: [residence, { ...residence, ...change }],
});

// Cutting one character leaves 17 and adding a 0 makes 19. The hyphen takes the place of a letter,
// so the length stays 18 and the character alone is at fault.
it.each<readonly [what: string, second: Partial<Residence>, isComplete: boolean]>([
  ['a TIN', {}, true],
  ['17 characters', { tin: tin.slice(1) }, false],
  ['19 characters', { tin: `${tin}0` }, false],
  ['a hyphen', { tin: tin.replace('B', '-') }, false],
  ['no country', { country: undefined }, false],
  ['no answer', { hasTin: undefined }, false],
  ['neither TIN nor reason', { hasTin: false }, false],
  ['a reason that was taken back', { hasTin: false, reason: null }, false],
  ['a reason', { hasTin: false, reason: 'A' }, true],
  ['a number that can not be had, without a word why', { hasTin: false, reason: 'B', remark: ' ' }, false],
  ['a number that can not be had', { hasTin: false, reason: 'B', remark: 'Asked for it' }, true],
  ['a character that no remark may hold', { hasTin: false, reason: 'B', remark: 'Asked (twice)' }, false],
])('takes or refuses a residence: %s', (_, second, isComplete) => {
  expect(areResidencesComplete(withOne(second), '18')).toBe(isComplete);
});

it('takes numbers of any length where the market says how long they can be', () => {
  const isTaken = (length: number) => areResidencesComplete(withOne({ tin: '1'.repeat(length) }), '20');
  // With '20' the pattern takes 1 to 20 characters: 0 is below it, 9 and 20 fit, 21 is one too
  // many.
  expect([0, 9, 20, 21].map(isTaken)).toEqual([false, true, true, false]);
});

it('sends a TIN or a reason, whatever was filled in before', () => {
  // Number, reason and remark are all filled in, as after a change of mind; hasTin alone decides
  // which of them go out. The spaces show that the remark is trimmed.
  const left = { tin, reason: 'B', remark: ' Asked for it ' } as const;
  expect([true, false].map((hasTin) => gettaxresidencydata(withOne({ ...left, hasTin }))[1])).toEqual([
    { country: 'SG', tinNumber: tin, reason: '', remarks: '' },
    { country: 'SG', tinNumber: '', reason: 'B', remarks: 'Asked for it' },
  ]);
});

it('forgets the residences beyond a smaller number', () => {
  const one = { ...emptyForm, residences: countResidences(withOne({ country: 'DE' }), 1) };
  // Growing back to two doesn't bring 'DE' back: the second place is filled with an empty
  // residence, whose country is undefined.
  expect(countResidences(one, 2).map(({ country }) => country)).toEqual(['SG', undefined]);
});

it('asks a citizen of the United States for his status and his consent', () => {
  const citizen: TaxForm = { ...emptyForm, isUsPerson: true, usStatus: 'US_CITIZEN' };
  // In the order of the expected values: no answer isn't enough, a no is, a yes with a status
  // still lacks the consent, and with it the step is complete.
  const forms = [
    emptyForm,
    { ...emptyForm, isUsPerson: false },
    citizen,
    { ...citizen, agreesToReport: true },
  ];
  expect(forms.map(isDeclared)).toEqual([false, true, false, true]);
});

it('sends the remark with the last reason only', () => {
  const explained = (...reasons: number[]): TaxForm => ({
    ...emptyForm,
    explanation: { country: 'DE', reasons, remark: 'Family' },
  });
  const remarksOf = (form: TaxForm) => getResonableExplanation(form)[0]?.reason.map(({ remarks }) => remarks);
  // Reasons are places from 0 to 3. Place 0 takes no remark, so 'Family' stays behind although it
  // is filled in; with 3 chosen it goes out in the fourth entry alone.
  expect(remarksOf(explained(0))).toEqual(['', '', '', '']);
  expect(remarksOf(explained(0, 3))).toEqual(['', '', '', 'Family']);
  expect([explained(), explained(0)].map(isExplained)).toEqual([false, true]);
});
