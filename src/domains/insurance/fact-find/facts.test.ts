/*
 * Tests how an amount goes from its plain form to the market's notation and back, and when a
 * section counts as through. A single section, with one yes-or-no question and a list of policies,
 * serves all cases of the table.
 */
import { expect, it } from 'vitest';
import { moneyFormat } from '#base/money';
import { type Answers, filledIn, given, linesOf } from '#business/questions';
import { isThrough, type Section } from './facts';

const options = ['Y', 'N'].map((value) => ({ name: value, value }));
const premium = { fieldId: 'premium', type: 'input', title: 'Premium', currencyCode: 'EUR', fixedPoint: 2 };
/**
 * The list is asked for after 'Y' only. It isn't marked optional, so 'Y' without a policy leaves
 * the section open.
 */
const policies: Section = {
  name: 'policies',
  title: 'Policies',
  fields: [{ fieldId: 'insured', options }],
  list: { askedWhen: { insured: ['Y'] }, add: 'Add', fields: [premium], nameFields: [] },
};

it('shows amounts as the market writes them, and gives the bank plain ones', () => {
  const signs = moneyFormat('RU');
  const filled = filledIn([premium], { premium: '1234.50' }, signs);
  expect(given(filled, signs)).toEqual({ premium: '1234.50' });
  expect(linesOf([premium], { premium: '1234.50' }, signs)).toEqual([
    { title: 'Premium', value: expect.stringMatching(/^EUR\s1.234,50$/) },
  ]);
});

// In the last case the second policy has no premium, so `gapIn` gives 1 and the section isn't
// through.
it.each<[string, Answers, readonly Answers[], boolean]>([
  ['nothing is answered', {}, [], false],
  ['there is none', { insured: 'N' }, [], true],
  ['there are some, and none is named', { insured: 'Y' }, [], false],
  ['there are some, and they are named', { insured: 'Y' }, [{ premium: '1.00' }], true],
  ['the bank knows a part of one', { insured: 'Y' }, [{ premium: '1.00' }, {}], false],
])('knows whether a section is through where %s', (_, answers, entries, isDone) => {
  expect(isThrough(policies, { answers, entries })).toBe(isDone);
});
