/*
 * Follows orders for bonds from placing through change, cancellation and the start of the next
 * day, and checks at each stage what they cost the cash account. The tests start from open(),
 * which finds a customer with an investment account and dollars and gives a draft that lacks just
 * nominal and price. They then compare the money before and after with what costsOf works out for
 * the order. A price at the ask or above is carried out at once, while one below it waits and
 * lowers only what is available. Once the dealers have gone, a change waits too, until
 * beginNextDay takes it up.
 */
import Big from 'big.js';
import { afterEach, expect, it, vi } from 'vitest';
import { addDays, today } from '#base/days';
import { marketNamed } from '../markets';
import {
  beginNextDay,
  cancelBondOrder,
  changeBondOrder,
  costsOf,
  dealers,
  nominalHeld,
  placeBondOrder,
} from './bond-orders';
import { askOf, bondOf } from './bonds';
import { openCustomers } from './customers';
import { type InvestorAnswers, rate } from './suitability';

afterEach(() => void vi.useRealTimers());

function open() {
  const books = openCustomers(marketNamed('RU')).find(({ userId }) => userId === 'demo-wealth')?.books;
  const [account] = books?.accounts('investment') ?? [];
  const cash = books?.accounts('savings').find(({ currency }) => currency === 'USD');
  if (!books || !account || !cash) throw new Error('Nobody is wealthy');
  const bond = bondOf('CITY31');
  const draft = { account, bond, cash, side: 'BUY', goodTill: today(), isNightOrder: false } as const;
  return { books, account, cash, bond, draft };
}

it('buys a bond at the bank’s price, however much is offered, with the interest that its seller has earned', () => {
  const { books, account, cash, bond, draft } = open();
  // He may hold some of this bond already, so the test looks at the difference and not at the
  // total.
  const [before, held] = [books.balance(cash), nominalHeld(books, account, bond)];
  const atMarket = { ...draft, nominal: new Big(2000), price: askOf(bond) };
  // Offers ten times the asking price, yet the cost below is worked out from atMarket, at the
  // plain ask.
  const order = placeBondOrder(books, { ...atMarket, price: askOf(bond).times(10) });
  expect([order.status, nominalHeld(books, account, bond).minus(held).toFixed()]).toEqual([
    'EXECUTED',
    '2000',
  ]);
  expect(before.minus(books.balance(cash))).toEqual(costsOf(atMarket).total);
});

it('keeps the money for an order that waits, until it is carried out or cancelled', () => {
  const { books, cash, bond, draft } = open();
  const before = books.available(cash);
  const low = askOf(bond).minus(1);
  const waiting = placeBondOrder(books, { ...draft, nominal: new Big(3000), price: low });
  // The waiting order keeps its full cost at its own limit, not at the market's price.
  expect(before.minus(books.available(cash))).toEqual(costsOf(waiting).total);
  cancelBondOrder(waiting);
  expect(books.available(cash)).toEqual(before);

  const other = placeBondOrder(books, { ...draft, nominal: new Big(3000), price: low });
  const change = { nominal: new Big(1000), price: askOf(bond), goodTill: today(), isNightOrder: false };
  changeBondOrder(books, other, change);
  // The change alters the order in place, so costsOf sees 1000 at the ask. Were the money for the
  // first 3000 still kept, the difference would be larger.
  expect([other.status, before.minus(books.available(cash))]).toEqual(['EXECUTED', costsOf(other).total]);
});

it('keeps the money for a change that waits for the dealers', () => {
  const { books, cash, bond, draft } = open();
  const before = books.available(cash);
  const [low, goodTill] = [askOf(bond).minus(1), addDays(today(), 3)];
  const order = placeBondOrder(books, { ...draft, nominal: new Big(3000), price: low, goodTill });
  dealers(books).haveGone = true;
  const change = { nominal: new Big(1000), price: askOf(bond), goodTill, isNightOrder: false };
  changeBondOrder(books, order, change);
  expect([order.status, order.nominal.toFixed()]).toEqual(['PENDING_MODIFICATION', '3000']);
  // The order itself still says 3000 at the low price, so the change is laid over it to get the
  // sum that is kept: the cost of 1000 at the ask.
  expect(before.minus(books.available(cash))).toEqual(costsOf({ ...order, ...change }).total);
  cancelBondOrder(order);
  expect(books.available(cash)).toEqual(before);
});

// Each row spoils an order for 1000 at the ask that would otherwise pass, and ends with a part of
// the message expected. The last one brings its own price, as the ask used below belongs to
// another bond.
it.each([
  ['less than a lot', { nominal: new Big(1500) }, 'steps of'],
  ['far below the market', { price: new Big(80) }, 'too far'],
  ['more than he can pay', { nominal: new Big(900_000) }, 'not enough money'],
  ['what is too risky', { bond: bondOf('SUNF32'), price: new Big(90) }, 'riskier'],
])('refuses %s', (_, change, reason) => {
  const { books, bond, draft } = open();
  const order = { ...draft, nominal: new Big(1000), price: askOf(bond), ...change };
  expect(() => placeBondOrder(books, order)).toThrow(reason);
});

it('sells nobody a bond that is paid back after he needs his money', () => {
  const { books, account, bond, draft } = open();
  const order = { ...draft, nominal: new Big(1000), price: askOf(bond) };
  // Only the horizon is filled in, and the cast below lets the other answers be absent. It has to
  // be rated before the order is placed.
  const choices: InvestorAnswers['choices'] = { HORIZON: 'YEAR' };
  rate(account.relationship, { choices } as InvestorAnswers, 4);
  expect(() => placeBondOrder(books, order)).toThrow('before this bond is paid back');
});

it('makes a late change when the dealers are back, and lets an order expire after its last day', () => {
  const { books, cash, bond, draft } = open();
  const before = books.available(cash);
  const waiting = { ...draft, nominal: new Big(3000), price: askOf(bond).minus(1) };
  const [changed, short] = [
    placeBondOrder(books, { ...waiting, goodTill: addDays(today(), 3) }),
    placeBondOrder(books, waiting),
  ];
  // Set after both orders are placed and before the change, so that the change alone has to wait.
  dealers(books).haveGone = true;
  const change = { nominal: new Big(1000), price: askOf(bond), isNightOrder: false };
  changeBondOrder(books, changed, { ...change, goodTill: addDays(today(), 3) });
  // The clock is moved only now, so the orders carry the real date. A day later the last day of
  // the short one is over, while the changed one has two more.
  vi.useFakeTimers({ now: Date.now() + 86_400_000 });
  for (const order of [changed, short]) beginNextDay(books, order);
  expect([changed.status, changed.nominal.toFixed(), short.status]).toEqual(['EXECUTED', '1000', 'EXPIRED']);
  expect(changed.tradedOn).toBe(today());
  // Also shows that the expired order has given its money back, since only the cost of the changed
  // one is missing.
  expect(before.minus(books.available(cash))).toEqual(costsOf(changed).total);
});
