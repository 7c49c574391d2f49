import * as v from 'valibot';
import type { FutureOrder, PriceAlert } from '#business/api/wallet-api';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText } from '#stand-ins/bank/books/amounts';
import {
  cancelCurrencyOrder,
  type CurrencyOrder,
  currencyOrders,
  deleteRateAlert,
  quotationOf,
  type RateAlert,
  rateAlerts,
} from '#stand-ins/bank/books/currency-orders';
import type { Decimal } from '#base/money';
import { paged } from '#stand-ins/bank/paged';
import { labelOf } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';

const decimal = (text: string) => text as Decimal;

/** It waits to buy one of the dearer currency at this price, or to sell it. */
function alertView({ sold, bought, target, goodTill, hasMatched, reference }: RateAlert): PriceAlert {
  const rate = decimal(target.toFixed(4));
  return {
    callAlertReferenceId: reference,
    rateAlertStatus: hasMatched ? 'MATCHED' : 'ACTIVE',
    offerCurrencyCode: sold,
    bidCurrencyCode: bought,
    ...(quotationOf(sold, bought).unit === bought
      ? { buyTargetRate: rate, buyRateExpiryTimeStamp: goodTill }
      : { sellTargetRate: rate, sellRateExpiryTimeStamp: goodTill }),
  };
}

const orderView = (order: CurrencyOrder): FutureOrder => ({
  orderReferenceId: order.reference,
  orderWatchSequenceNumber: '1',
  orderUuid: order.uuid,
  offerCurrencyCode: order.sold,
  bidCurrencyCode: order.bought,
  unitCurrencyCode: quotationOf(order.sold, order.bought).unit,
  targetRate: decimal(order.target.toFixed(4)),
  offerAmount: decimal(decimalText(order.amount, order.sold)),
  bidAmount: decimal(decimalText(order.received, order.bought)),
  offerAccount: labelOf(order.from),
  bidAccount: labelOf(order.to),
  expiryDate: order.goodTill,
});

const alertIds = v.object({ alertList: v.array(v.object({ callAlertReferenceId: v.string() })) });

const deleteAlerts = ({ body, customer: { books } }: ServiceCall) => ({
  alertStatusList: v.parse(alertIds, body).alertList.map(({ callAlertReferenceId: id }) => ({
    alertStatus: deleteRateAlert(books, id) ? 'SUCCESS' : 'FAILURE',
  })),
});

function cancelOrder({ body, customer: { books } }: ServiceCall): object {
  const { orderReferenceId: reference, orderUuid: uuid } = body;
  if (!cancelCurrencyOrder(books, { reference, uuid }))
    throw new Refusal('NO_SUCH_ORDER', 'This order does not wait any longer.');
  return {};
}

/** Customers exchange money between their accounts, at once or at the rate for which they wait. */
export const currencyTrading: Answers = {
  services: {
    'nwallet/priceAlertGet': ({ customer: { books }, query }) => {
      const { userAlerts, ...paginationDetails } = paged(
        'userAlerts',
        rateAlerts(books).map(alertView),
        query,
      );
      return { userAlerts, paginationDetails };
    },
    'nwallet/priceAlertDelete': deleteAlerts,
    'nwallet/viewOrders': ({ customer: { books }, query }) =>
      paged('orders', currencyOrders(books).map(orderView), query),
    'nwallet/cancelOrder': cancelOrder,
  },
};
