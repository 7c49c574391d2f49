/*
 * Checks which fault, if any, `faultOf` names for a payment, with amounts set on a bound and just
 * past it. The rows share one source, and differ in amounts, destination and day.
 */
import { expect, it } from 'vitest';
import { addDays, today } from '#base/days';
import type { Decimal } from '#base/money';
import { faultOf } from './payment';

const source = { availableBalance: '100' as Decimal };
const loan = { owed: '900' as Decimal, isCapped: true };
const card = { owed: '900' as Decimal };
const payee = { least: '1' as Decimal, most: '90' as Decimal };

// A bound itself still passes: 100 from a balance of 100 is fine, 100.01 is not. In the last row
// 100.01 is above both the balance and the payee's 90, and 'funds' is expected because it is
// checked before 'most'.
it.each([
  ['100', '900', loan, undefined, undefined],
  ['100.01', '900', loan, undefined, 'funds'],
  ['100', '900.01', loan, undefined, 'owed'],
  ['100', '900.01', card, undefined, undefined],
  ['500', '500', loan, addDays(today(), 1), undefined],
  ['500', '500', loan, addDays(today(), -1), 'funds'],
  ['500', '901', loan, addDays(today(), 1), 'owed'],
  ['1', '1', payee, undefined, undefined],
  ['0.99', '0.99', payee, undefined, 'least'],
  ['90', '90', payee, undefined, undefined],
  ['90.01', '90.01', payee, undefined, 'most'],
  ['100.01', '100.01', payee, undefined, 'funds'],
])(
  'against %s for %s of %j, on the day %s, speaks %s',
  (sourceAmount, destinationAmount, destination, date, fault) => {
    const amounts = {
      sourceAmount: sourceAmount as Decimal,
      destinationAmount: destinationAmount as Decimal,
    };
    expect(faultOf(amounts, source, destination, date)).toBe(fault);
  },
);
