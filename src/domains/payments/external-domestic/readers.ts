/** Makes the records of the pages from what the bank says. Names and numbers of accounts are the profile's. */
import type { EntryOf, Reply } from '#bank/calls';
import { readDecimal } from '#base/money';
import { type Having, listedIfTold, listedOrNone } from '#base/told';
import { listed } from '#core/calls/reply';
import { type CustomerProfile, knownBy } from '#core/stores/customer-profile';
import type { ExternalAccounts, SavedPayee } from './payees';

type Told = Reply<'payments/externalDomesticAccounts'>;

/**
 * Payees stay undefined when the bank tells none, so a caller can tell "not told" from an empty
 * list. A purpose without a title shows its value instead: value 'RENT' alone gives title 'RENT'.
 */
export const accountsIn = (
  { sourceAccounts, payees, transferPurposes }: Told,
  profile: CustomerProfile | undefined,
): ExternalAccounts => ({
  sourceAccounts: listed('accountId', sourceAccounts).map((told) => {
    // The profile is looked up by account id for name, number and currency; the balance and the
    // limit come from the bank's reply.
    const { accountName, accountNumber, currency } = knownBy(profile, told.accountId);
    return {
      accountId: told.accountId,
      accountName,
      displayAccountNumber: accountNumber,
      currency,
      availableBalance: readDecimal(told.availableBalance),
      creditLimitAmount: readDecimal(told.creditLimitAmount),
    };
  }),
  payees: listedIfTold('payeeId', payees)?.map(payeeIn),
  transferPurposes: listedOrNone('value', transferPurposes).map(({ value, title }) => ({
    value,
    title: title ?? value,
  })),
});

/**
 * Defaults are filled from left to right, so the name must stand before the nickname: 'Ann'
 * without a nickname gives 'Ann' twice, and neither gives two empty strings.
 */
const payeeIn = ({
  payeeId,
  payeeName = '',
  payeeNickName = payeeName,
  bankDetails,
  displayPayeeAccountNumber = '',
  billRefNumber,
}: Having<'payeeId', EntryOf<Told['payees']>>): SavedPayee => ({
  payeeId,
  payeeName,
  payeeNickName,
  bankDetails: { bankName: bankDetails?.bankName ?? '' },
  displayPayeeAccountNumber,
  billRefNumber,
});
