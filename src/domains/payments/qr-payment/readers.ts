/** Makes the records of payments by QR code from what the bank says. */
import type { Reply } from '#bank/calls';
import { type Decimal, readDecimal, readPositive } from '#base/money';
import { listedOrNone, numberIn } from '#base/told';
import { usualSeconds } from '#business/live-quote';
import { listed, needed } from '#core/calls/reply';
import { payingAccountIn } from '../shared/paying-accounts';
import type { Quote, ScannedCode, Wish } from './code';

/** Only the first consent counts. */
export const isAccepted = ({
  customerConsentDetails: [first] = [],
}: Reply<'qrPay/getCustomerConsent'>): boolean => first?.consentStatusCode === 'ACCEPTED';

/**
 * Turns the bank's answer about a code into the record that the steps share. A transactionAmount
 * that reads as positive fixes the payment: it becomes the first amount, and the amount screen
 * locks its fields. A purpose without a pot_value shows its pot_key instead. The accountGroup is
 * taken off before payingAccountIn and put back afterwards, as an empty text where the bank gives
 * none.
 */
export const codeIn = ({
  PayeeCurrencyCode,
  proxyNickName = '',
  transactionAmount,
  purposeOfTransfer,
  accountDetails,
}: Reply<'qrPay/resolveCode'>): ScannedCode => ({
  PayeeCurrencyCode: needed(PayeeCurrencyCode),
  proxyNickName,
  transactionAmount: readPositive(transactionAmount),
  purposeOfTransfer: listedOrNone('pot_key', purposeOfTransfer).map(({ pot_key, pot_value = pot_key }) => ({
    pot_key,
    pot_value,
  })),
  accountDetails: listed(
    ({ accountGroup = '', ...told }) =>
      payingAccountIn(told).map((account) => ({ ...account, accountGroup })),
    listed('sourceAccountId', accountDetails),
  ),
});

/**
 * Searching this list narrows the bank's word to one of the two directions. Another word leaves
 * the indicator undefined rather than passing through.
 */
const directions = ['SOURCE_TO_DESTINATION', 'DESTINATION_TO_SOURCE'] as const;

/** The bank reckons the side that the customer hasn't typed, and may leave out the other. */
export const quoteIn = (told: Reply<'qrPay/exchangeRate'>, wish: Wish): Quote => ({
  quoteId: told.quoteId,
  validFor: numberIn(told.validFor) ?? usualSeconds,
  exchangeRate: needed(readDecimal(told.exchangeRate)),
  forexConversionIndicator: directions.find((one) => one === told.forexConversionIndicator),
  debitDetails: {
    transactionDebitAmount: needed(
      readDecimal(told.debitDetails?.transactionDebitAmount) ?? typedAs('SOURCE', wish),
    ),
  },
  creditDetails: {
    transactionCreditAmount: needed(
      readDecimal(told.creditDetails?.transactionCreditAmount) ?? typedAs('DESTINATION', wish),
    ),
  },
});

/**
 * Fills the side that the bank left out, but only with what was typed there. For 100 typed as
 * DESTINATION, a missing credit amount becomes 100, while a missing debit amount stays undefined.
 */
const typedAs = (
  side: Wish['amountChangeField'],
  { amount, amountChangeField }: Wish,
): Decimal | undefined => (amountChangeField === side ? amount : undefined);
