/*
 * Checks the sums drawn from an investor's facts, and how single typed amounts are read and
 * refused.
 */
import { expect, it } from 'vitest';
import { moneyFormat } from '#base/money';
import { amountsIn, isWrong, totalsOf } from './worth';

it('leaves the home and its mortgage out of what is liquid', () => {
  // Assets are 1000.50 + 80000 = 81000.5 and debts 90000 + 2000 = 92000, which leaves -10999.5.
  // Taking off the home and adding back the mortgage gives -999.5.
  const totals = totalsOf({
    savings: { cashShortTerm: '1000.50', mortgageLoans: '90000', personalLoans: '2000' },
    property: { realEstate: '80000' },
  });
  const shown = Object.fromEntries(Object.entries(totals).map(([name, total]) => [name, total.toFixed()]));
  expect(shown).toEqual({
    ttlAssets: '81000.5',
    financialAssets: '1000.5',
    ttlLiabilities: '92000',
    ttlNetworth: '-10999.5',
    liquidNetWorth: '-999.5',
  });
});

it.each([
  ['', '0', false],
  ['1.234,50', '1234.50', false],
  ['-5', '0', true],
  ['many', '0', true],
  ['1.000.000.000.000.000', '0', true],
])('reads %j as %s', (value, amount, isRefused) => {
  // Without mandatory, an empty field is not wrong and counts as '0'.
  const field = { fieldId: 'cash', value, currencyCode: 'IDR' };
  const signs = moneyFormat('ID');
  expect(amountsIn([field], signs)).toEqual({ cash: amount });
  expect(isWrong(field, signs)).toBe(isRefused);
});
