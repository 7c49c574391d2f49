/*
 * Checks how answers decide which questions are asked, and which answers are accepted. Questions
 * are plain data: `withAnswers` and `withReport` return new ones with the answers filled in, and
 * `asked`, `answersOf` and `formValidation` work out from those what shows, what counts and what
 * is wrong. The order of the list matters, since a condition looks at answers given further up.
 */
import { expect, it } from 'vitest';
import {
  answersOf,
  asked,
  type ChatQuestion,
  formValidation,
  validateField,
  withAnswers,
  withReport,
} from './questions';

const options = ['Y', 'N'].map((value) => ({ name: value, value }));
const works = { fieldId: 'works', options };
const employer = {
  fieldId: 'employer',
  type: 'input',
  mandatory: 'true',
  regex: '^.{3,}$',
  askedWhen: { works: ['Y'] },
};
const boss = { fieldId: 'boss', type: 'input', askedWhen: { employer: ['Acme'] } };
const born = { fieldId: 'born', type: 'date', mandatory: 'true', lastDay: '2008-12-27' };
const questions: readonly ChatQuestion[] = [works, employer, boss, born];

const shown = (fields: readonly ChatQuestion[]) =>
  asked(fields)
    .filter(({ showWidget }) => showWidget)
    .map(({ fieldId }) => fieldId);

it('asks one question after the other, and forgets what followed from an answer that has changed', () => {
  expect(shown(questions)).toEqual(['works']);
  const given = withAnswers(questions, { works: 'Y', employer: 'Acme', boss: 'Kim', born: '1990-02-03' });
  expect(shown(given)).toEqual(['works', 'employer', 'boss', 'born']);
  expect(answersOf(given)).toEqual({ works: 'Y', employer: 'Acme', boss: 'Kim', born: '1990-02-03' });
  // Employer and boss still carry their values, but employer is no longer due, so its answer isn't
  // known to boss either, and `answersOf` leaves both out. Born depends on nothing and stays.
  const changed = withAnswers(given, { works: 'N' });
  expect(answersOf(changed)).toEqual({ works: 'N', born: '1990-02-03' });
});

// Each row is laid over a visible input field. Blanks count as missing before the pattern is
// tried, the prefix is cut off so that eight digits remain, and 28/12/2008 is read as 2008-12-28,
// one day past the last.
it.each([
  ['a missing answer', { mandatory: 'true', value: '  ' }, false],
  ['blanks where none is needed', { regex: '^\\d+$', value: '  ' }, true],
  ['a text that does not match', { regex: '^\\d{8}$', value: '5123' }, false],
  ['a name in letters of its own', { regex: '^[\\p{L} ]+$', value: 'Zoë Łucka' }, true],
  ['a number after its prefix', { regex: '^\\d{8}$', prefix: '+852', value: '+852 51234567' }, true],
  ['a hidden field', { mandatory: 'true', showWidget: 'false' }, true],
  ['a day that is too late', { type: 'date', lastDay: '2008-12-27', value: '28/12/2008' }, false],
  ['more answers than it may have', { type: 'checkbox', most: 1, values: ['A', 'B'], value: 'A, B' }, false],
  ['a dropdown without a choice', { type: 'dropdown', mandatory: 'true' }, false],
])('judges %s', (_, field, isValid) => {
  expect(validateField({ type: 'input', showWidget: 'true', ...field })).toBe(isValid);
});

it('asks again for the lines of a group that are not right', () => {
  // These lines have no type or `showWidget`; the check of a group treats them as visible inputs,
  // so the blank street fails as a mandatory one.
  const line = (fieldId: string, value: string) => ({ fieldId, value, mandatory: 'true' });
  const address = { fieldId: 'address', type: 'multiple', isInputGiven: 'true' };
  const { fields, isFormValid } = formValidation([
    { ...address, fieldGroup: [line('flat', '12B'), line('street', ' ')] },
  ]);
  expect(isFormValid).toBe(false);
  expect(fields[0]).toMatchObject({
    isInputGiven: 'false',
    fieldGroup: [{ isValid: 'true' }, { isValid: 'false' }],
  });
});

it.each([
  [['NONE'], ['NONE', 'A'], ['A']],
  [['A', 'B'], ['A', 'B', 'NONE'], ['NONE']],
])('lets an answer stand alone that goes with no other: after %j, %j is %j', (before, ticked, left) => {
  const named = ['A', 'B', 'NONE'].map((value) => ({ name: value, value }));
  const several = { fieldId: 'several', type: 'checkbox', options: named, alone: 'NONE' };
  const report = { fieldId: 'several', fields: { several: { ...several, values: ticked } } };
  // The question still holds the choice before, the report the one after. That tells which came
  // later: NONE gives way if it was there already, and otherwise clears A and B.
  const [question] = withReport(withAnswers([several], { several: before }), report);
  expect(question?.values).toEqual(left);
});
