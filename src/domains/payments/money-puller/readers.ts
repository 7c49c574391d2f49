/** Makes the records of the pages from what the bank says. */
import type { EntryOf, Reply } from '#bank/calls';
import { readDecimal } from '#base/money';
import type { Having } from '#base/told';
import { listed } from '#core/calls/reply';
import type { Payer, PaymentRequest, SourceAccount } from './records';

interface SourceAccountPage {
  readonly accounts: readonly SourceAccount[];
  readonly nextStartIndex?: string;
}

/**
 * The name falls back from the product to the account group and then to an empty text. Only null
 * and undefined fall through, so an empty productName is kept. The balance may stay undefined,
 * which is not the same as zero.
 */
export const accountsIn = ({
  sourceAccounts,
  nextStartIndex,
}: Reply<'moneyPuller/getEligibleSourceAccounts'>): SourceAccountPage => ({
  accounts: listed('sourceAccountId', sourceAccounts).map((told) => ({
    id: told.sourceAccountId,
    name: told.productName ?? told.accountGroup ?? '',
    acctNumber: told.displaySourceAccountNumber ?? '',
    balance: readDecimal(told.availableBalance),
    currencyCode: told.sourceAccountCurrencyCode ?? '',
  })),
  nextStartIndex,
});

/**
 * The defaults stand in for undefined only; the registration has none, because the direct debit is
 * ordered by it.
 */
export const payerIn = ({
  registrationReferenceId,
  bankName = '',
  displayAccountNumber = '',
}: Having<'registrationReferenceId', EntryOf<Reply<'moneyPuller/getPayerList'>['payers']>>): Payer => ({
  registrationReferenceId,
  bankName,
  displayAccountNumber,
});

/** Nothing for a request that doesn't say how much it is about. */
export function requestIn({
  transferAmount: amount,
  ...told
}: Having<
  'uniqueReferenceNumber',
  EntryOf<Reply<'moneyPuller/getListData'>['requests']>
>): readonly PaymentRequest[] {
  const transferAmount = readDecimal(amount);
  // None or one in a list, so that a request can be left out without a null.
  if (!transferAmount) return [];
  // The order counts: what the bank told replaces the blanks, and the amount that was read comes
  // last.
  return [
    {
      beneficiaryName: '',
      beneficiaryBankName: '',
      externalBeneficiaryAccountNumber: '',
      recipientReference: '',
      ...told,
      transferAmount,
    },
  ];
}
