/** What shares are worth in other currencies than their own. */
import Big from 'big.js';
import type { Decimal } from '#base/money';
import type { CurrencyPair } from '../shared/ebrokerage-api';

/** "USD_HKD": what a dollar is worth in Hong Kong dollars. */
export type CrossRates = Readonly<Record<string, Big>>;

/** The bank is asked once for each two of them. */
export const pairsOf = (currencies: readonly string[]): readonly CurrencyPair[] =>
  currencies.flatMap((fromCurrencyCode, place) =>
    currencies.slice(place + 1).map((toCurrencyCode) => ({ fromCurrencyCode, toCurrencyCode })),
  );

interface Rate {
  readonly fromCurrency: string;
  readonly toCurrency: string;
  readonly foreignExchangeRate: Decimal;
}

/** Both ways. */
export const crossRates = (rates: readonly Rate[]): CrossRates =>
  Object.fromEntries(
    rates.flatMap(({ fromCurrency, toCurrency, foreignExchangeRate: rate }) => [
      [`${fromCurrency}_${toCurrency}`, new Big(rate)],
      [`${toCurrency}_${fromCurrency}`, new Big(1).div(rate)],
    ]),
  );

/** Nothing where no rate is known. */
export function converted(amount: Decimal, from: string, to: string, rates: CrossRates): Big | undefined {
  if (from === to) return new Big(amount);
  return rates[`${from}_${to}`]?.times(amount);
}
