/*
 * Checks how `applicantOf` makes an applicant from the answers and the target. Each row changes
 * part of one common set of answers and names either fields that the result must have, or
 * undefined where there must be no applicant.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import type { Target } from './card-applications';
import { type Answers, applicantOf } from './road';

const amount = (typed: string) => ({ typed, amount: typed as Decimal });
/**
 * The limit has no amount, so these answers are complete for a card but not for a credit line. The
 * spaces around the employer show that it gets trimmed.
 */
const answers: Answers = {
  employment: { key: 'EMPLOYED', title: 'Employed' },
  employerName: ' Northwind ',
  income: amount('4000'),
  limit: { typed: '' },
};

it.each<[string, Partial<Answers>, Target, object | undefined]>([
  ['tells for whom he works', {}, 'Cards', { employerName: 'Northwind', monthlyIncome: '4000' }],
  ['has to', { employerName: ' ' }, 'Cards', undefined],
  [
    'names nobody once he is retired',
    { employment: { key: 'RETIRED', title: '' } },
    'Cards',
    { employerName: undefined },
  ],
  ['needs an income that can be read', { income: { typed: '4.0.0' } }, 'Cards', undefined],
  ['names the limit of a credit line', {}, 'CreditLine', undefined],
  ['gets none on a card', { limit: amount('500') }, 'Cards', { creditLimit: undefined }],
])('an applicant %s', (_, change, target, told) => {
  const applicant = applicantOf({ ...answers, ...change, target });
  if (told) expect(applicant).toMatchObject(told);
  else expect(applicant).toBeUndefined();
});
