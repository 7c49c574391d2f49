/** What the bank tells of a deposit, or of something that is about to happen to it. */
import { showDay } from '#base/days';
import { currencyDecimals, showAmount } from '#base/money';
import { fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import { texts } from './texts';

/** Amounts, days, rates and words of the bank's. */
export type Facts = Readonly<Record<string, string>>;

export const asMoney = (amount: string, currency: string): string =>
  `${showAmount(amount, KT.getMoneyFormat(), currencyDecimals(currency))} ${currency}`;
export const asDay = (day: string): string => showDay(day, KT.getUiDateFormat() ?? 'DD/MM/YYYY');
export const asRate = (rate: string): string =>
  fillIn(texts.aYear, { rate: showAmount(rate, KT.getMoneyFormat()) });
const asTold = (words: string): string => words;

/** How often interest can be paid. */
export const intervals: Facts = {
  atMaturity: texts.atMaturity,
  monthly: texts.everyMonth,
  quarterly: texts.everyQuarter,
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
  ['balance', texts.balance, asMoney],
  ['amount', texts.amount, asMoney],
  ['interest', texts.interest, asMoney],
  ['total', texts.youGet, asMoney],
  ['into', texts.into, asTold],
  ['newBalance', texts.newBalance, asMoney],
  ['rate', texts.rate, asRate],
  ['interestPaid', texts.interestPaid, (way) => intervals[way] ?? way],
  ['openedOn', texts.openedOn, asDay],
  ['maturesOn', texts.maturesOn, asDay],
  ['expected', texts.expected, asMoney],
  ['ifKept', texts.ifKept, asMoney],
  ['atMaturity', texts.whenItMatures, asInstruction],
  ['freeUntil', texts.freeUntil, asDay],
  ['reference', texts.reference, asTold],
];

/** As the template "facts" takes them. */
export const listFacts = (facts: Facts, currency = '') =>
  rows.flatMap(([name, label, show]) => {
    const value = facts[name];
    return value ? [{ label, value: show(value, currency) }] : [];
  });
