import { expect, it } from 'vitest';
import { eligibleTenorOf, type TransactionDetail } from './bnpl-epp-service';

it.each([
  [3, ['12', '3', '6'], '6'],
  [6, ['12', '3', '6'], '3'],
  [3, ['3'], undefined],
  [3, [], undefined],
])('offers to those who pay in %i instalments, of %j, %s', (loanTenor, tenors, offered) => {
  const eligibleTenorList = tenors.map((eligibleTenor) => ({ eligibleTenor }));
  expect(eligibleTenorOf({ loanTenor, eligibleTenorList } as unknown as TransactionDetail)).toBe(offered);
});
