/** What a customer pays from his accounts, and to where: a loan, a card, a company, another account. */
import Big from 'big.js';
import type { Received } from '#bank/fields';
import type { promisedRate } from '#bank/records/payment-rate';
import { type Day, today } from '#base/days';
import { type Decimal, readDecimal } from '#base/money';
import { numberIn } from '#base/told';
import { needed } from '#core/calls/reply';
import type { Line } from '#lumora/providers/views';
import { type Timed, usualSeconds } from '#business/live-quote';

interface Party {
  readonly accountId: string;
  readonly accountName: string;
  /** Masked. */
  readonly displayAccountNumber: string;
  readonly currency: string;
}

/** An account that pays. */
export interface Source extends Party {
  readonly availableBalance?: Decimal;
  /** It is with another bank. */
  readonly isDrawee?: boolean;
}

export interface Destination extends Party {
  readonly sources: readonly Source[];
  /** What else he should know of it before he pays. */
  readonly facts: readonly Line[];
  /** Nothing where the bank doesn't know it. */
  readonly owed?: Decimal;
  /** Nobody can pay more than he owes. */
  readonly isCapped?: boolean;
  /** What a single payment can be. */
  readonly least?: Decimal;
  readonly most?: Decimal;
}

/** Whose currency an amount is in: the account's that pays, or the destination's. */
export type Side = 'SOURCE_ACCOUNT_CURRENCY' | 'DESTINATION_ACCOUNT_CURRENCY';

export interface Wish {
  readonly sourceAccountId: string;
  readonly destinationAccountId: string;
  readonly amount: Decimal;
  readonly transferCurrencyIndicator: Side;
}

export interface Quote extends Timed {
  readonly quoteId?: string;
  /** What one unit of the account's currency buys of the destination's. */
  readonly rate: Decimal;
  readonly sourceAmount: Decimal;
  readonly destinationAmount: Decimal;
}

/** Reads the rate that the bank has promised. */
export const quoteIn = (given: Received<typeof promisedRate>): Quote => ({
  quoteId: given.quoteId,
  validFor: numberIn(given.validFor) ?? usualSeconds,
  rate: needed(readDecimal(given.rate)),
  sourceAmount: needed(readDecimal(given.sourceAmount)),
  destinationAmount: needed(readDecimal(given.destinationAmount)),
});

/** Reads what the bank has reviewed: the payment is made by its id. */
export const reviewIn = ({ controlFlowId }: { readonly controlFlowId?: string }) => ({
  controlFlowId: needed(controlFlowId),
});

/** What leaves the account, and what arrives: with a rate where money is exchanged. */
export type Amounts = Pick<Quote, 'sourceAmount' | 'destinationAmount'> & Partial<Quote>;

/** How a payment repeats: without a number until the customer stops it. */
export interface Recurrence {
  readonly frequency: 'weekly' | 'monthly';
  readonly noOfPayments?: number;
}

/** As the review has shown it. */
export interface PaymentOrder<To extends Destination = Destination> {
  readonly destination: To;
  readonly source: Source;
  readonly amounts: Amounts;
  /** Of a payment that is made later. */
  readonly date?: Day;
  readonly recurrence?: Recurrence;
}

export interface Receipt {
  readonly transactionReferenceId?: string;
}

/** Midnight may have passed since it was chosen. */
export const isLater = (date?: Day): date is Day => date !== undefined && date > today();

/** No account shows what is still to come. */
export const whereToLookFor = (date?: Day) => (isLater(date) ? 'planned' : 'accounts');

export type Fault = 'least' | 'owed' | 'funds' | 'most';

/** What speaks against a payment, if anything does. Later ones need no money yet. */
export function faultOf(
  { sourceAmount, destinationAmount }: Amounts,
  { availableBalance }: Pick<Source, 'availableBalance'>,
  { owed, isCapped, least, most }: Pick<Destination, 'owed' | 'isCapped' | 'least' | 'most'>,
  date?: Day,
): Fault | undefined {
  if (least && new Big(destinationAmount).lt(least)) return 'least';
  if (isCapped && owed && new Big(destinationAmount).gt(owed)) return 'owed';
  const isCovered = isLater(date) || !availableBalance || new Big(sourceAmount).lte(availableBalance);
  if (!isCovered) return 'funds';
  return most && new Big(destinationAmount).gt(most) ? 'most' : undefined;
}
