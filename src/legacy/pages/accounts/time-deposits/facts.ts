/** What the bank tells of a deposit, or of something that is about to happen to it. */
import { type BankAmount, showAmount } from '#base/money';
import { fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { texts } from './texts';

/** Amounts, days, rates and words of the bank's. */
export type Facts = Readonly<Record<string, string | undefined>>;

export const asRate = (rate: BankAmount): string =>
  fillIn(texts.aYear, { rate: showAmount(rate, KT.getMoneyFormat()) });
const asTold = (words: string): string => words;

/** How often interest can be paid. */
export const intervals: Facts = {
  atMaturity: texts.atMaturity,
  monthly: texts.everyMonth,
  quarterly: texts.everyQuarter,
  halfYearly: texts.everyHalfYear,
  yearly: texts.everyYear,
};

/** The instruction by which a deposit goes on when it matures; any other names the account that gets the money. */
export const renewal = 'renew';
export const asInstruction = (account: string): string =>
  account === renewal ? texts.renewIt : fillIn(texts.payInto, { account });

/** In the order in which they show. */
const rows: readonly (readonly [
  name: string,
  label: string,
  show: (value: string, currency: string) => string,
])[] = [
  ['from', texts.from, asTold],
  ['balance', texts.balance, showMoney],
  ['amount', texts.amount, showMoney],
  ['interest', texts.interest, showMoney],
  ['total', texts.youGet, showMoney],
  ['into', texts.into, asTold],
  ['newBalance', texts.newBalance, showMoney],
  ['rate', texts.rate, asRate],
  ['interestPaid', texts.interestPaid, (way) => intervals[way] ?? way],
  ['openedOn', texts.openedOn, dayLabel],
  ['maturesOn', texts.maturesOn, dayLabel],
  ['expected', texts.expected, showMoney],
  ['ifKept', texts.ifKept, showMoney],
  ['atMaturity', texts.whenItMatures, asInstruction],
  ['renewedFor', texts.renewedFor, asTold],
  ['interestInto', texts.interestInto, asTold],
  ['freeUntil', texts.freeUntil, dayLabel],
];

/** As the template "facts" takes them. */
export const listFacts = (facts: Facts, currency = '') =>
  rows.flatMap(([name, label, show]) => {
    const value = facts[name];
    return value ? [{ label, value: show(value, currency) }] : [];
  });
