/** What both sides of own-account transfers know of banks, accounts and amounts. */
import Big from 'big.js';
import type { Decimal } from '#base/money';
import { isKeptIn } from '#business/accounts-in-use';
import { accountsIn, categories, type CustomerProfile } from '#core/stores/customer-profile';

export interface Bank {
  readonly bankName: string;
  readonly bankCode: string;
}

export interface OwnAccount {
  readonly accountId: string;
  readonly accountName: string;
  readonly displayAccountNumber: string;
}

/** The chosen one comes first; the others stay in the order of the list. */
export function bankOptions<One extends Bank>(banks: readonly One[] = [], chosen?: Bank) {
  const isChosen = ({ bankCode }: Bank) => bankCode === chosen?.bankCode;
  return [...banks.filter(isChosen), ...banks.filter((bank) => !isChosen(bank))].map((bank) => ({
    title: bank.bankName,
    note: bank.bankCode,
    isChosen: isChosen(bank),
    payload: bank,
  }));
}

export const accountOptions = (accounts: readonly OwnAccount[] = [], chosen?: OwnAccount) =>
  accounts.map((account) => ({
    title: account.accountName,
    note: account.displayAccountNumber,
    isChosen: account.accountId === chosen?.accountId,
    payload: account,
  }));

/** What money from another bank can go into: a card, too. */
export const paidInto = [categories.deposits, categories.investments, categories.cards] as const;

/** In any of these categories. */
export const hasAccountIn = (
  currency: string,
  profile: CustomerProfile | undefined,
  ...kinds: readonly string[]
): boolean => kinds.flatMap((category) => accountsIn(profile, category)).some(isKeptIn(currency));

/** A bound that the bank hasn't told is none. */
export interface AmountRules {
  readonly minAmount?: Decimal;
  readonly maxAmount?: Decimal;
}

/** Which bound speaks against what was typed, if any. Nothing typed, and zero, are no mistake yet. */
export function boundPassed(
  typed: string | undefined,
  amount: Decimal | undefined,
  { minAmount, maxAmount }: AmountRules,
): 'minAmount' | 'maxAmount' | undefined {
  if (!typed) return undefined;
  if (!amount) return minAmount && 'minAmount';
  const figure = new Big(amount);
  if (maxAmount && figure.gt(maxAmount)) return 'maxAmount';
  return minAmount && !figure.eq(0) && figure.lt(minAmount) ? 'minAmount' : undefined;
}
