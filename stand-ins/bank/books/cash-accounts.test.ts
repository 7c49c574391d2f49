// @vitest-environment node
import { expect, it } from 'vitest';
import { marketNamed } from '../markets';
import { settlementAccounts } from './cash-accounts';
import { openCustomers } from './customers';

it('pays for securities from what was put aside for them, too', () => {
  const customer = openCustomers(marketNamed('RU'))[0]!;
  const { books } = customer;
  const [from, to] = [books.accounts('current')[0]!, books.accounts('investment')[0]!];
  // With nothing available on it, the investment account is left out. Any amount above zero brings
  // it in, so the 100 posted next are enough, and it then comes last.
  expect(settlementAccounts({ customer })).not.toContain(to);
  books.post({ from, to, amount: 100, description: '' });
  expect(settlementAccounts({ customer })).toContain(to);
});
