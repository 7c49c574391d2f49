import { type Decimal, isPositive } from '#base/money';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import type { LiveQuote, Quoted } from '#business/live-quote';
import {
  type Amounts,
  type AmountSide,
  exceeds,
  type Purpose,
  type Quote,
  type Receipt,
  type ScannedCode,
  type SourceAccount,
  type Wish,
} from './code';

/** What the customer does at each address. */
export const steps = {
  enable: 'qrpay/snp-enable-600',
  terms: 'qrpay/snp-enable-610',
  enabled: 'qrpay/snp-enable-700',
  scan: 'qrpay/snp-scanqr-100',
  amount: 'qrpay/snp-scanqr-300',
  review: 'qrpay/snp-scanqr-600',
  result: 'qrpay/snp-scanqr-700',
} as const;

/** What a scanned code begins with. */
interface Scanned {
  /** Of the code, as it was read. */
  readonly content: string;
  readonly qrSnPResponse: ScannedCode;
  readonly rate: LiveQuote<Wish, Quote>;
}

interface Payment {
  scanned?: Scanned;
  /** Those that can pay. */
  accounts: readonly SourceAccount[];
  selectedAccount?: SourceAccount;
  amountChangeField: AmountSide;
  /** On that side. */
  amount?: Decimal;
  selectedPOT?: Purpose;
  remarks: string;
  readonly payment: Submission<Receipt>;
  /** What was confirmed last. */
  sent?: { readonly account: SourceAccount; readonly amounts: Amounts; readonly remarks: string };
}

/** From one code to the result of its payment. */
export const qrRoad = new Road(
  (scope): Payment => ({
    accounts: [],
    amountChangeField: 'DESTINATION',
    remarks: '',
    payment: new Submission(scope),
  }),
  steps.scan,
);

/** The guard of the steps between the scan and the payment. */
export const whilePaying = qrRoad.step(({ scanned, payment }) => scanned && !payment.isSpent);

export const isExchanged = ({ scanned, selectedAccount }: Payment): boolean =>
  selectedAccount?.sourceAccountCurrencyCode !== scanned?.qrSnPResponse.PayeeCurrencyCode;

/** What leaves the account and what arrives. Nothing where that takes a rate which isn't there. */
function amountsOf(payment: Payment, quote?: Quote): Amounts | undefined {
  const { amount } = payment;
  if (!isPositive(amount)) return undefined;
  if (!isExchanged(payment)) return { sourceAmount: amount, destinationAmount: amount };
  return (
    quote && {
      sourceAmount: quote.debitDetails.transactionDebitAmount,
      destinationAmount: quote.creditDetails.transactionCreditAmount,
      quote,
    }
  );
}

/** What leaves the account and what arrives, at the rate that holds at this moment. */
export const heldAmounts = (payment: Payment): Amounts | undefined =>
  amountsOf(payment, payment.scanned?.rate.held);

export function isTooMuch(payment: Payment): boolean {
  const { selectedAccount } = payment;
  const amounts = heldAmounts(payment);
  return Boolean(selectedAccount && amounts && exceeds(amounts, selectedAccount));
}

/** The figures stay in sight while their rate is renewed. */
export const shownAmounts = (payment: Payment, quoted: Quoted<Quote> | null): Amounts | undefined =>
  amountsOf(
    payment,
    quoted?.kind === 'held' ? quoted.quote : quoted?.kind === 'waiting' ? quoted.last : undefined,
  );

/** The rate before was for another amount. */
export function setAmount(amountChangeField: AmountSide, amount?: Decimal): void {
  const { state } = qrRoad;
  Object.assign(state, { amountChangeField, amount });
  const { scanned, selectedAccount } = state;
  scanned?.rate.ask(
    isExchanged(state) && selectedAccount && isPositive(amount)
      ? { sourceAccountId: selectedAccount.sourceAccountId, amount, amountChangeField }
      : undefined,
  );
}

/** What the payee is to get, whether or not there is a rate. */
export const wantedBy = ({ amountChangeField, amount }: Payment, amounts?: Amounts): Decimal | undefined =>
  amountChangeField === 'DESTINATION' ? amount : amounts?.destinationAmount;

/** From another account, the payee gets the same. */
export function chooseAccount(account: SourceAccount, destinationAmount?: Decimal): void {
  qrRoad.state.selectedAccount = account;
  setAmount('DESTINATION', destinationAmount);
}
