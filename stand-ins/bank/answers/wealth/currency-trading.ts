/*
 * Lets customers exchange money between their accounts, at once or by an order that waits for a
 * rate, and set alerts for rates. Both kinds of exchange take two calls: the first works out the
 * amounts and keeps them under a controlFlowId, the second carries out what was kept and doesn't
 * calculate again. The amounts of both come from one function, which uses the market's price or
 * the customer's target. Alerts move no money and are saved in a single call. The remaining
 * services only read rates, orders and alerts, or delete and cancel them.
 */
import Big from 'big.js';
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import { addDays, addMonths, today } from '#base/days';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText, plainDecimal } from '#stand-ins/bank/books/amounts';
import { oneOf } from '#stand-ins/bank/books/books';
import { payingAccounts } from '#stand-ins/bank/books/cash-accounts';
import {
  addRateAlert,
  cancelCurrencyOrder,
  checkWish,
  courseSince,
  type CurrencyOrder,
  currencyOrders,
  deleteRateAlert,
  exchangedAt,
  followMarket,
  placeCurrencyOrder,
  type Quotation,
  quotationOf,
  type RateAlert,
  rateAlerts,
} from '#stand-ins/bank/books/currency-orders';
import { writeTo } from '#stand-ins/bank/books/customers';
import { rateBetween, rates } from '#stand-ins/bank/books/prices';
import { publicPage } from '#stand-ins/bank/http';
import { orders } from '#stand-ins/bank/orders';
import { paged } from '#stand-ins/bank/paged';
import { accountView, labelOf } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';

/**
 * Prices are written with four decimals, zeros at the end included: 7.8 becomes 7.8000. Targets
 * are read with the same 4, so a saved rate comes back unchanged.
 */
const priceText = (price: Big) => price.toFixed(4);

/**
 * What the page needs before any exchange: the accounts that can pay, with what is available on
 * them now, and every currency that has a rate.
 */
const terms = (call: ServiceCall): Answer<'nwallet/tradingTerms'> => ({
  accounts: payingAccounts(call).map((account) => ({
    ...accountView(account),
    currencyCode: account.currency,
    availableBalance: decimalText(call.customer.books.available(account), account.currency),
    relationshipIdType: account.relationship.isJoint ? 'JOINT_AND_OR' : 'SINGLE',
  })),
  currencies: Object.keys(rates),
});

/**
 * Its entries are also spread into the schema in performance, so a change here reaches both
 * requests.
 */
const pair = v.object({ baseCurrencyCode: v.string(), alternateCurrencyCode: v.string() });

/** In seconds. An answer that is on its way when they are over is still taken. */
const [quoteFor, grace] = [30, 3];

/** What one of each alternate currency costs, and what the bank gives for it. */
const listPairs = ({ body }: ServiceCall) => ({
  fxRates: v.parse(v.array(pair), body['fxList']).map(({ baseCurrencyCode, alternateCurrencyCode }) => {
    // The market quotes a pair in one direction only: unit is the currency of which one is priced,
    // and it may be either of the two.
    const { unit, price } = quotationOf(baseCurrencyCode, alternateCurrencyCode);
    // Turns the price round when it is for one of the base currency. With USD as base and unit,
    // JPY as alternate and a price of 150, one yen costs 1/150, or 0.006666666667. Ten significant
    // digits are kept, where four decimals would leave just 0.0067.
    const cost = (unit === alternateCurrencyCode ? price : new Big(1).div(price)).toPrecision(10);
    return {
      currencyCode: alternateCurrencyCode,
      customerBidrate: new Big(cost).times(0.99).toPrecision(10),
      customerSellrate: cost,
      transactionTimeStamp: new Date().toISOString(),
    };
  }),
});

function performance({ body }: ServiceCall) {
  // The start must be a date in ISO form, since it is compared as text below.
  const { baseCurrencyCode, alternateCurrencyCode, first } = v.parse(
    v.object({ ...pair.entries, first: v.pipe(v.string(), v.isoDate()) }),
    body,
  );
  // The course reaches back a year and a day at most: on 15 July 2026 it begins on 14 July 2025 at
  // the earliest. An earlier wish is moved up to that day and not refused. ISO dates sort as text
  // in the order of time.
  const earliest = addDays(addMonths(today(), -12), -1);
  return {
    values: courseSince(first < earliest ? earliest : first, baseCurrencyCode, alternateCurrencyCode).map(
      ({ date, price }) => ({ date, price: priceText(price) }),
    ),
  };
}

/**
 * The side tells which account the amount is meant for: SOURCE for what is paid, DESTINATION for
 * what should arrive.
 */
const exchangeWish = v.object({
  sourceAccountId: v.string(),
  destinationAccountId: v.string(),
  amount: v.string(),
  side: v.picklist(['SOURCE', 'DESTINATION']),
});

/**
 * amount is in the currency of the account that pays, received in that of the other one.
 */
type Exchange = Pick<CurrencyOrder, 'from' | 'to' | 'amount' | 'received'>;

/** What moves between the accounts at this price. Without one, at that of the moment. */
function exchangeAt(call: ServiceCall, target?: Big): Exchange & { readonly quotation: Quotation } {
  const wish = v.parse(exchangeWish, call.body);
  // Both accounts must be among those from which this customer can pay, the one that receives
  // included.
  const accounts = payingAccounts(call);
  const [from, to] = [oneOf(accounts, wish.sourceAccountId), oneOf(accounts, wish.destinationAccountId)];
  const isSold = wish.side === 'SOURCE';
  // said is the account in whose currency the customer named the amount, other the one for which
  // it has to be worked out.
  const [said, other] = isSold ? [from, to] : [to, from];
  const given = amountOf(wish.amount, said.currency);
  const market = quotationOf(from.currency, to.currency);
  // The target replaces the price but not the direction, so a customer's rate is read for one of
  // the same unit as the market's.
  const quotation = { ...market, price: target ?? market.price };
  const made = exchangedAt(quotation.price, given, said.currency, other.currency);
  // An amount can be so small that nothing is left of it in the other currency. Without this, one
  // side of the exchange would be 0.
  if (made.eq(0)) throw new Refusal('TOO_LITTLE', 'This is too little to be exchanged.');
  // Puts the two amounts back in the order of paying and receiving. If he wants 780 HKD for his
  // USD and that takes 100 USD, given is 780 and made is 100, so amount is 100 and received 780.
  return { from, to, amount: isSold ? given : made, received: isSold ? made : given, quotation };
}

const amountsView = ({ from, to, amount, received }: Exchange) => ({
  sourceAmount: decimalText(amount, from.currency),
  destinationAmount: decimalText(received, to.currency),
});

/**
 * Keeps the amounts and the deadline between the quote and its confirmation.
 */
const quoted = orders<Exchange & { readonly endsAt: number }>();

function quote(call: ServiceCall) {
  const { quotation, ...exchange } = exchangeAt(call);
  // 30 and 3 seconds, in milliseconds: the deadline lies 33 seconds ahead, while validFor tells
  // the page 30.
  const endsAt = Date.now() + (quoteFor + grace) * 1000;
  // The amounts are fixed here, so the customer gets what he was shown even if the market moves
  // before he confirms.
  const controlFlowId = quoted.review(call, { ...exchange, endsAt });
  const { unit, other, price } = quotation;
  const rate = { unitCurrencyCode: unit, priceCurrencyCode: other, price: priceText(price) };
  return { successResponse: { ...rate, ...amountsView(exchange), controlFlowId, validFor: quoteFor } };
}

const confirmExchange = (call: ServiceCall) =>
  quoted.confirm(call, ({ endsAt, ...exchange }) => {
    // Checked before the posting, so a late confirmation moves no money and the customer has to
    // ask for a new quote.
    if (Date.now() > endsAt)
      throw new Refusal('QUOTE_ENDED', 'This exchange rate has run out. Please look at the new one.');
    // Posts the accounts and both amounts just as they were quoted. The deadline has been taken
    // out, as it is no part of a booking.
    const transactionReferenceId = call.customer.books.post({
      ...exchange,
      description: 'Currency exchange',
    });
    return { transactionReferenceId };
  });

/**
 * Orders that are reviewed but not yet placed. They lack the reference and the uuid, which belong
 * to a placed order.
 */
const reviewed = orders<Omit<CurrencyOrder, 'reference' | 'uuid'>>();

/**
 * The first step of an order that waits. Unlike a quote it has no deadline of its own in seconds,
 * only the last day that the customer chose.
 */
function reviewOrder(call: ServiceCall) {
  const { targetRate, goodTillDate: goodTill } = v.parse(
    v.object({ targetRate: v.string(), goodTillDate: v.pipe(v.string(), v.isoDate()) }),
    call.body,
  );
  const target = plainDecimal(targetRate, 4);
  // The amounts are worked out at the target and not at today's price, since that is the rate at
  // which the order is meant to be carried out. The quotation is dropped because the order keeps
  // the target itself.
  const { quotation: _, ...exchange } = exchangeAt(call, target);
  const wish = { sold: exchange.from.currency, bought: exchange.to.currency, target, goodTill };
  // This check and the next one can only stop the order by throwing, so both must come before the
  // review hands out a controlFlowId.
  checkWish(wish);
  // Looks at the account that pays, for the amount at the target rate.
  call.customer.books.checkFunds(exchange.from, exchange.amount);
  return { successResponse: { controlFlowId: reviewed.review(call, { ...exchange, ...wish }) } };
}

/**
 * Places the kept order and repeats its amounts, so that the page can show them beside the new
 * reference.
 */
const confirmOrder = (call: ServiceCall) =>
  reviewed.confirm(call, (order) => {
    followMarket(call.customer);
    const { reference: orderReferenceId } = placeCurrencyOrder(call.customer.books, order);
    return { orderReferenceId, ...amountsView(order) };
  });

/**
 * An alert names currencies and no accounts or amounts, because nothing is exchanged when it is
 * reached.
 */
const newAlert = v.object({
  offerCurrencyCode: v.string(),
  bidCurrencyCode: v.string(),
  targetBuyRate: v.string(),
  buyRateExpiryDate: v.pipe(v.string(), v.isoDate()),
});

/** The yuan has another name where it is dealt in outside of China. */
const currencyIn = (code: string) => (code === 'CNH' ? 'CNY' : code);

function saveAlert(call: ServiceCall) {
  const { body, customer } = call;
  const { offerCurrencyCode, bidCurrencyCode, targetBuyRate, buyRateExpiryDate } = v.parse(newAlert, body);
  // Currency names are translated before the check, so the check, the saved alert and the message
  // all use the same ones: CNH is saved as CNY.
  const wish = {
    sold: currencyIn(offerCurrencyCode),
    bought: currencyIn(bidCurrencyCode),
    target: plainDecimal(targetBuyRate, 4),
    goodTill: buyRateExpiryDate,
  };
  // Comes before anything is saved, so a wish that is refused leaves no alert behind.
  checkWish(wish);
  followMarket(customer);
  // Handed over as a function, so saving the alert writes no message by itself. It goes to the
  // e-mail address that the customer has when it is called.
  const tell = () =>
    writeTo(customer, customer.contact.email, 'RATE_REACHED', { currencies: `${wish.sold}/${wish.bought}` });
  addRateAlert(customer.books, wish, tell);
  return {};
}

/** Of what the bank earns on either side of the middle. */
const instruments: Readonly<Record<string, number>> = { 'Bank transfer': 0.005, 'Bank notes': 0.025 };

function listRates({ body }: ServiceCall) {
  // A request without an instrument gets the rates for bank transfers.
  const { baseCurrency, instrumentType = 'Bank transfer' } = v.parse(
    v.object({ baseCurrency: v.string(), instrumentType: v.optional(v.string()) }),
    body,
  );
  const margin = instruments[instrumentType];
  // Compares with undefined, so that a margin of 0 would still count as a known instrument.
  if (margin === undefined)
    throw new Refusal('BAD_INSTRUMENT', 'The bank has no such rates.', { status: 400 });
  return {
    fxInstTypeCodeList: Object.keys(instruments).map((InstTypeDesc) => ({ InstTypeDesc })),
    selectedInstType: instrumentType,
    fxRates: Object.keys(rates)
      .filter((code) => code !== baseCurrency)
      .map((currencyCode) => {
        // The bank buys below this rate and sells above it. A middle of 7.8 with a margin of 0.005
        // gives 7.7610 and 7.8390, each with five significant digits. The base currency itself has
        // been left out before.
        const middle = rateBetween(currencyCode, baseCurrency);
        return {
          currencyCode,
          customerBidrate: middle.times(1 - margin).toPrecision(5),
          customerSellrate: middle.times(1 + margin).toPrecision(5),
        };
      }),
  };
}

/** The rate comes back as it was saved. */
function alertView({ sold, bought, target, goodTill, hasMatched, reference }: RateAlert) {
  // An alert that has matched stays in the list and only changes its status.
  return {
    callAlertReferenceId: reference,
    rateAlertStatus: hasMatched ? 'MATCHED' : 'ACTIVE',
    offerCurrencyCode: sold,
    bidCurrencyCode: bought,
    buyTargetRate: priceText(target),
    buyRateExpiryTimeStamp: goodTill,
  };
}

/**
 * The unit is asked of the market again and not stored with the order. It tells for one of which
 * currency the target is the price, the same direction in which exchangeAt has used it.
 */
const orderView = (order: CurrencyOrder) => ({
  orderReferenceId: order.reference,
  orderWatchSequenceNumber: '1',
  orderUuid: order.uuid,
  offerCurrencyCode: order.sold,
  bidCurrencyCode: order.bought,
  unitCurrencyCode: quotationOf(order.sold, order.bought).unit,
  targetRate: priceText(order.target),
  offerAmount: decimalText(order.amount, order.sold),
  bidAmount: decimalText(order.received, order.bought),
  offerAccount: labelOf(order.from),
  bidAccount: labelOf(order.to),
  expiryDate: order.goodTill,
  failureCode: order.failure,
});

const alertIds = v.object({ alertList: v.array(v.object({ callAlertReferenceId: v.string() })) });

/**
 * Answers stand in the order of the ids that were sent, as they don't repeat the ids. One that
 * can't be deleted is marked FAILURE and doesn't keep the others from being deleted.
 */
const deleteAlerts = ({ body, customer: { books } }: ServiceCall) => ({
  alertStatusList: v.parse(alertIds, body).alertList.map(({ callAlertReferenceId: id }) => ({
    alertStatus: deleteRateAlert(books, id) ? 'SUCCESS' : 'FAILURE',
  })),
});

/**
 * The order is named by its reference and its uuid together. If nothing was cancelled, the code
 * comes inside an ordinary answer and not as a Refusal.
 */
function cancelOrder({ body, customer: { books } }: ServiceCall) {
  const { orderReferenceId: reference, orderUuid: uuid } = body;
  return cancelCurrencyOrder(books, { reference, uuid }) ? {} : { errorResponse: { code: 'NO_SUCH_ORDER' } };
}

/** Customers exchange money between their accounts, at once or at the rate for which they wait. */
export const currencyTrading: Answers = {
  rules: {
    featureRules: { 'ktrefresh-fxrates': { makeConversion: true } },
    lumora: {
      foreignExchange: {
        showViewOrderPageInfoHeader: true,
        showViewAlertPageInfoHeader: true,
        showViewAlertTab: true,
      },
    },
  },
  markets: {
    SG: { featureRules: { 'ktrefresh-fxrates': { isenabled: true } } },
    AU: { featureRules: { enableMassEnrollment: true, enable_ktref_fxrates_back_handle: true } },
  },
  ways: [
    { group: 'Wealth', label: 'Foreign exchange', key: 'QXPEFXRATES', shows: 'Foreign exchange' },
    { group: 'Wealth', label: 'Exchange rates', key: 'KTRefresh_fxRates', shows: 'Exchange rates' },
    {
      group: 'Wealth',
      label: 'Buy and sell currencies',
      key: 'QXPEFXBUYSELL',
      shows: 'Buy and sell',
      markets: ['SG'],
    },
    {
      group: 'Wealth',
      label: 'Set a currency order',
      key: 'QXPEFXFUTUREORDER',
      shows: 'Set future order',
      markets: ['HK'],
    },
    {
      group: 'Wealth',
      label: 'Add a price alert',
      key: 'QXPEFXPRICEALERT',
      shows: 'Add price alert',
      markets: ['HK'],
      leave: ['Close'],
    },
    {
      group: 'Wealth',
      label: 'Currency orders and alerts',
      key: 'QXPEFXALERTSORDERS',
      shows: 'Orders and alerts',
      markets: ['HK', 'RU'],
    },
  ],
  documents: {
    '/public/currency-terms': publicPage(
      'Foreign exchange',
      'We exchange your money at the rate that you have confirmed. An order waits for its rate until the end of its last day, and is carried out only if there is enough money in your account.',
    ),
    '/public/exchange-rates': publicPage(
      'Exchange rates',
      'Rates for further currencies are shown in all our branches.',
    ),
  },
  services: {
    'nwallet/tradingTerms': terms,
    'nwallet/fxRates': listPairs,
    'nwallet/fxPerformance': performance,
    'nwallet/buySellPreprocess': quote,
    'nwallet/buySellConfirm': confirmExchange,
    'nwallet/futureOrderPreprocess': reviewOrder,
    'nwallet/futureOrderConfirm': confirmOrder,
    'nwallet/priceAlertSave': saveAlert,
    'nwallet/fxRateEnquiry': listRates,
    'nwallet/priceAlertGet': ({ customer: { books }, query }) => {
      // paged puts the list and the paging fields side by side. Here the page expects the latter
      // in an object of their own, while the orders below are returned as paged gives them.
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
