/*
 * Lists a customer's share orders for an older page and lets waiting ones be changed or cancelled.
 * A change takes two calls: `verifyChange` checks it and parks it in `changes`, and
 * `confirmChange` asks for a code and then carries it out. Cancelling takes one call and works on
 * the books directly.
 */
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { decimalText, plainDecimal } from '#stand-ins/bank/books/amounts';
import {
  askedPrice,
  cancelOrder,
  changeOrder,
  checkOrder,
  feesOf,
  isPriced,
  openOrder,
  ordersIn,
  orderTypeNames,
  sellableIn,
  type StockOrder,
  tradedAt,
  worthOf,
} from '#stand-ins/bank/books/stocks';
import { askForCode } from '#stand-ins/bank/code-by-message';
import { orders } from '#stand-ins/bank/orders';
import { numberedPage } from '#stand-ins/bank/paged';
import { labelOf } from '#stand-ins/bank/profile';

/**
 * `order` is the order from the books itself, not a copy, so that confirming alters the right one.
 * Quantity and price are the new values.
 */
type Change = Pick<StockOrder, 'quantity' | 'price'> & { readonly order: StockOrder };

/**
 * Holds changes between review and confirmation. Until then the books know nothing of them.
 */
const changes = orders<Change>();

/** A list names it so, an order that goes back `accUuid`. */
const accountIn = ({ customer: { books }, fields }: FormCall) =>
  books.account(fields['accountUuid'] ?? fields['accUuid']);

/**
 * Compares the plain status of the books, such as PENDING, and not the codes that `statusCodeOf`
 * gives. A missing status means ALL.
 */
function list(call: FormCall) {
  const { fields, customer } = call;
  const { orderStatusValue = 'ALL' } = fields;
  const account = accountIn(call);
  const found = ordersIn(customer.books, account).filter(
    ({ status }) => orderStatusValue === 'ALL' || status === orderStatusValue,
  );
  const { items, lastPageId } = numberedPage(found, fields, 10);
  return {
    tradeOrderStatusDetailsList: items.map((order) => describe(call, order)),
    lastPageId,
  };
}

/**
 * A price of 0 stands for an order that has none of its own. Odd lots show no lot size, the traded
 * price appears only after execution, and the sellable quantity only when selling.
 */
const describe = ({ customer: { books } }: FormCall, order: StockOrder) => ({
  orderReference: order.reference,
  stockName: order.stock.name,
  stockCode: order.stock.code,
  stockCurrency: order.stock.currency,
  lotSize: order.isOdd ? undefined : order.stock.lot?.toString(),
  action: order.side,
  orderType: orderTypeNames[order.type],
  quantity: order.quantity.toFixed(),
  price: isPriced(order) ? order.price.toFixed() : '0',
  tradedPrice: order.status === 'EXECUTED' ? tradedAt(order).toFixed() : undefined,
  stopLossPrice: order.trigger?.toFixed(),
  orderDate: order.date,
  goodTill: order.goodTill,
  settlementAccount: labelOf(order.cash),
  orderStatus: order.status,
  sellableQty:
    order.side === 'SELL' ? sellableIn(books, order.account, order.stock, order).toFixed() : undefined,
});

/**
 * The reference is looked up within the account named in the form, for changing and cancelling
 * alike.
 */
const orderIn = (call: FormCall) =>
  openOrder(call.customer.books, accountIn(call), call.fields['orderReference']);

function verifyChange(call: FormCall) {
  const order = orderIn(call);
  const quantity = plainDecimal(call.fields['newQuantity'], 0);
  const { newPrice } = call.fields;
  // Of an order whose price the page doesn't know, only the quantity changes.
  const price = newPrice ? askedPrice(newPrice) : order.price;
  // A copy, so that the order in the books stays as it is if the check fails or the customer never
  // confirms. Side, trigger and last day come along unchanged, as this page sends none of them.
  const changed = { ...order, quantity, price };
  checkOrder(call.customer.books, changed, order);
  changes.review(call, { order, quantity, price });
  const { currency } = order.cash;
  return {
    amount: decimalText(worthOf(changed), currency),
    currency,
    feeList: feesOf(changed).map(({ name, amount }) => ({ name, amount: decimalText(amount, currency) })),
  };
}

/**
 * The change sits in the function handed to `askForCode`, so it happens only when that function is
 * called.
 */
const confirmChange = (call: FormCall) =>
  askForCode(call, () =>
    changes.confirm(call, ({ order, quantity, price }) => {
      // The status is read after this and from the same object, so `changeOrder` has to work on
      // the order in place.
      changeOrder(call.customer.books, order, { quantity, price });
      // Somebody may have taken it at once.
      return { orderStatus: order.status };
    }),
  );

/**
 * Unlike a change, this asks for no code and has no review before it.
 */
function cancel(call: FormCall) {
  cancelOrder(orderIn(call));
  return {};
}

/** What has become of a customer's orders. Those that still wait can be changed and cancelled. */
export const tradeStatus: Answers = {
  ways: [
    {
      group: 'Wealth',
      label: 'Orders for shares',
      key: 'EBRK_ViewTradeStatus',
      isLegacy: true,
      shows: 'View Trade Status',
    },
  ],
  forms: {
    'ebrkTradeStatus/ktro_ebrk_tradestatus': { getTradeStatus: list },
    'ebrkTradeStatus/ktro_common_noForm': { verifyChange, confirmChange, cancelOrder: cancel },
  },
  pages: { ebrkTradeStatus: { action: 'EBRK/tradeStatus/flow.action' } },
};
