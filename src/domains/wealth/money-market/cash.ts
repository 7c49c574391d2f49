/** How much idle money can earn, and how much to save for a goal: the rules of all calculators, for screens and pages. */
import Big from 'big.js';
import { addMonths, type Day } from '#base/days';
import { currencyDecimals, type Decimal } from '#base/money';
import type { FundRow } from '../shared/fund-records';

export const investmentId = 'MONEY_MARKET_FUND';

/** Percent a year. */
export const rates = { lowest: -3, highest: 10, step: 0.5 } as const;

/** Years that the projection looks ahead. */
export const longest = 10;

/** Months of expenses that a customer may keep at hand. */
export const longestReserve = 12;

/** Up or down. */
export type Direction = 1 | -1;

/** The last step may be shorter. */
export const nextRate = (rate: number, direction: Direction): number => {
  const next = new Big(rate).plus(new Big(rates.step).times(direction)).toNumber();
  return Math.min(Math.max(next, rates.lowest), rates.highest);
};

export const isRate = (rate: number): boolean => rate > 0 && rate <= rates.highest;

const atLeastNothing = (amount: Big) => (amount.gt(0) ? amount : new Big(0));

interface Household {
  readonly income: Decimal;
  readonly expenses: Decimal;
  /** For so many months, he keeps his expenses at hand. */
  readonly months: number;
  /** What lies in his accounts. */
  readonly balance: Decimal;
}

export interface Amounts {
  readonly initial: Decimal;
  readonly monthly: Decimal;
}

/** Something to begin with. */
export const firstAmounts: Amounts = { initial: '10000' as Decimal, monthly: '200' as Decimal };

/** What a customer can do without, in whole units: now, and of each month's income. */
export const amountsFor = ({ income, expenses, months, balance }: Household): Amounts => ({
  initial: wholeUnits(new Big(balance).minus(reserveOf(expenses, months))),
  monthly: wholeUnits(new Big(income).minus(expenses)),
});

export const isNothing = (amount: Decimal): boolean => new Big(amount).lte(0);

const wholeUnits = (amount: Big) => atLeastNothing(amount).round(0, Big.roundDown).toFixed() as Decimal;

/** What he needs if he earns nothing for so long. */
export const reserveOf = (expenses: Decimal, months: number): Decimal =>
  new Big(expenses).times(months).toFixed() as Decimal;

/** What to save each month, to have it by the last day. Nothing if no payment comes before that. */
export function contributionFor(
  target: Decimal,
  currency: string,
  firstDay: Day,
  lastDay: Day,
): Decimal | undefined {
  let payments = 0;
  while (addMonths(firstDay, payments) <= lastDay) payments++;
  if (payments === 0) return undefined;
  const decimals = currencyDecimals(currency);
  return new Big(target).div(payments).round(decimals, Big.roundUp).toFixed(decimals) as Decimal;
}

interface Filter {
  readonly keyword: string;
  /** Without one, funds in all currencies. */
  readonly currency?: string;
}

export const matching = (funds: readonly FundRow[], { keyword, currency }: Filter): readonly FundRow[] =>
  funds.filter(
    ({ fundName, fundCode, fundCurrencyCode }) =>
      (!currency || currency === fundCurrencyCode) &&
      `${fundName} ${fundCode}`.toLowerCase().includes(keyword.trim().toLowerCase()),
  );

export const currenciesOf = (funds: readonly FundRow[]): readonly string[] =>
  [...new Set(funds.map(({ fundCurrencyCode }) => fundCurrencyCode))].filter(Boolean).sort();

/** Over the last year, or since the new year where the fund is younger. */
export const returnOf = ({ oneYearReturn, yearToDateReturn }: FundRow) =>
  oneYearReturn === undefined || Number(oneYearReturn) === 0
    ? { amount: yearToDateReturn, isOfYear: false }
    : { amount: oneYearReturn, isOfYear: true };
