// @vitest-environment node
import Big from 'big.js';
import { expect, it } from 'vitest';
import { addDays, today } from '#base/days';
import { marketNamed } from '../markets';
import { openCustomers } from './customers';
import { holdingsOn, returnsOf } from './investment-history';

it('tells what was gained on what is held and on what was sold, and counts money for as long as it was in', () => {
  // The search by userId may find nobody. The throw on the next line then ends the test with a
  // plain message and narrows books to a defined value for the rest.
  const books = openCustomers(marketNamed('RU')).find(({ userId }) => userId === 'demo-accounts')?.books;
  if (!books) throw new Error('Nobody is there');
  const account = books.openAccount({ kind: 'investment', name: 'Investments', currency: 'USD' });
  // Without a trade there is no first flow, so the result is undefined rather than a row of zeros.
  expect(returnsOf(books, [account], 'USD')).toBeUndefined();
  // This deposit is no trade, so it never enters what was invested, which ends at 400 and not
  // 10,400.
  books.post({ from: 'Salary', to: account, amount: 10_000, description: '', date: addDays(today(), -100) });
  const trade = (side: 'buy' | 'sell', quantity: number, amount: number, daysAgo: number) =>
    books.trade({
      code: 'NWND',
      account,
      cash: account,
      side,
      quantity,
      amount: new Big(amount),
      date: addDays(today(), -daysAgo),
    });
  trade('buy', 20, 1000, 100);
  trade('sell', 10, 600, 50);

  // The gain is 613.50 - 400 = 213.50. The ten shares left cost 500, so 113.50 of it is unrealized
  // and 100 came from the sale. The average invested is (1000 × 100 - 600 × 50) / 100 = 700, and
  // 213.50 / 700 gives 30.50 percent.
  const made = returnsOf(books, [account], 'USD');
  // Ten shares are left, at 61.35 each. 1000 were in for half of the time, and 400 for the rest.
  expect(
    [made?.worth, made?.invested, made?.unrealized, made?.realized, made?.percent].map((one) =>
      one?.toFixed(2),
    ),
  ).toEqual(['613.50', '400.00', '113.50', '100.00', '30.50']);
  // Sixty days ago all twenty shares were still held. Their price had gone 40 of 100 days from 50
  // to 61.35: 50 + 11.35 × 0.4 = 54.54, times 20.
  expect(holdingsOn(books, account, addDays(today(), -60), 'USD').toFixed(2)).toBe('1090.80');
});
