/** What an adviser has prepared for the customer, as the bank has it. Nothing here knows a screen. */
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import type { Heard } from '#base/words';

/** An account on one side of an order. */
export interface AccountSide {
  readonly productCode?: string;
  readonly displayAccountNumber?: string;
  /** Missing or empty for an account of somebody else's. */
  readonly currencyCode?: string;
  readonly amount?: Decimal;
}

export interface TransactionItem {
  /** "FXOW": currency at a rate that is waited for. "FXT": at today's. "IPP": instalments. "RA": bonds. */
  readonly productReference: string;
  readonly transaction: {
    readonly transactionDescription: string;
    /** "2" while it waits for the customer. */
    readonly transactionPostingStatus: string;
    readonly transactionAmount?: Decimal;
    readonly transactionExpirationTimeStamp?: string;
  };
  readonly orderDetails: {
    readonly orderReferenceNumber: string;
    readonly orderTimeStamp?: string;
    readonly documentStatusUpdateTimeStamp?: string;
    /** Why it was declined. */
    readonly reasonText?: string;
  };
  readonly sourceAccount?: AccountSide;
  readonly destinationAccount?: AccountSide;
  /** Who gets the money. */
  readonly customer?: { readonly customerName?: string };
  readonly documentDetails?: readonly DocumentDetail[];
  readonly fundOrders?: readonly FundOrder[];
  readonly instalmentBooking?: { readonly numberOfInstalments: number; readonly instalmentAmount: Decimal };
  readonly bellquayBooking?: { readonly displayBellquayNumber?: string; readonly interestRate?: Decimal };
  readonly fxTrade?: {
    readonly buySellIndicator?: BuySell;
    readonly interestRate?: Decimal;
    readonly valueDate?: Day;
    readonly settlementForeignExchangeRate?: Decimal;
  };
  readonly fxOrderWatch?: {
    readonly buySellIndicator?: BuySell;
    readonly transactionClassificationIndicator?: string;
    readonly fxOrderLeg?: readonly OrderLeg[];
  };
  /** Several people have to approve it. */
  readonly jointAccount?: { readonly isPartiallyApproved?: boolean };
}

type BuySell = Heard<'BUY' | 'SELL'>;

interface DocumentDetail {
  readonly documentDescription?: string;
  readonly documentViewStatus?: string;
}

interface FundOrder {
  readonly transactionType?: string;
  readonly productName?: string;
}

interface OrderLeg {
  readonly targetRate?: Decimal;
  readonly expiryDate?: Day;
  readonly valueDate?: Day;
  readonly sourceAccount?: AccountSide;
  readonly destinationAccount?: AccountSide;
}

/** Characters that the adviser reads of a reason. */
export const longestReason = 140;

export const referenceOf = ({ orderDetails }: TransactionItem): string => orderDetails.orderReferenceNumber;

export const isPending = ({ transaction }: TransactionItem): boolean =>
  transaction.transactionPostingStatus === '2';

/** Nobody has decided in time. */
export const wasMissed = ({ transaction }: TransactionItem): boolean =>
  transaction.transactionPostingStatus === '5';

/** Once he has decided, there is no more to it than to any other order. */
export const waitsForBonds = (item: TransactionItem): boolean =>
  item.productReference === 'RA' && isPending(item);

export const isViewed = ({ documentViewStatus }: DocumentDetail): boolean => documentViewStatus === 'VIEWED';

export const hasExpired = ({ transaction }: TransactionItem): boolean =>
  Date.parse(transaction.transactionExpirationTimeStamp ?? '') <= Date.now();

/** Everything is read, and there is still time. */
export const allDone = (item: TransactionItem): boolean =>
  isPending(item) && !hasExpired(item) && (item.documentDetails ?? []).every(isViewed);

export const withViewed = (item: TransactionItem, index: number): TransactionItem => ({
  ...item,
  documentDetails: item.documentDetails?.map((one, place) =>
    place === index ? { ...one, documentViewStatus: 'VIEWED' } : one,
  ),
});

/** What can fall in worth follows from what it is, whether or not the bank names its price. */
export const hasRisks = ({ bellquayBooking, productReference }: TransactionItem): boolean =>
  bellquayBooking !== undefined || ['FXOW', 'FXT'].includes(productReference);

/** It is agreed to each time, all else once. */
export const needsAgreement = (item: TransactionItem, hasAcceptedTerms: boolean): boolean =>
  !hasAcceptedTerms || hasRisks(item);

/** A rate of exchange, or of interest. It can move until the customer approves. */
export const priceOf = ({ fxTrade, fxOrderWatch, bellquayBooking }: TransactionItem): Decimal | undefined =>
  fxTrade?.settlementForeignExchangeRate ??
  fxOrderWatch?.fxOrderLeg?.[0]?.targetRate ??
  bellquayBooking?.interestRate;

/** The order as the bank has it by now. What its detail leaves out is as before. */
export function refreshed(before: TransactionItem, detail: TransactionItem): TransactionItem {
  const { bellquayBooking, fxTrade, fxOrderWatch, sourceAccount, destinationAccount } = detail;
  return {
    ...before,
    transaction: {
      ...before.transaction,
      transactionPostingStatus:
        detail.transaction.transactionPostingStatus || before.transaction.transactionPostingStatus,
    },
    sourceAccount: sourceAccount ?? before.sourceAccount,
    destinationAccount: destinationAccount ?? before.destinationAccount,
    bellquayBooking: bellquayBooking ?? before.bellquayBooking,
    fxTrade: fxTrade ?? before.fxTrade,
    fxOrderWatch: fxOrderWatch ?? before.fxOrderWatch,
  };
}

/** Whether it is still what the customer has seen. */
export const isSameDeal = (one: TransactionItem, other: TransactionItem): boolean =>
  dealIn(one) === dealIn(other);

const dealIn = (item: TransactionItem): string =>
  [
    priceOf(item),
    item.bellquayBooking?.displayBellquayNumber,
    valueDateOf(item),
    watchedUntil(item),
    ...(fxSidesOf(item) ?? []).map(([, { amount }]) => amount),
  ].join('|');

/** The bank has a date of its own for none. */
const realDay = (day: Day | undefined) => (day === '0001-01-01' ? undefined : day);

export const valueDateOf = ({ fxTrade, fxOrderWatch }: TransactionItem): Day | undefined =>
  realDay(fxTrade?.valueDate ?? fxOrderWatch?.fxOrderLeg?.[0]?.valueDate);

/** Until then the market has time to reach the customer's rate. */
export const watchedUntil = ({ fxOrderWatch }: TransactionItem): Day | undefined =>
  realDay(fxOrderWatch?.fxOrderLeg?.[0]?.expiryDate);

/** What is bought and what is sold, the one that the order is about first. The account that pays is the one sold. */
export function getfxBuySellDetail(
  buySellIndicator: BuySell | undefined,
  source: AccountSide,
  destination: AccountSide,
): readonly (readonly ['BUY' | 'SELL', AccountSide])[] {
  const [sold, bought] = [['SELL', source] as const, ['BUY', destination] as const];
  return buySellIndicator === 'BUY' ? [bought, sold] : [sold, bought];
}

/** The accounts of an order. Those of one that is waited for can stand in its first leg. */
export function sidesOf(
  item: TransactionItem,
): Pick<TransactionItem, 'sourceAccount' | 'destinationAccount'> {
  const leg = item.fxOrderWatch?.fxOrderLeg?.[0];
  return {
    sourceAccount: leg?.sourceAccount ?? item.sourceAccount,
    destinationAccount: leg?.destinationAccount ?? item.destinationAccount,
  };
}

/** The two sides of an exchange. */
export function fxSidesOf(item: TransactionItem) {
  const { sourceAccount, destinationAccount } = sidesOf(item);
  const order = item.fxOrderWatch ?? item.fxTrade;
  return order && sourceAccount && destinationAccount
    ? getfxBuySellDetail(order.buySellIndicator, sourceAccount, destinationAccount)
    : undefined;
}

/** Somebody else gets the money, for all that the bank says. */
export const paysOther = ({ destinationAccount }: TransactionItem): boolean =>
  destinationAccount !== undefined && !destinationAccount.currencyCode;
