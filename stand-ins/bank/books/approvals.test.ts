// @vitest-environment node
import { expect, it } from 'vitest';
import { usualMarket } from '../markets';
import { preparedFor } from './approvals';
import { openCustomers } from './customers';

it('proposes nothing that an account can no longer pay', () => {
  const [customer] = openCustomers(usualMarket);
  if (!customer) throw new Error('Nobody banks here');
  const { books } = customer;
  for (const account of books.accounts('current', 'savings'))
    books.post({ from: account, to: 'Elsewhere', amount: books.balance(account), description: '' });
  // The two funds are of the past.
  expect(preparedFor(customer).map(({ product }) => product)).toEqual([
    'instalments',
    'terms',
    'fund',
    'fund',
  ]);
});
