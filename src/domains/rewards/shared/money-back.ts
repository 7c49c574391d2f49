/** Money that has come back for purchases with debit cards, and the months in which it has. */
import Big from 'big.js';
import type { Reply } from '#bank/calls';
import { type Day, monthOf, readDay, today } from '#base/days';
import { type Decimal, readDecimal } from '#base/money';
import type content from './texts/rewards.en.json';

interface MoneyBack {
  readonly transactionDate: Day;
  readonly merchantName: string;
  readonly amount: Decimal;
}

export interface EarnedMoney {
  readonly currencyCode: string;
  /** The latest first. Nothing where the bank doesn't tell them, which is not the same as none. */
  readonly entries?: readonly MoneyBack[];
}

type Told = Pick<Reply<'debitRewards/rebateAccount'>, 'currencyCode' | 'entries'>;

/** One without a day or an amount belongs to no month, and to no sum. What names no currency is in the market's own. */
export function earnedMoneyIn({ currencyCode, entries }: Told, localCurrency: string): EarnedMoney {
  const known = entries?.flatMap(({ merchantName = '', ...told }) => {
    const transactionDate = readDay(told.transactionDate);
    const amount = readDecimal(told.amount);
    return transactionDate && amount ? [{ transactionDate, merchantName, amount }] : [];
  });
  return {
    currencyCode: currencyCode ?? localCurrency,
    entries: known?.length || entries?.length === 0 ? known : undefined,
  };
}

export const totalOf = (entries: readonly MoneyBack[]): Big =>
  entries.reduce((all, { amount }) => all.plus(amount), new Big(0));

export const earnedIn = (entries: readonly MoneyBack[], month: Day): readonly MoneyBack[] =>
  entries.filter(({ transactionDate }) => monthOf(transactionDate) === month);

/** This one, and those before in which something has come back. */
export const monthsOf = (entries: readonly MoneyBack[]): readonly Day[] => [
  ...new Set([monthOf(today()), ...entries.map(({ transactionDate }) => monthOf(transactionDate))]),
];

const keys = 'Jan Feb Mar Apr May Jun Jul Aug Sep Oct Nov Dec'.split(' ');

/** Of a day or a month. Nothing for any other text. */
export function getMonthName(date: string, texts: Readonly<Partial<(typeof content)['moneyBack']>>): string {
  const key = keys[Number(date.split('-')[1]) - 1];
  return (key && texts[`Btn_DepGraph_${key}` as keyof typeof texts]) || '';
}
