import Big from 'big.js';
import { type BankAmount, readDecimal } from '#base/money';

/** An amount as the bank writes it, a day as "2027-01-31", or a name. Never an amount as it is shown. */
export type SortKey = BankAmount;

const alphabet = new Intl.Collator(undefined, { numeric: true });

/** Amounts go by their size, and before all texts. */
export function compareKeys(one: SortKey, other: SortKey): number {
  const [first, second] = [readDecimal(one), readDecimal(other)];
  if (first && second) return new Big(first).cmp(second);
  if (first || second) return first ? -1 : 1;
  return alphabet.compare(String(one ?? ''), String(other ?? ''));
}
