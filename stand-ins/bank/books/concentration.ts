/** How much of what customers have would lie in one place. */
import Big from 'big.js';
import { sum } from './amounts';
import type { Books } from './books';
import { exchange, priceOf, security } from './prices';

export interface Concentration {
  readonly category: 'SINGLE_PRODUCT' | 'PRODUCT_CATEGORY' | 'ISSUER';
  /** "P": the limit is near. "F": it is passed. */
  readonly categoryResult: 'P' | 'F';
  /** The limit, in percent of all that he has. */
  readonly thresholdAdjustmentAmount: number;
  /** What he would have of it then, in percent. */
  readonly concentration: number;
}

interface Product {
  readonly code: string;
  readonly currency: string;
  /** The codes of all that its fund house or issuer offers. */
  readonly siblings: readonly string[];
}

/** All that the customer has at the bank. */
export const assetsIn = (books: Books, currency: string): Big =>
  sum(
    books
      .accounts('current', 'savings', 'deposit', 'investment')
      .map((account) => exchange(books.balance(account), account.currency, currency)),
  );

/**
 * Where so much more of it would make up too great a part of what the customer has at the bank.
 * @param others are bought with it, in the same currency.
 */
export function concentrationIn(
  books: Books,
  { code: bought, currency, siblings }: Product,
  amount: Big,
  others: readonly { readonly code: string; readonly worth: Big }[] = [],
): readonly Concentration[] {
  const all = assetsIn(books, currency);
  const holdings = books
    .accounts('investment')
    .flatMap((account) =>
      books
        .holdings(account)
        .map(({ code, quantity }) => ({ code, worth: priceOf(code, quantity, currency) })),
    );
  const alike = (isAlike: (code: string) => boolean) =>
    sum([...holdings, ...others].filter(({ code }) => isAlike(code)).map(({ worth: one }) => one)).plus(
      amount,
    );
  const checks = [
    ['SINGLE_PRODUCT', 30, alike((code) => code === bought)],
    ['PRODUCT_CATEGORY', 60, alike((code) => security(code).kind === security(bought).kind)],
    ['ISSUER', 40, alike((code) => siblings.includes(code))],
  ] as const;
  return checks.flatMap(([category, limit, worthOfAll]) => {
    const share = all.gt(0) ? worthOfAll.div(all).times(100) : new Big(100);
    if (share.lt(limit * 0.8)) return [];
    const categoryResult = share.gt(limit) ? 'F' : 'P';
    // Who pays with money from elsewhere may order more than he has.
    const concentration = Math.min(100, share.round(1).toNumber());
    return { category, categoryResult, thresholdAdjustmentAmount: limit, concentration };
  });
}
