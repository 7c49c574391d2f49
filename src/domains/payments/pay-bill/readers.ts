/** Makes the records of paying bills from what the bank says. */
import type { EntryOf, Reply } from '#bank/calls';
import { readDecimal, readPositive } from '#base/money';
import { masked } from '#base/text';
import { type Having, listedIfTold, listedOrNone } from '#base/told';
import { listed } from '#core/calls/reply';
import type { BillDetails, Receipt } from './records';
import type { Biller, BillType, RegisteredPayee } from './payees';
import type { CompanionCard, SourceAccount, SourceList } from './sources';

export const payeeIn = (
  given: Having<'payeeId', EntryOf<Reply<'payments/getBillPaymentPayees'>['payeeList']>>,
): RegisteredPayee => ({
  payeeName: '',
  payeeNickname: '',
  merchantNumber: '',
  ...given,
  payeeStatus: String(given.payeeStatus ?? ''),
});

export const billerIn = (
  given: Having<'merchantID', EntryOf<Reply<'payments/getMerchantDetails'>['merchantInformationList']>>,
): Biller => ({ merchantName: '', ...given });

export const billTypeIn = ({
  billTypeCode,
  billDescription = billTypeCode,
}: Having<
  'billTypeCode',
  EntryOf<Reply<'payments/getMerchantBillInfo'>['merchantBillInfoList']>
>): BillType => ({
  billTypeCode,
  billDescription,
});

/** A bill without an amount is none that can be shown, or paid. */
export const billDetailsIn = ({
  customerMerchantReferenceDetails = [],
  billDetails = [],
}: Reply<'payments/mpayBillDetails'>): BillDetails => ({
  customerMerchantReferenceDetails: customerMerchantReferenceDetails.map((reference) => ({
    customerMerchantReferenceCode: '',
    customerMerchantReferenceNumber: '',
    ...reference,
  })),
  billDetails: billDetails.flatMap(({ billAmount, billDueDate }) => {
    const amount = readPositive(billAmount);
    return amount ? { billAmount: amount, billDueDate } : [];
  }),
});

type Given = Reply<'payments/getBillPaymentSourceAccounts'>;

export const sourceIn = (
  given: Having<'sourceAccountId', EntryOf<Given['sourceAccounts']>>,
  mask: string,
): SourceAccount => ({
  sourceAccountCurrencyCode: '',
  ...given,
  displaySourceAccountNumber: masked(given.displaySourceAccountNumber, mask),
  accountGroup: String(given.accountGroup ?? ''),
  availableBalance: readDecimal(given.availableBalance),
});

export const sourceListIn = (
  { payeeSourceAccountCombinations, sourceAccounts }: Given,
  mask: string,
): SourceList => ({
  payeeSourceAccountCombinations: listed('payeeId', payeeSourceAccountCombinations).map(
    ({ payeeId, sourceAccountIds }) => ({
      payeeId,
      sourceAccountIds: listedIfTold('sourceAccountId', sourceAccountIds),
    }),
  ),
  sourceAccounts: listed('sourceAccountId', sourceAccounts).map((one) => sourceIn(one, mask)),
});

export const companionsIn = ({ cardDetails }: Reply<'cards/cardListing'>): readonly CompanionCard[] =>
  listedOrNone('cardId', cardDetails)
    .filter(({ subCardType, cardHolderType }) => subCardType === 'CREDIT' && cardHolderType === 'COMPANION')
    .map(({ cardId, productName = '' }) => ({ cardId, productName }));

export const receiptIn = ({ sourceAccount, ...given }: Reply<'payments/billPayment'>): Receipt => ({
  ...given,
  sourceAccount: sourceAccount && {
    sourceCurrencyCode: sourceAccount.sourceCurrencyCode,
    sourceAccountAvailableBalance: readDecimal(sourceAccount.sourceAccountAvailableBalance),
  },
});
