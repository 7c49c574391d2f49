import Big from 'big.js';
import { type BankAmount, type MoneyFormat, readDecimal, readTyped } from '#base/money';

/** An amount as the bank writes it, a day as "2027-01-31", or a name. Never an amount as it is shown. */
export type SortKey = BankAmount;

/** What a cell stands for that doesn't say so: the amount beside a currency or a percent sign, or its text. */
export function keyOf(content: string | number | undefined, format: MoneyFormat): SortKey {
  const text = String(content ?? '').replace(format.symbol, '');
  const figure = text.replace(/^\s*(?:[A-Z]{3}\b|\p{Sc})?\s*|\s*(?:%|\b[A-Z]{3}|\p{Sc})?\s*$/gu, '');
  return readTyped(figure, format) ?? content;
}

const alphabet = new Intl.Collator(undefined, { numeric: true });

/** Amounts go by their size, and before all texts. */
export function compareKeys(one: SortKey, other: SortKey): number {
  const [first, second] = [readDecimal(one), readDecimal(other)];
  if (first && second) return new Big(first).cmp(second);
  if (first || second) return first ? -1 : 1;
  return alphabet.compare(String(one ?? ''), String(other ?? ''));
}
