/** Makes the records of the pages from what the bank says. Names and numbers of his accounts are the profile's. */
import type { EntryOf, Reply } from '#bank/calls';
import { readDecimal } from '#base/money';
import { type Having, listedIfTold, listedOrNone, numberIn } from '#base/told';
import { lookUp } from '#base/words';
import { listed } from '#core/calls/reply';
import { type CustomerProfile, knownBy } from '#core/stores/customer-profile';
import type { TransferAccounts, TransferDestination } from './destinations';

type Told = Reply<'payments/getPayeeList'>;

/**
 * The kinds that can be paid. destinationIn drops a payee whose kind has no entry, so a new kind
 * stays out of the list until it is added.
 */
const flows = {
  INTERNAL_OWN_ACC: 'PT0',
  INTERNAL_DOMESTIC: 'PT1',
  EXTERNAL_DOMESTIC: 'PT2',
  CROSS_BORDER_WIRE_TRANSFERS: 'PT5',
} as const;

/**
 * The payees are read with listedIfTold so that areUntold can tell a missing list from an empty
 * one. The currencies told are spread over empty lists: { PT2: ['EUR'] } gives PT1 an empty list
 * and PT2 its EUR. A bank without a name goes by its code.
 */
export const accountsIn = (told: Told, profile: CustomerProfile | undefined): TransferAccounts => ({
  sourceAccounts: listed('sourceAccountId', told.sourceAccounts).map((account) => sourceIn(account, profile)),
  destinations: listedIfTold((payee) => destinationIn(payee, profile), told.payeeList),
  banks: listedOrNone('code', told.banks).map(({ code, name }) => ({ code, name: name ?? code })),
  adhocCurrencies: { PT1: [], PT2: [], ...told.adhocCurrencies },
  priorities: listedOrNone('paymentPriority', told.priorities).map(({ paymentPriority, fee }) => ({
    paymentPriority,
    fee: readDecimal(fee),
  })),
  routes: listedOrNone('route', told.routes).map(({ route, fee }) => ({ route, fee: readDecimal(fee) })),
  feeCurrency: told.feeCurrency ?? '',
});

function sourceIn(
  told: Having<'sourceAccountId', EntryOf<Told['sourceAccounts']>>,
  profile: CustomerProfile | undefined,
): TransferAccounts['sourceAccounts'][number] {
  const { accountName, accountNumber, currency } = knownBy(profile, told.sourceAccountId);
  // For these groups the figure is the credit still available. An account without a group counts
  // as an ordinary one and shows its balance.
  const isCreditLine = ['OV', 'ORLAVINE'].includes(told.subAccountGroup ?? '');
  return {
    accountId: told.sourceAccountId,
    accountName,
    displayAccountNumber: accountNumber,
    currency,
    availableBalance: readDecimal(isCreditLine ? told.availableCredit : told.availableBalance),
  };
}

/** Nothing for a kind of payee that the app can't pay. */
function destinationIn(
  { payeeId, paymentType, ...told }: EntryOf<Told['payeeList']>,
  profile: CustomerProfile | undefined,
): NonNullable<TransferAccounts['destinations']> {
  const flow = lookUp(flows, paymentType, undefined);
  if (!payeeId || !flow) return [];
  // Looked up for own accounts only. A stranger's number may equal the id of an own account, and
  // he would then get that account's name and number.
  const own = knownBy(profile, flow === 'PT0' ? payeeId : undefined);
  // The nickname stands in for a missing name. For an own account both yield to what the profile
  // knows.
  const { payeeNickName, payeeName = payeeNickName ?? '', displayAccountNumber = '' } = told;
  return [
    {
      flow,
      id: payeeId,
      payeeNickName,
      payeeName: own.accountName || payeeName,
      displayAccountNumber: own.accountNumber || displayAccountNumber,
      bankName: told.bankName,
      currencies: own.currency ? [own.currency] : [],
      additionalField: {
        least: numberIn(told.ADDITIONALFIELDMINLENGTH),
        most: numberIn(told.ADDITIONALFIELDMAXLENGTH),
        errorLabel: told.ADDITIONALFIELDERRORLABEL,
      },
    },
  ];
}

/** Whoever has an account abroad can also be paid in the currency of this country. */
export function payeeDetailsIn(
  { PayeeDetailsResponse: told = {} }: Reply<'payeeDetails/payeeIdDetails'>,
  localCurrency: string,
): Pick<TransferDestination, 'currencies' | 'payeeNotes'> {
  const { crossBorderWireTransfersPayee: abroad } = told;
  // The first record present decides, abroad before another bank before this one. Without any
  // there is no currency.
  const { currencyCode } = abroad ?? told.externalDomesticPayee ?? told.internalDomesticPayee ?? {};
  // The empty list lets choosePayee keep the currency that the payee has.
  if (!currencyCode) return { currencies: [], payeeNotes: abroad?.payeeNotes };
  // The payee's own currency stands first, and choosePayee takes the first as chosen. The Set
  // drops a repeat: EUR with a local USD gives both, USD with a local USD gives one.
  const currencies = abroad ? [...new Set([currencyCode, localCurrency])] : [currencyCode];
  return { currencies, payeeNotes: abroad?.payeeNotes };
}
