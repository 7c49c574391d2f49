import Big from 'big.js';
import { readTyped, type Signs } from '#base/money';

type Content = string | number | undefined;

const units = /\b[A-Z]{3}\b|[A-Z]{0,2}\p{Sc}|%/gu;
const alphabet = new Intl.Collator(undefined, { numeric: true });

function amountIn(content: Content, signs: Signs): Big | undefined {
  if (typeof content === 'number') return Number.isFinite(content) ? new Big(content) : undefined;
  const amount = readTyped(content?.replace(units, '').replace(/^([-−+])\s+/, '$1'), signs);
  return amount && new Big(amount);
}

/** Amounts go by their size, whatever currency stands beside them, and before all texts. */
export function compareContents(one: Content, other: Content, signs: Signs): number {
  const [first, second] = [amountIn(one, signs), amountIn(other, signs)];
  if (first && second) return first.cmp(second);
  if (first || second) return first ? -1 : 1;
  return alphabet.compare(String(one ?? ''), String(other ?? ''));
}
