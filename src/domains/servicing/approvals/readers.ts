/** Makes orders of what the bank says of them. What it doesn't say is left out on the screens, too. */
import type { EntryOf, Reply } from '#bank/calls';
import { readDay } from '#base/days';
import { readDecimal } from '#base/money';
import { isSet, numberIn } from '#base/told';
import { listed, needed } from '#core/calls/reply';
import { type AccountSide, pricedSideOf, type TransactionItem } from './items';

/**
 * Derived from the type of the bank's reply, so a change there shows up here when compiling.
 */
type Order = EntryOf<Reply<'transactionCorner/getTransactionsV2'>['linkedDocumentDetails']>;
type Side = NonNullable<Order['sourceAccount']>;

/** Nobody can decide on an order without its reference. */
export const ordersIn = (orders: readonly Order[] = []): readonly TransactionItem[] =>
  listed((order) => (order.orderDetails?.orderReferenceNumber ? orderIn(order) : []), orders);

/**
 * The defaults let an entry without transaction or orderDetails be read without an error. Within
 * transaction the order of the keys counts: the empty texts come first so that the bank's own
 * replace them, and transactionAmount comes last so that the read decimal replaces the raw value.
 */
export function orderIn({
  productReference = '',
  transaction = {},
  orderDetails = {},
  ...order
}: Order): TransactionItem {
  const item: TransactionItem = {
    productReference,
    transaction: {
      transactionDescription: '',
      transactionPostingStatus: '',
      ...transaction,
      transactionAmount: readDecimal(transaction.transactionAmount),
    },
    orderDetails: { ...orderDetails, orderReferenceNumber: needed(orderDetails.orderReferenceNumber) },
    sourceAccount: sideIn(order.sourceAccount),
    destinationAccount: sideIn(order.destinationAccount),
    customer: order.customer,
    documentDetails: order.documentDetails,
    fundOrders: order.fundOrders,
    instalmentBooking: instalmentsIn(order.instalmentBooking),
    bellquayBooking: order.bellquayBooking && {
      ...order.bellquayBooking,
      interestRate: readDecimal(order.bellquayBooking.interestRate),
    },
    ...exchangeIn(order),
    jointAccount: order.jointAccount && {
      isPartiallyApproved: isSet(order.jointAccount.isPartiallyApproved),
    },
  };
  // pricedSideOf works on the converted item, so it can only run once the accounts and amounts
  // above are in place.
  return { ...item, pricedSide: pricedSideOf(item) };
}

/**
 * In each part the spread comes first, so the rates, days and accounts that were read replace the
 * raw ones of the same name. A missing trade, watch or list of legs stays missing.
 */
const exchangeIn = ({ fxTrade, fxOrderWatch }: Order) => ({
  fxTrade: fxTrade && {
    ...fxTrade,
    interestRate: readDecimal(fxTrade.interestRate),
    // The bank's "0001-01-01" is no day.
    valueDate: readDay(fxTrade.valueDate),
    settlementForeignExchangeRate: readDecimal(fxTrade.settlementForeignExchangeRate),
  },
  fxOrderWatch: fxOrderWatch && {
    ...fxOrderWatch,
    fxOrderLeg: fxOrderWatch.fxOrderLeg?.map((leg) => ({
      ...leg,
      targetRate: readDecimal(leg.targetRate),
      expiryDate: readDay(leg.expiryDate),
      valueDate: readDay(leg.valueDate),
      sourceAccount: sideIn(leg.sourceAccount),
      destinationAccount: sideIn(leg.destinationAccount),
    })),
  },
});

function instalmentsIn(booking: Order['instalmentBooking']): TransactionItem['instalmentBooking'] {
  const [count, amount] = [numberIn(booking?.numberOfInstalments), readDecimal(booking?.instalmentAmount)];
  // Both or nothing: 12 instalments without a readable amount give undefined, and so do 0
  // instalments with one.
  return count && amount ? { numberOfInstalments: count, instalmentAmount: amount } : undefined;
}

/**
 * Only the amount is converted; the other fields pass as they came, and a missing side stays
 * missing.
 */
const sideIn = (side: Side | undefined): AccountSide | undefined =>
  side && { ...side, amount: readDecimal(side.amount) };
