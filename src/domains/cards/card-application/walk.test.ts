/*
 * Checks `applicantOf` as './walk' exports it, which takes the application as a second argument
 * where the one in './road' takes a target. Each row changes the common answers and names the
 * expected fields, or undefined for no applicant.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import type { Application } from './card-applications';
import { type Answers, applicantOf } from './walk';

const amount = (typed: string) => ({ typed, amount: typed as Decimal });
const answers: Answers = {
  employment: { key: 'EMPLOYED', title: 'Employed' },
  employerName: ' Northwind ',
  income: amount('4000'),
  limit: { typed: '' },
};
const card = {} as Application;
/**
 * With the same answers, which name no limit, this application must yield no applicant while the
 * empty `card` yields one.
 */
const creditLine = { mostLimit: '9000' } as Application;

it.each<[string, Partial<Answers>, Application, object | undefined]>([
  ['tells for whom he works', {}, card, { employerName: 'Northwind', monthlyIncome: '4000' }],
  ['has to', { employerName: ' ' }, card, undefined],
  [
    'names nobody once he is retired',
    { employment: { key: 'RETIRED', title: '' } },
    card,
    { employerName: undefined },
  ],
  ['needs an income that can be read', { income: { typed: '4.0.0' } }, card, undefined],
  ['names the limit of a credit line', {}, creditLine, undefined],
  ['gets none on a card', { limit: amount('500') }, card, { creditLimit: undefined }],
])('an applicant %s', (_, change, application, told) => {
  const applicant = applicantOf({ ...answers, ...change }, application);
  if (told) expect(applicant).toMatchObject(told);
  else expect(applicant).toBeUndefined();
});
