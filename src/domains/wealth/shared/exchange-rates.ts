/** What money is worth in other currencies: one reader for all amounts of investors that show in another than their own. */
import Big from 'big.js';
import type { EntryOf, Reply } from '#bank/calls';
import { type BankAmount, type Decimal, readPositive } from '#base/money';
import { isSet } from '#base/told';

/** "USD_HKD": what a dollar is worth in Hong Kong dollars. */
export type CrossRates = Readonly<Record<string, Big>>;

/** The bank is asked once for each two of them, what this amount of the first is worth. */
export const pairsOf = (currencies: readonly string[], fromAmount: Decimal) =>
  [...new Set(currencies)].flatMap((fromCurrencyCode, place, all) =>
    all.slice(place + 1).map((toCurrencyCode) => ({ fromCurrencyCode, toCurrencyCode, fromAmount })),
  );

type Rate = EntryOf<Reply<'ebrokerage/getBulkRatesForEbrkStkHoldings'>['bulkFxRate']>;

const factor = (amount: BankAmount): Big | undefined => {
  const decimal = readPositive(amount);
  return decimal && new Big(decimal);
};

const inverse = (rate: Big | undefined): Big | undefined => rate && new Big(1).div(rate);

/** Apart by no more than the bank's own rounding and margin. */
const isInverse = (rate: Big, other: Big): boolean => rate.times(other).minus(1).abs().lt('0.1');

/**
 * Both ways. The bank's rate holds for one direction, as its indicator says; what `fromAmount` has come to tells the
 * other. A figure that can't be the way back of the one before it is none. The indicator is the only flag that comes with a
 * rate, and not always under the same name: taken for the way back, a rate would be wrong by its square.
 */
function waysOf(
  { fromCurrency: _from, toCurrency: _to, toAmount, foreignExchangeRate, ...flags }: Rate,
  fromAmount: Decimal,
): readonly [there?: Big, back?: Big] {
  const reckoned = factor(toAmount)?.div(fromAmount);
  const told = factor(foreignExchangeRate);
  const isDirect = Object.values(flags).some((flag) => isSet(flag));
  const [there, back] = isDirect ? [told, reckoned] : [reckoned, told];
  if (!there) return [inverse(back), back];
  return [there, back && isInverse(there, back) ? back : inverse(there)];
}

export const crossRates = (rates: readonly Rate[], fromAmount: Decimal): CrossRates =>
  Object.fromEntries(
    rates.flatMap((rate) => {
      const [there, back] = waysOf(rate, fromAmount);
      const { fromCurrency = '', toCurrency = '' } = rate;
      return there && back
        ? [
            [`${fromCurrency}_${toCurrency}`, there],
            [`${toCurrency}_${fromCurrency}`, back],
          ]
        : [];
    }),
  );

/** Nothing where no rate is known: an amount of one currency is never taken for one of another. */
export function converted(
  amount: Decimal | undefined,
  from: string,
  to: string,
  rates: CrossRates,
): Big | undefined {
  if (!amount) return undefined;
  return from === to ? new Big(amount) : rates[`${from}_${to}`]?.times(amount);
}
