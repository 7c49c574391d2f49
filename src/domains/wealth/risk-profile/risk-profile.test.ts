/*
 * Checks the rules on answers and relationships as plain functions, without Angular or a bank. The
 * cases on finances start from `whole`, which has no error, and change one thing each, so an error
 * found can only come from that change.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { ageWarning, type Answers, financialError, otherSource, sortingCurrencies } from './answers';
import { filterJointRelationships } from './readers';
import type { ProfilingAnswer, RiskProfile } from './records';

/**
 * The id equals the text, so that expectations can name answers by what they say.
 */
const listed = (texts: readonly string[]): ProfilingAnswer[] =>
  texts.map((answerText, place) => ({
    answerId: answerText,
    answerText,
    answerSequenceNumber: place,
    selectedFlag: false,
  }));

/**
 * Neither in alphabetical order nor with the usual ones in front, so that both ways of sorting
 * show.
 */
const currencies = ['THB', 'EUR', 'AUD', 'SGD', 'JPY', 'HKD', 'GBP', 'USD'];

it('puts the usual currencies first, and the others by the rule', () => {
  const sorted = (currencySortByAlphabet: boolean) =>
    sortingCurrencies(listed(currencies), { currencySortByAlphabet }).map(({ answerText }) => answerText);
  expect(sorted(true)).toEqual(['SGD', 'USD', 'EUR', 'AUD', 'GBP', 'HKD', 'JPY', 'THB']);
  // After the first three, the others keep the order in which they were given.
  expect(sorted(false)).toEqual(['SGD', 'USD', 'EUR', 'THB', 'AUD', 'JPY', 'HKD', 'GBP']);
});

const profile: RiskProfile = {
  financialInfo: {},
  sourcesOfIncome: [],
  employmentStatuses: [],
  investmentCurrencies: listed(currencies),
  profilingQuestions: [],
  otherAnswers: {},
  productKnowledge: [],
};
const whole: Answers = {
  sourcesOfIncome: ['SALARY'],
  otherIncome: '',
  employmentStatus: 'EMPLOYED',
  currencies: ['SGD'],
  cashFlow: '0' as Decimal,
  netWorth: '5000' as Decimal,
  choices: {},
};
/**
 * Skips THB and SGD by their places; the order of `currencies` must therefore stay as it is.
 */
const [, eur = '', aud = '', , jpy = '', hkd = '', gbp = '', usd = ''] = currencies;
const five = [eur, aud, jpy, hkd, gbp];

// An empty description of other income is an error, but a single blank passes. A net worth of zero
// fails, though `whole` has a cash flow of zero. Six currencies pass with SGD among them and fail
// without it, unless the `currency` rule is off.
it.each<[string | undefined, Partial<Answers>, limited?: boolean]>([
  [undefined, {}],
  ['Err_OtherIncomeSource_NotSelected', { sourcesOfIncome: [otherSource], otherIncome: '' }],
  [undefined, { sourcesOfIncome: [otherSource], otherIncome: ' ' }],
  ['Err_CashFlow', { cashFlow: undefined }],
  ['Err_LiquidNetWorth', { netWorth: '0.00' as Decimal }],
  ['Err_Currency_NotSelected', { currencies: [] }],
  [undefined, { currencies: ['SGD', ...five] }],
  ['Err_Currency_NoMoreThan6', { currencies: [usd, ...five] }],
  [undefined, { currencies: [usd, ...five] }, false],
])('finds %s in the financial situation', (error, changes, currency = true) => {
  const rules = { sourceOfIncome: true, monthlyCashFlow: true, currency };
  expect(financialError({ ...whole, ...changes }, profile, rules)).toBe(error);
});

// Code "2" comes before "3" whatever their order in the reply, and "1" alone gives nothing.
it('warns once of the age, and lets other warnings pass', () => {
  const warned = (...codes: readonly string[]) =>
    ageWarning({ warningDetails: codes.map((code) => ({ code, details: '' })) })?.code;
  expect([warned('3', '2'), warned('1', '3'), warned('1')]).toEqual(['2', '3', undefined]);
});

it('offers relationships in use that he owns', () => {
  const one = { relationshipId: '1', ownershipCode: 'JOINT', statusCode: 'ACT' };
  const others = [
    { ...one, relationshipId: '2', ownershipCode: 'TRUSTEE' },
    { ...one, relationshipId: '3', statusCode: 'CLS' },
  ];
  // Neither code is told, which doesn't rule it out. With no customer profile to ask, it counts as
  // not joint and has no names.
  const untold = { relationshipId: '4' };
  expect(filterJointRelationships({ customerRelationship: [...others, one, untold] }, undefined)).toEqual([
    { relationshipId: '1', isJoint: true, accountNames: '' },
    { relationshipId: '4', isJoint: false, accountNames: '' },
  ]);
  // Both codes are unknown, so the filter leaves nothing and the whole list is offered instead.
  const inOtherWords = { relationshipId: '5', ownershipCode: 'PRIMARY', statusCode: 'ACTIVE' };
  expect(filterJointRelationships({ customerRelationship: [inOtherWords] }, undefined)).toHaveLength(1);
});
