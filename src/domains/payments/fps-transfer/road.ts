import type { CanActivateFn } from '@angular/router';
import { type Day, today } from '#base/days';
import { type Decimal, isPositive } from '#base/money';
import { proposed } from '#base/told';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import type { Amounts, Quote, Side } from '../shared/payment';
import type { ReceivingBank } from './receiving-bank';
import { proxyIn } from './proxies';
import {
  halfOf,
  type Payee,
  type Purpose,
  type Receipt,
  type Recurrence,
  type SourceAccount,
  type TransferDetails,
  type Wish,
} from './transfers';

/** What the customer does at each address. */
export const steps = {
  choosePayee: 'fps-transfer-krq/landing',
  chooseAmount: 'fps-transfer-krq/payment-amount',
  chooseSource: 'fps-transfer-krq/payment-srcacc',
  review: 'fps-transfer-krq/payment-review',
  repeat: 'fps-transfer-krq/payment-recurring',
  result: 'fps-transfer-krq/payment-confirmation',
} as const;

/** What is chosen anew for each payee. */
interface Choices {
  source?: SourceAccount;
  destCurrency: string;
  /** Nothing: the payee's usual one. */
  bank?: ReceivingBank;
  /** What is typed, and in whose currency. */
  amount?: Decimal;
  side: Side;
  /** The red packet is two envelopes. */
  isInPairs: boolean;
  transferDate: Day;
  recurrence?: Recurrence;
  purpose?: Purpose;
  message: string;
  billReference: string;
}

/** What was confirmed, whatever has been changed in the form since, and what has become of it. */
export interface Sent extends Readonly<Choices> {
  readonly payee: Payee;
  readonly source: SourceAccount;
  readonly amounts: Amounts;
  /** "done", or the code by which the bank has said what keeps it. */
  readonly end: string;
  readonly transactionId?: string;
}

interface Transfer extends Choices {
  /** It is sent as a gift, in a red envelope. */
  isAngbao: boolean;
  details?: TransferDetails;
  payee?: Payee;
  /** He is not among those whom the customer has saved. */
  isAdhoc: boolean;
  readonly payment: Submission<Receipt>;
  sent?: Sent;
}

const choices = (): Choices => ({
  source: undefined,
  destCurrency: '',
  bank: undefined,
  amount: undefined,
  side: 'SOURCE_ACCOUNT_CURRENCY',
  isInPairs: false,
  transferDate: today(),
  recurrence: undefined,
  purpose: undefined,
  message: '',
  billReference: '',
});

/** One transfer, from the choice of the payee to its result. */
export const fpsTransferRoad = new Road(
  (scope): Transfer => ({ ...choices(), isAngbao: false, isAdhoc: false, payment: new Submission(scope) }),
  steps.choosePayee,
);

/** Who comes back from a transfer that was made begins another. */
export const beginAnew: CanActivateFn = () => {
  const { payment, sent } = fpsTransferRoad.state;
  if (payment.isSpent || sent) fpsTransferRoad.end();
  return true;
};

/** Nothing that was meant for somebody else is left. */
export function payTo(payee: Payee, isAdhoc: boolean, details: TransferDetails): void {
  const { sourceAccounts, currencies } = details;
  const [destCurrency = ''] = currencies;
  const source = proposed(sourceAccounts, ({ currencyCode }) => currencyCode === destCurrency);
  Object.assign(fpsTransferRoad.state, choices(), { payee, isAdhoc, details, source, destCurrency });
}

type State = Readonly<Transfer>;

export const isCrossCurrency = ({ source, destCurrency }: Pick<State, 'source' | 'destCurrency'>): boolean =>
  source !== undefined && source.currencyCode !== destCurrency;

/** For a rate: nothing where no amount is typed, or where no money is exchanged. */
export function wishOf(state: State): Wish | undefined {
  const { source, payee, bank, destCurrency, amount, side } = state;
  if (!source || !payee || !isPositive(amount) || !isCrossCurrency(state)) return undefined;
  return {
    sourceAccountId: source.accountId,
    payee: proxyIn(payee),
    bankCode: bank?.apiDesc,
    destinationCurrency: destCurrency,
    amount,
    transferCurrencyIndicator: side,
  };
}

/** Nothing until the amount can be one, and the rate for it is there. */
export function amountsOf(state: State, quote: Quote | undefined): Amounts | undefined {
  const { amount } = state;
  if (!isPositive(amount)) return undefined;
  return isCrossCurrency(state) ? quote : { sourceAmount: amount, destinationAmount: amount };
}

/** What is in each envelope of a pair. Nothing where the amount makes none: the rate may leave a cent over. */
export const inEach = (state: State): Decimal | undefined =>
  state.isAngbao && isPositive(state.amount) && !isCrossCurrency(state) ? halfOf(state.amount) : undefined;
