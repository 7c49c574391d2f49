/*
 * Holds two amounts against a balance of 100 and a debt of 900. Exactly 100 and 900 pass, and a
 * cent more of either is a fault.
 */
import { expect, it } from 'vitest';
import { addDays, today } from '#base/days';
import type { Decimal } from '#base/money';
import { faultOf, type Loan, type SourceAccount } from './loans';

const [source, loan] = [
  { availableBalance: '100' as Decimal } as SourceAccount,
  { outstandingBalance: '900' as Decimal } as Loan,
];

// Tomorrow 500 may leave an account that has 100 today, but 901 is still more than the debt.
// Yesterday counts like today.
it.each([
  ['100', '900', undefined, undefined],
  ['100.01', '900', undefined, 'funds'],
  ['100', '900.01', undefined, 'debt'],
  ['500', '500', addDays(today(), 1), undefined],
  ['500', '500', addDays(today(), -1), 'funds'],
  ['500', '901', addDays(today(), 1), 'debt'],
])(
  'against %s for %s of the debt, on the day %s, speaks %s',
  (sourceAmount, destinationAmount, date, fault) => {
    const amounts = {
      sourceAmount: sourceAmount as Decimal,
      destinationAmount: destinationAmount as Decimal,
    };
    expect(faultOf(amounts, source, loan, date)).toBe(fault);
  },
);
