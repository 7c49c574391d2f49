/*
 * Checks the rules of `trades.ts` with small tables of currencies and amounts. The functions under
 * test work only on what they are given, so the cases need no set-up and no order. Several share
 * one price, 90 roubles for a dollar, and vary who sells, who buys and which amount is given.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import type { FutureOrder, PriceAlert } from './records';
import type { Price, Side, TradingAccount } from './records';
import {
  accountsFor,
  amountsAt,
  constructSaveAlertRq,
  getTargetRateAndExpiryDate,
  isReached,
  missingOf,
  pairIn,
  pairOfAlert,
  priceFor,
  priceIn,
} from './trades';

/**
 * Only a cast, without any check. Results are compared as text, so "999.90" and "999.9" would not
 * be equal.
 */
const money = (text: string) => text as Decimal;
const pairOf = (baseCurrencyCode: string, alternateCurrencyCode: string) => ({
  baseCurrencyCode,
  alternateCurrencyCode,
});
const dollar: Price = { unitCurrencyCode: 'USD', priceCurrencyCode: 'RUB', price: money('90.0000') };

it.each([
  ['RUB', 'USD', '90.01', true],
  ['RUB', 'USD', '89.99', false],
  ['USD', 'RUB', '89.99', true],
  ['USD', 'RUB', '90.01', false],
])('from %s to %s, whoever wants %s need not wait: %s', (sold, bought, target, isThere) => {
  expect(isReached(pairOf(sold, bought), dollar, money(target))).toBe(isThere);
});

// The amount on the given side comes back untouched, and the other is rounded to its own currency:
// 1000 / 90 becomes 11.11, 11.11 × 90 becomes 999.90, and 1.5 × 150 becomes 225, as the yen has no
// decimals.
it.each([
  ['RUB', 'USD', 'SOURCE', '1000', ['1000', '11.11']],
  ['RUB', 'USD', 'DESTINATION', '11.11', ['999.90', '11.11']],
  ['USD', 'RUB', 'SOURCE', '11.11', ['11.11', '999.90']],
  ['JPY', 'USD', 'DESTINATION', '1.5', ['225', '1.5']],
] as [string, string, Side, string, [string, string]][])(
  'from %s to %s, by the %s, %s comes to %o',
  (sold, bought, side, amount, [sourceAmount, destinationAmount]) => {
    // The price still names roubles, which does no harm: `amountsAt` reads only the unit and the
    // price.
    const price = sold === 'JPY' ? { ...dollar, price: money('150') } : dollar;
    expect(amountsAt(price, pairOf(sold, bought), money(amount), side)).toEqual({
      sourceAmount,
      destinationAmount,
    });
  },
);

it('sells from an account in which there is money, and knows who has none for what he wants to buy', () => {
  // Has just the fields on which this choice turns.
  const account = (currencyCode: string, availableBalance: string) =>
    ({ currencyCode, availableBalance }) as TradingAccount;
  const [euros, roubles, dollars] = [account('EUR', '0.00'), account('RUB', '10.00'), account('USD', '1.00')];
  const all = [euros, roubles, dollars];
  expect(accountsFor(pairOf('USD', 'EUR'), all)).toEqual({ from: dollars, to: euros });
  // The euro account is empty and drops out, so the money comes from roubles although the pair
  // says euros.
  expect(accountsFor(pairOf('EUR', 'USD'), all)).toEqual({ from: roubles, to: dollars });
  // Nobody holds pounds here, hence no `to`.
  expect(accountsFor(pairOf('RUB', 'GBP'), all)).toEqual({ from: roubles, to: undefined });
});

// The dollar ranks before the Singapore dollar, so the cost stays as it is. The yen ranks after
// it, so the cost is inverted: 1 / 0.008816 is 113.4301 at four decimals.
it.each([
  ['SGD', 'USD', '1.34', { unitCurrencyCode: 'USD', priceCurrencyCode: 'SGD', price: '1.34' }],
  ['SGD', 'JPY', '0.008816', { unitCurrencyCode: 'SGD', priceCurrencyCode: 'JPY', price: '113.4301' }],
])('tells what the dearer of %s and %s costs', (sold, bought, cost, price) => {
  expect(priceFor(pairOf(sold, bought), money(cost))).toEqual(price);
});

it('takes the currencies of a link, also the yen with its number', () => {
  // The last two give no pair: one would exchange a currency for itself, the other names none.
  const pairs = ['USD', '100 JPY', 'SGD', undefined].map((alternateCurrencyCode) =>
    pairIn({ baseCurrencyCode: 'SGD', alternateCurrencyCode }),
  );
  expect(pairs).toEqual([pairOf('SGD', 'USD'), pairOf('SGD', 'JPY'), undefined, undefined]);
});

it('knows in which of two currencies the customer has no account', () => {
  const accounts = [{ currencyCode: 'SGD' } as TradingAccount];
  const pairs = [pairOf('SGD', 'SGD'), pairOf('SGD', 'EUR'), pairOf('EUR', 'SGD'), pairOf('EUR', 'HKD')];
  // Where both are missing, the one that is sold is named first.
  expect(pairs.map((pair) => missingOf(pair, accounts))).toEqual([undefined, 'EUR', 'EUR', 'EUR']);
});

it('calls the yuan by its name abroad in Hong Kong only', () => {
  const wish = { target: money('1.05'), goodTill: '2027-03-05' };
  const codes = ['HKJQW', 'SGJQW'].map(
    (bizCode) => constructSaveAlertRq(pairOf('CNY', 'HKD'), wish, bizCode).offerCurrencyCode,
  );
  expect(codes).toEqual(['CNH', 'CNY']);
  const alert = { offerCurrencyCode: 'CNH', bidCurrencyCode: 'HKD' };
  // The way back: the alert's code becomes the one under which the accounts are held.
  expect(pairOfAlert(alert, 'HKJQW')).toEqual(pairOf('CNY', 'HKD'));
});

// The fixed ranking decides, not the cost: a dollar at 1.01 euros still gives the price of one
// euro. "XXA" isn't ranked, so the baht, which is, becomes the unit.
it.each([
  ['RUB', 'USD', '0.0109', '1 USD = RUB'],
  ['HKD', 'JPY', '0.052', '1 HKD = JPY'],
  ['CNH', 'HKD', '0.92', '1 CNH = HKD'],
  // Their prices have changed places since.
  ['EUR', 'USD', '1.01', '1 EUR = USD'],
  ['XXA', 'THB', '3', '1 THB = XXA'],
])('reads the rate of an alert from %s to %s as it was typed', (sold, bought, cost, rate) => {
  const typed = priceFor(pairOf(sold, bought), money(cost));
  // Other figures than in `saved`, so that a mix-up of the two would show.
  const selling = { sellTargetRate: money('1.2'), sellRateExpiryTimeStamp: '2027-02-01' };
  const saved = { buyTargetRate: money('88'), buyRateExpiryTimeStamp: '2027-01-01' };
  const alert = { offerCurrencyCode: sold, bidCurrencyCode: bought, ...selling } as PriceAlert;
  const read = getTargetRateAndExpiryDate({ ...alert, ...saved });
  expect(read).toMatchObject({ targetRate: '88', expiryDate: '2027-01-01' });
  // With an empty unit, `priceIn` has to fall back on the ranking.
  const order = priceIn({ ...alert, unitCurrencyCode: '' } as unknown as FutureOrder);
  const rates = [typed, read, order].map((one) => `1 ${one.unitCurrencyCode} = ${one.priceCurrencyCode}`);
  expect(rates).toEqual([rate, rate, rate]);
  // Without the expiry of a saved rate, the selling rate counts, and its unit is the currency that
  // is sold, whatever its rank.
  expect(getTargetRateAndExpiryDate(alert)).toMatchObject({ unitCurrencyCode: sold, targetRate: '1.2' });
});
