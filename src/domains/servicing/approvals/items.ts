/** What an adviser has prepared for the customer, as the bank has it. Nothing here knows a screen. */
import { type Day, readDay, today } from '#base/days';
import type { Decimal } from '#base/money';
import { isPlainObject } from '#base/same';
import { numberIn } from '#base/told';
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
  /** Of an exchange: the side of which the rate says what one costs in the other currency. Missing: nobody knows. */
  readonly pricedSide?: 'BUY' | 'SELL';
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

/** On its last day only the bank knows: the phone's clock may be wrong. */
export const hasExpired = ({ transaction }: TransactionItem): boolean =>
  (readDay(transaction.transactionExpirationTimeStamp) ?? today()) < today();

/** Everything is read, and there is still time. */
export const allDone = (item: TransactionItem): boolean =>
  isPending(item) && !hasExpired(item) && (item.documentDetails ?? []).every(isViewed);

export const withViewed = (item: TransactionItem, index: number): TransactionItem => ({
  ...item,
  documentDetails: item.documentDetails?.map((one, place) =>
    place === index ? { ...one, documentViewStatus: 'VIEWED' } : one,
  ),
});

/** What it is says so, whether or not the bank tells of the deal. */
export const isExchange = ({ productReference }: TransactionItem): boolean =>
  ['FXOW', 'FXT'].includes(productReference);

/** What can fall in worth. */
export const hasRisks = (item: TransactionItem): boolean =>
  item.bellquayBooking !== undefined || isExchange(item);

/** It is agreed to each time, all else once. */
export const needsAgreement = (item: TransactionItem, hasAcceptedTerms: boolean): boolean =>
  !hasAcceptedTerms || hasRisks(item);

/** A rate of exchange, or of interest. It can move until the customer approves. */
export const priceOf = ({ fxTrade, fxOrderWatch, bellquayBooking }: TransactionItem): Decimal | undefined =>
  fxTrade?.settlementForeignExchangeRate ??
  fxOrderWatch?.fxOrderLeg?.[0]?.targetRate ??
  bellquayBooking?.interestRate;

const isList = (value: unknown): value is readonly unknown[] => Array.isArray(value);

/** A record with what the bank tells of it anew. What it leaves out, at whatever depth, is as before. */
function renewed<Value>(before: Value, told: Value): Value;
function renewed(before: unknown, told: unknown): unknown {
  if (told === undefined || told === '') return before;
  if (isList(told) && isList(before))
    return told.length === 0 ? before : told.map((one, place) => renewed(before[place], one));
  if (!isPlainObject(told) || !isPlainObject(before)) return told;
  const anew = Object.entries(told).map(([name, value]) => [name, renewed(before[name], value)] as const);
  return { ...before, ...Object.fromEntries(anew) };
}

/** The order as the bank has it by now. */
export function refreshed(before: TransactionItem, detail: TransactionItem): TransactionItem {
  const after = {
    ...before,
    transaction: renewed(before.transaction, detail.transaction),
    sourceAccount: renewed(before.sourceAccount, detail.sourceAccount),
    destinationAccount: renewed(before.destinationAccount, detail.destinationAccount),
    bellquayBooking: renewed(before.bellquayBooking, detail.bellquayBooking),
    fxTrade: renewed(before.fxTrade, detail.fxTrade),
    fxOrderWatch: renewed(before.fxOrderWatch, detail.fxOrderWatch),
    pricedSide: before.pricedSide ?? detail.pricedSide,
  };
  const { fxTrade, sourceAccount: source, destinationAccount: destination } = after;
  if (!fxTrade || numberIn(priceOf(after)) === numberIn(priceOf(before))) return after;
  // What the order comes to in the other currency was reckoned at the rate of before.
  if (isAbout(after, source) && !detail.destinationAccount?.amount)
    return { ...after, destinationAccount: { ...destination, amount: undefined } };
  if (isAbout(after, destination) && !detail.sourceAccount?.amount)
    return { ...after, sourceAccount: { ...source, amount: undefined } };
  return after;
}

/** Whether this side has the amount of the order. */
export const isAbout = ({ transaction }: TransactionItem, side: AccountSide | undefined): boolean =>
  side?.amount !== undefined && numberIn(side.amount) === numberIn(transaction.transactionAmount);

/** The side in whose currency the amount of the order is: the account that pays, unless the order names what arrives. */
export function sideOfAmount(item: TransactionItem): AccountSide | undefined {
  const { sourceAccount, destinationAccount } = sidesOf(item);
  return isAbout(item, destinationAccount) && !isAbout(item, sourceAccount)
    ? destinationAccount
    : sourceAccount;
}

/** Whether it is still what the customer has seen. */
export const isSameDeal = (one: TransactionItem, other: TransactionItem): boolean =>
  dealIn(one) === dealIn(other);

const dealIn = (item: TransactionItem): string =>
  [
    item.bellquayBooking?.displayBellquayNumber,
    valueDateOf(item),
    watchedUntil(item),
    ...[
      priceOf(item),
      item.transaction.transactionAmount,
      ...(fxSidesOf(item) ?? []).map(([, { amount }]) => amount),
    ].map(numberIn),
  ].join('|');

export const valueDateOf = ({ fxTrade, fxOrderWatch }: TransactionItem): Day | undefined =>
  fxTrade?.valueDate ?? fxOrderWatch?.fxOrderLeg?.[0]?.valueDate;

/** Until then the market has time to reach the customer's rate. */
export const watchedUntil = ({ fxOrderWatch }: TransactionItem): Day | undefined =>
  fxOrderWatch?.fxOrderLeg?.[0]?.expiryDate;

/** What is bought and what is sold, the one that the order is about first. The account that pays is the one sold. */
function getfxBuySellDetail(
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

/** Only the amounts say which way round the rate is: banks quote some pairs in one way, whoever buys. */
export function pricedSideOf(item: TransactionItem): TransactionItem['pricedSide'] {
  const { sourceAccount: sold, destinationAccount: bought } = sidesOf(item);
  const [rate, cost] = [Number(priceOf(item)), Number(sold?.amount) / Number(bought?.amount)];
  if (!(rate > 0 && cost > 0 && Number.isFinite(cost))) return undefined;
  const distance = (other: number) => Math.abs(Math.log(rate / other));
  return distance(cost) < distance(1 / cost) ? 'BUY' : 'SELL';
}

/** The account that pays is the deposit's own, which shows by itself. */
export const paysItself = ({ bellquayBooking, sourceAccount }: TransactionItem): boolean =>
  bellquayBooking !== undefined &&
  bellquayBooking.displayBellquayNumber === sourceAccount?.displayAccountNumber;

/** Somebody else gets the money, for all that the bank says. */
export const paysOther = ({ destinationAccount }: TransactionItem): boolean =>
  destinationAccount !== undefined && !destinationAccount.currencyCode;
