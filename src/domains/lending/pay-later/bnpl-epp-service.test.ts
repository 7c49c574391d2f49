import { expect, it } from 'vitest';
import { eligibleTenorOf } from './bnpl-epp-service';

it.each([
  [3, ['12', '3', '6'], '6'],
  [6, ['12', '3', '6'], '3'],
  [3, ['3'], undefined],
  [3, [], undefined],
])('offers to those who pay in %i instalments, of %j, %s', (loanTenor, eligibleTenorList, offered) => {
  expect(eligibleTenorOf({ loanTenor, eligibleTenorList })).toBe(offered);
});
