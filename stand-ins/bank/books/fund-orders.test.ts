/*
 * Takes one wealthy customer through buying, selling, switching and planning funds, and compares
 * the money that leaves his accounts with the units that he gets. The tests get their books and
 * accounts from one helper, then read balances before and after. Where a fund waits, the order and
 * its money are kept until dealWaiting carries it out. The expected sums hold a fee of 1.5 percent
 * on purchases and plans, while sales and switches cost none.
 */
import Big from 'big.js';
import { expect, it } from 'vitest';
import { addMonths, today } from '#base/days';
import { marketNamed } from '../markets';
import { openCustomers } from './customers';
import {
  buyFunds,
  cancelFundPlan,
  concentrationOf,
  dealWaiting,
  fundAccountsOf,
  plansIn,
  sellableUnits,
  sellFund,
  startPlan,
  switchFund,
} from './fund-orders';
import { costOf, fundOf } from './funds';

function open(market = 'RU') {
  const books = openCustomers(marketNamed(market)).find(({ userId }) => userId === 'demo-wealth')?.books;
  if (!books) throw new Error('Nobody is wealthy');
  const [account] = fundAccountsOf(books, books.relationships[0]);
  const [cash] = books.accounts('savings').filter(({ currency }) => currency === 'USD');
  if (!account || !cash) throw new Error('He has no accounts');
  return { books, account, cash };
}

it('buys all funds of an order or none, and sells what is held', () => {
  const { books, account, cash } = open();
  const before = books.balance(cash);
  const order = (code: string, amount: number) => ({
    account,
    cash,
    fund: fundOf(code),
    amount: new Big(amount),
  });
  // Every purchase is checked before the first is carried out, so the good BALN order must leave
  // no trace when the next one fails.
  expect(() => buyFunds(books, [order('BALN', 1000), order('GLBD', 1_000_000)])).toThrow();
  expect(() => buyFunds(books, [order('WTEC', 1000)])).toThrow('riskier');
  expect(books.balance(cash)).toEqual(before);

  buyFunds(books, [order('BALN', 1000), order('GLBD', 500)]);
  // 1000 and 500 make 1500, and the fees add 22.50.
  expect(before.minus(books.balance(cash)).toFixed(2)).toBe('1522.50');
  const units = sellableUnits(books, account, fundOf('BALN'));
  expect(units.toFixed()).toBe('64.5995');
  sellFund(books, { account, cash, fund: fundOf('BALN'), units });
  // The sale brings back 1000.00. What stays away is the 500 in GLBD and both fees.
  expect(before.minus(books.balance(cash)).toFixed(2)).toBe('522.50');
});

it('takes to the cent what it has named before, also in another currency', () => {
  const { books, account } = open('HK');
  const cash = books.accounts('current')[0]!;
  const order = { account, cash, fund: fundOf('BALN'), amount: new Big('1234.56') };
  const before = books.balance(cash);
  buyFunds(books, [order]);
  // The fee is posted as the exchanged total less the exchanged amount, so rounding can't add a
  // cent to what costOf names.
  expect(before.minus(books.balance(cash)).toFixed()).toBe(costOf(order, cash).toFixed());
});

it('switches into a fund of the same house, without any money from outside', () => {
  const { books, account } = open();
  const before = books.balance(account);
  const wish = { account, fund: fundOf('GLEQ'), units: new Big(100) };
  expect(() => switchFund(books, { ...wish, target: fundOf('BALN') })).toThrow('house');
  // The house is checked before the risk, so this refusal also shows that WTEC passed as a fund of
  // the same house.
  expect(() => switchFund(books, { ...wish, target: fundOf('WTEC') })).toThrow('riskier');
  switchFund(books, { ...wish, target: fundOf('GLBD') });
  expect(sellableUnits(books, account, fundOf('GLBD')).toFixed()).toBe('218.4282');
  expect(books.balance(account).minus(before).abs().lt(1)).toBe(true);
  expect(books.available(account).toFixed()).toBe('0');
});

it('keeps the money for an order that waits, until the fund is dealt in', () => {
  const { books, account, cash } = open();
  books.relationships[0].riskProfile = { rating: 6, expiresOn: addMonths(today(), 1) };
  const before = books.available(cash);
  // This is the very object that dealWaiting changes later, so its status can be read again below.
  const [order] = buyFunds(books, [{ account, cash, fund: fundOf('FRNT'), amount: new Big(600) }]);
  expect([order?.status, before.minus(books.available(cash)).toFixed()]).toEqual(['PENDING', '609']);
  dealWaiting(books);
  // The hold of 609 is lifted before 600 and the fee of 9 are really paid, so the available money
  // stays the same.
  expect([order?.status, before.minus(books.available(cash)).toFixed()]).toEqual(['EXECUTED', '609']);
  expect(sellableUnits(books, account, fundOf('FRNT')).toFixed()).toBe('87.7193');
});

it('takes the money for an order that waits only once, also from the investment account itself', () => {
  const { books, account } = open();
  books.relationships[0].riskProfile = { rating: 6, expiresOn: addMonths(today(), 1) };
  // The account pays for its own purchase here, so it needs money first.
  books.post({ from: 'Another bank', to: account, amount: 100_000, description: '' });
  buyFunds(books, [{ account, cash: account, fund: fundOf('FRNT'), amount: new Big(600) }]);
  const left = books.available(account).toFixed();
  dealWaiting(books);
  expect([books.available(account).toFixed(), account.ordered.size]).toEqual([left, 0]);
});

it('plans the payments of savings plans, beside those from before', () => {
  const { books, account, cash } = open();
  const planned = books.scheduled.length;
  const draft = { account, cash, fund: fundOf('GLEQ'), amount: new Big(100), nextOn: addMonths(today(), 1) };
  const plan = startPlan(books, { ...draft, endsOn: addMonths(today(), 12) });
  expect(plansIn(books, account).map(({ fund }) => fund.code)).toEqual(['GLEQ', 'ASIN']);
  // The first payment is a month away and the end twelve months away, which makes 12 with both
  // counted. Each takes 100 and a fee of 1.50.
  expect(books.scheduled.at(-1)).toMatchObject({ amount: new Big('101.5'), times: 12 });
  cancelFundPlan(books, plan);
  expect(books.scheduled).toHaveLength(planned);
});

it('warns where one fund would make up most of what somebody has', () => {
  const { books } = open();
  expect(concentrationOf(books, fundOf('GLBD'), new Big(1))).toEqual([]);
  // Neither the fund's maximum nor the cash is checked here, so an amount that nobody could order
  // still gets its warning.
  expect(concentrationOf(books, fundOf('GLBD'), new Big(100_000_000))[0]).toMatchObject({
    categoryResult: 'F',
  });
});
