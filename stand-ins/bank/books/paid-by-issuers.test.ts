// @vitest-environment node
import { afterEach, expect, it, vi } from 'vitest';
import { marketNamed } from '../markets';
import { openCustomers } from './customers';
import { carryOutDue } from './due';
import { fromFirstDay } from './first-day';

afterEach(() => void vi.useRealTimers());

it('pays back what has matured, once, with its interest', () => {
  const customer = openCustomers(marketNamed('HK')).find(({ userId }) => userId === 'demo')!;
  const { books } = customer;
  const dollars = books.accounts('savings').find(({ currency }) => currency === 'USD')!;
  const received = () =>
    books
      .postings(dollars)
      .filter(({ counterpart }) => counterpart === 'Fernhill Bank, 6 months')
      .map(({ amount }) => amount.toFixed(2));
  const [account] = books.accounts('investment');
  const holds = () => books.holdings(account!).some(({ code }) => code === 'CD6M');
  carryOutDue(customer);
  expect([holds(), received()]).toEqual([true, []]);
  vi.useFakeTimers({ now: new Date(`${fromFirstDay(12)}T12:00`) });
  carryOutDue(customer);
  carryOutDue(customer);
  expect([holds(), received()]).toEqual([false, ['1000.00', '19.00']]);
});
