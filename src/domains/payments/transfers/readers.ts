/** Makes the records of the pages from what the bank says. Names and numbers of his accounts are the profile's. */
import type { EntryOf, Reply } from '#bank/calls';
import { readDecimal } from '#base/money';
import { lookUp } from '#base/words';
import { type Having, having, numberIn } from '#core/calls/reply';
import { type CustomerProfile, knownBy } from '#core/stores/customer-profile';
import type { TransferAccounts } from './destinations';

type Told = Reply<'payments/getPayeeList'>;

const flows = {
  INTERNAL_OWN_ACC: 'PT0',
  INTERNAL_DOMESTIC: 'PT1',
  EXTERNAL_DOMESTIC: 'PT2',
  CROSS_BORDER_WIRE_TRANSFERS: 'PT5',
} as const;

export const accountsIn = (told: Told, profile: CustomerProfile | undefined): TransferAccounts => ({
  sourceAccounts: having('sourceAccountId', told.sourceAccounts).map((account) => sourceIn(account, profile)),
  destinations: having('payeeId', told.payeeList).flatMap((payee) => destinationIn(payee, profile)),
  banks: having('code', told.banks).map(({ code, name }) => ({ code, name: name ?? code })),
  adhocCurrencies: { PT1: [], PT2: [], ...told.adhocCurrencies },
  priorities: having('paymentPriority', told.priorities).map(({ paymentPriority, fee }) => ({
    paymentPriority,
    fee: readDecimal(fee),
  })),
  routes: having('route', told.routes).map(({ route, fee }) => ({ route, fee: readDecimal(fee) })),
  feeCurrency: told.feeCurrency ?? '',
});

function sourceIn(
  told: Having<'sourceAccountId', EntryOf<Told['sourceAccounts']>>,
  profile: CustomerProfile | undefined,
): TransferAccounts['sourceAccounts'][number] {
  const { accountName, accountNumber, currency } = knownBy(profile, told.sourceAccountId);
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
  { payeeId, paymentType, ...told }: Having<'payeeId', EntryOf<Told['payeeList']>>,
  profile: CustomerProfile | undefined,
): TransferAccounts['destinations'] {
  const flow = lookUp(flows, paymentType, undefined);
  if (!flow) return [];
  const own = knownBy(profile, flow === 'PT0' ? payeeId : undefined);
  const { payeeNickName, payeeName = payeeNickName ?? '', displayAccountNumber = '', currencies = [] } = told;
  return [
    {
      flow,
      id: payeeId,
      payeeNickName,
      payeeName: own.accountName || payeeName,
      displayAccountNumber: own.accountNumber || displayAccountNumber,
      bankName: told.bankName,
      currencies: currencies.length > 0 || !own.currency ? currencies : [own.currency],
      payeeNotes: told.payeeNotes,
      additionalField: {
        least: numberIn(told.ADDITIONALFIELDMINLENGTH),
        most: numberIn(told.ADDITIONALFIELDMAXLENGTH),
        errorLabel: told.ADDITIONALFIELDERRORLABEL,
      },
    },
  ];
}
