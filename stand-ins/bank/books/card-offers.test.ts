// @vitest-environment node
import { afterEach, expect, it, vi } from 'vitest';
import { today } from '#base/days';
import { usualMarket as market } from '../markets';
import { untilNextVisit } from '../sessions';
import { sum } from './amounts';
import { taken } from './card-offers';
import { openCustomers } from './customers';
import { lookAfter } from './look-after';
import { closing } from './statement-days';

afterEach(() => void vi.useRealTimers());

it('gives money back once, with the next statement', () => {
  // Stops the clock at the present moment, so that only visitAfter moves it.
  vi.useFakeTimers({ now: Date.now() });
  const [customer] = openCustomers(market);
  const { books } = customer!;
  lookAfter(customer!, market);
  const [card, other] = books.accounts('card');
  // Days add up from visit to visit: the calls below land on days 10, 30, 65 and 105. splice(0)
  // empties the list before the work runs, so work that is added meanwhile waits for the next
  // visit.
  const visitAfter = (days: number) => {
    vi.setSystemTime(Date.now() + days * 86_400_000);
    for (const work of untilNextVisit(customer!).splice(0)) work();
  };
  const back = () =>
    [card!, other!].map((one) =>
      sum(
        books
          .postings(one)
          .filter(({ description }) => description === '15% back on running shoes')
          .map(({ amount }) => amount),
      ).toNumber(),
    );
  const buy = (from: typeof card, amount: number) =>
    books.post({ from: from!, to: 'Summit Sports', amount, description: 'Summit Sports' });

  // Both cards take the offer, to show that each gets its own share.
  for (const one of [card!, other!]) taken(one).set('SUMM15', today());
  buy(card, 1000);
  buy(other, 600);
  visitAfter(10);
  expect(back()).toEqual([0, 0]);
  visitAfter(20);
  // 15 percent of 1,000 and of 600.
  expect(back()).toEqual([150, 90]);
  const paid = books
    .postings(card!)
    .find(({ counterpart, amount }) => counterpart === 'Summit Sports' && amount.gt(0));
  // The money bears the day the statement closed, not that of the visit.
  expect(paid?.date).toBe(closing(0));

  // A later purchase adds 30 to the 150, and the last visit adds nothing more.
  buy(card, 200);
  visitAfter(35);
  expect(back()).toEqual([180, 90]);
  visitAfter(40);
  expect(back()).toEqual([180, 90]);
});
