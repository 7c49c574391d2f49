/** Makes the records of the pages from what the bank says. Names and numbers of loans and accounts are the profile's. */
import type { Reply } from '#bank/calls';
import { type Decimal, readDecimal } from '#base/money';
import { listedIfTold } from '#base/told';
import { listed } from '#core/calls/reply';
import { type CustomerProfile, knownBy } from '#core/stores/customer-profile';
import type { Source } from '../shared/payment';

export interface LoanAccounts {
  /** Those that can be paid at all. */
  readonly loans: readonly (Pick<
    Source,
    'accountId' | 'accountName' | 'displayAccountNumber' | 'currency'
  > & {
    readonly owed?: Decimal;
    /** The accounts that may pay it. */
    readonly sources: readonly Source[];
  })[];
}

export function loansIn(
  { destinationSourceAcctCombinations, sourceAccounts }: Reply<'payments/getLoanAccounts'>,
  profile: CustomerProfile | undefined,
): LoanAccounts {
  const partyOf = (accountId: string, told?: string) => {
    const { accountName, accountNumber: displayAccountNumber, currency } = knownBy(profile, accountId);
    return { accountId, accountName, displayAccountNumber, currency: told ?? currency };
  };
  const loans = listed('destinationAccountId', destinationSourceAcctCombinations);
  // Whoever has none needs no account for it, either.
  if (loans.length === 0) return { loans: [] };
  const sources = listed('sourceAccountId', sourceAccounts).map((one): Source => ({
    ...partyOf(one.sourceAccountId, one.sourceAccountCurrencyCode),
    availableBalance: readDecimal(one.availableBalance),
  }));
  return {
    loans: loans.map((loan) => {
      const payers = listedIfTold('sourceAccountId', loan.sourceAccountIds);
      return {
        ...partyOf(loan.destinationAccountId, loan.destinationAccountCurrencyCode),
        owed: readDecimal(loan.outstandingBalance),
        // Unless the bank says which, each of them can pay it.
        sources: sources.filter(
          ({ accountId }) => payers?.some(({ sourceAccountId }) => sourceAccountId === accountId) ?? true,
        ),
      };
    }),
  };
}
