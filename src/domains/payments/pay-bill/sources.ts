/** From where a bill can be paid. */
import Big from 'big.js';
import type { Decimal } from '#base/money';
import { accountsIn, type CustomerProfile } from '#core/stores/customer-profile';
import { withId } from '../shared/with-id';

export interface SourceAccount {
  readonly sourceAccountId: string;
  readonly displaySourceAccountNumber: string;
  readonly sourceAccountCurrencyCode: string;
  readonly accountGroup: string;
  /** Of a card, what is left of its limit. */
  readonly availableBalance?: Decimal;
  /** What the customer calls it. */
  readonly productName?: string;
}

/** Which accounts can pay which payee. */
export interface SourceList {
  readonly payeeSourceAccountCombinations: readonly {
    readonly payeeId: string;
    /** Unless the bank says which, each of them can. */
    readonly sourceAccountIds?: readonly { readonly sourceAccountId: string }[];
  }[];
  readonly sourceAccounts: readonly SourceAccount[];
}

export const isCard = ({ accountGroup }: SourceAccount): boolean =>
  ['4', 'CREDIT_CARDS', 'CREDIT_CARD'].includes(accountGroup);

/** Each once. */
export function sourcesFor(
  { payeeSourceAccountCombinations, sourceAccounts }: SourceList,
  payeeId: string,
): readonly SourceAccount[] {
  const payee = withId(payeeSourceAccountCombinations, (one) => one.payeeId, payeeId);
  if (!payee) return [];
  const { sourceAccountIds: ids = sourceAccounts } = payee;
  const found = ids.map((one) =>
    withId(sourceAccounts, (account) => account.sourceAccountId, one.sourceAccountId),
  );
  return [...new Set(found)].filter((account) => account !== undefined);
}

/** A card that somebody else has let the customer use. */
export interface CompanionCard {
  readonly cardId: string;
  readonly productName: string;
}

/** Some kinds of card, named by organisation and logo, come with companion cards. His profile doesn't have those. */
export const mayHaveCompanions = (kinds: readonly string[], profile?: CustomerProfile): boolean =>
  accountsIn(profile).some(({ orgCode = '', cardlogo = '' }) => kinds.includes(orgCode + cardlogo));

/** By the names that the customer knows, and in the order in which he sees them elsewhere. */
export function sortCardsByCustProfile(
  sources: readonly SourceAccount[],
  profile?: CustomerProfile,
  companions: readonly CompanionCard[] = [],
): readonly SourceAccount[] {
  const own = accountsIn(profile);
  const placed = sources.map((source) => {
    const account = withId(own, (one) => one.cloakedAccountNo, source.sourceAccountId);
    const place = account ? own.indexOf(account) : own.length;
    const companion = companions.find(({ cardId }) => cardId === source.sourceAccountId);
    const productName = account ? (account.accountName ?? '') : companion?.productName;
    return { place, source: { ...source, productName } };
  });
  return placed.sort((one, other) => one.place - other.place).map(({ source }) => source);
}

/** An account that doesn't say what is left is the bank's to check. */
export const exceeds = (amount: Decimal, { availableBalance }: SourceAccount): boolean =>
  availableBalance !== undefined && new Big(amount).gt(availableBalance);
