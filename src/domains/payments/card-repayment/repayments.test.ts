/*
 * Checks the pure parts of card repayment: reading a typed percentage, naming a plan, and matching
 * the bank's direct debits to the cards of the profile.
 */
import { expect, it } from 'vitest';
import { enrolmentsIn } from './readers';
import { planText, readPercentage } from './repayments';

it.each([
  ['25', '25'],
  [' 07 % ', '7'],
  ['100', '100'],
  ['0', undefined],
  ['101', undefined],
  ['12.5', undefined],
  ['', undefined],
])('reads the percentage "%s" as %s', (typed, read) => {
  expect(readPercentage(typed)).toBe(read);
});

// The leading zero goes because the percentage passes through `Number`; without one, only the
// braces are removed.
it('puts the percentage into the name of the plan', () => {
  expect(planText('{A part} of it', '07')).toBe('7% of it');
  expect(planText('{A part} of it')).toBe('A part of it');
});

it('finds the card of a direct debit by the end of its number, where the bank sends no id', () => {
  const cards = ['•••• 1234', '•••• 5678'].map((accountNumber) => ({
    cloakedAccountNo: accountNumber,
    accountNumber,
  }));
  const profile = { accountClusters: [{ catagoryCode: '4', objAccountInfoTab: cards }] };
  // Only the second card ends in 5678, so it takes the reference and moves ahead of the first,
  // which has no direct debit.
  const enrollList = [{ registrationReferenceId: '7', displayCardNumber: '5678' }];
  expect(enrolmentsIn({ enrollList }, profile).enrollList).toMatchObject([
    { accountId: '•••• 5678', registrationReferenceId: '7' },
    { accountId: '•••• 1234' },
  ]);
});
