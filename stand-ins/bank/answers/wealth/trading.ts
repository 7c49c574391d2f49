/*
 * Lets customers order shares through the forms of an older page. `lists` offers the kinds of
 * order and the cash accounts, `verify` turns the form into a draft, and `confirm` places it after
 * a code. In between, a buyer may have to say that he knows the product: then `verify` answers
 * with a question, and `answerQuestion` records the knowledge and goes on to the same review.
 * `reviewed` carries the draft from the review to the confirmation.
 */
import { addDays, readDay, today } from '#base/days';
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { decimalText, plainDecimal } from '#stand-ins/bank/books/amounts';
import { oneOf } from '#stand-ins/bank/books/books';
import { settlementAccounts } from '#stand-ins/bank/books/cash-accounts';
import { learn } from '#stand-ins/bank/books/knowledge';
import { checkIdentification, unknownOf } from '#stand-ins/bank/books/stock-agreements';
import { tradingDays } from '#stand-ins/bank/books/stock-quotes';
import {
  askedPrice,
  checkOrder,
  type Draft,
  feesOf,
  marketCalled,
  marketNames,
  type OrderType,
  orderTypeNames,
  placeOrder,
  sellableIn,
  stockOf,
  type StockOrder,
  tradedAt,
  worthOf,
} from '#stand-ins/bank/books/stocks';
import { askForCode } from '#stand-ins/bank/code-by-message';
import { orders } from '#stand-ins/bank/orders';
import { Refusal } from '#stand-ins/bank/refusal';
import { describePayer } from '#stand-ins/bank/stock-rows';

/**
 * Only `review` fills this, so a draft that led to a question can't be confirmed until the
 * question is answered.
 */
const reviewed = orders<Draft>();

/**
 * What the form offers for a kind and what `draftOf` accepts are both read from here, so the two
 * can't drift apart.
 */
interface Kind {
  readonly name: string;
  /**
   * Shown as the `subOrderType`. Kinds without it send an empty string.
   */
  readonly own?: string;
  readonly sides: readonly Draft['side'][];
  /** Orders of this kind wait for their price. */
  readonly waits: boolean;
}

/** Nobody can order here for an auction. */
type Offered = Exclude<OrderType, 'A'>;

/**
 * The type asks for an entry for each kind on offer, so a new one can't be forgotten. S is for
 * selling only, and `draftOf` refuses to buy with it.
 */
const kinds: Readonly<Record<Offered, Kind>> = {
  L: { name: orderTypeNames.L, sides: ['BUY', 'SELL'], waits: true },
  M: { name: orderTypeNames.M, sides: ['BUY', 'SELL'], waits: false },
  S: { name: orderTypeNames.S, own: 'Stop limit', sides: ['SELL'], waits: true },
};

/**
 * `Object.hasOwn` looks at the entries alone. With `in`, a sent `toString` would pass as a kind,
 * since every object inherits it.
 */
const isKind = (sent: unknown): sent is Offered => typeof sent === 'string' && Object.hasOwn(kinds, sent);

/** Until when orders can wait, from the day on which there is trade again. */
function span() {
  // Takes first and last by position, so it relies on `tradingDays` being in ascending order. If
  // day 30 has no trade, the last trading day before it is the limit. With no days at all both
  // ends are today.
  const days = tradingDays().filter((day) => day <= addDays(today(), 30));
  return { first: days[0] ?? today(), last: days.at(-1) ?? today() };
}

/** First the one that the customer has chosen for the market. */
function payersFor(call: FormCall) {
  // An account that isn't found is no error here: `usual` is then undefined and the order stays.
  // Otherwise the chosen account compares as -1 against the others and comes first.
  const { accountUuid, marketName } = call.fields;
  const account = call.customer.books.accounts('investment').find(({ id }) => id === accountUuid);
  const usual = account?.settlement?.[marketCalled(marketName)];
  return settlementAccounts(call).toSorted((one, other) => Number(other === usual) - Number(one === usual));
}

const lists = (call: FormCall) => ({
  orderTypeList: Object.entries(kinds).map(([orderTypeId, { name, own = '', sides, waits }]) => {
    // Kinds that don't wait get no range of days, so there is nothing to choose.
    const gtdDetails = waits
      ? { gtdDateDeatail: { minDate: span().first, maxDate: span().last } }
      : undefined;
    const subOrderActionMappingList = [{ subOrderType: own, actionTypeList: sides, gtdDetails }];
    return { orderType: name, orderTypeId, subOrderActionMappingList };
  }),
  settlementAccountList: payersFor(call).map((account) => describePayer(call, account)),
});

/**
 * Kind and side are checked first, then the day, and only then share, amounts and accounts, so a
 * form with several mistakes is refused for the earliest of these.
 */
function draftOf(call: FormCall): Draft {
  const { fields, customer } = call;
  const { orderType: type, goodTill = '' } = fields;
  const side = fields['action'] === 'SELL' ? 'SELL' : 'BUY';
  if (!isKind(type) || !kinds[type].sides.includes(side))
    throw new Refusal('NO_SUCH_ORDER', 'Shares cannot be ordered like this.');
  const { first, last } = span();
  // An order that doesn't wait takes the first trading day, whatever day was sent. For the others
  // the sent day must be readable and lie within the span, both ends included.
  const day = kinds[type].waits ? readDay(goodTill, 'YYYY-MM-DD') : first;
  if (!day || day < first || day > last)
    throw new Refusal('NO_SUCH_DAY', 'An order can wait for 30 days at most.');
  // The present price of the share stands in for a market order, even if the form holds a price.
  // Only S reads `stopLossPrice`, and it needs its own price besides.
  const stock = stockOf(fields['stockCode']);
  return {
    account: oneOf(customer.books.accounts('investment'), fields['accountUuid']),
    stock,
    side,
    type,
    quantity: plainDecimal(fields['quantity'], 0),
    price: askedPrice(type === 'M' ? stock.price : fields['price']),
    trigger: type === 'S' ? askedPrice(fields['stopLossPrice']) : undefined,
    goodTill: day,
    cash: oneOf(payersFor(call), fields['settlementAccount']),
    isOdd: fields['oddLot'] === 'true',
  };
}

/** What the customer is to look at before he orders. */
function review(call: FormCall, draft: Draft) {
  // The check comes before the draft is parked, so one that is refused can't be confirmed.
  checkOrder(call.customer.books, draft);
  reviewed.review(call, draft);
  const { currency } = draft.cash;
  return {
    marketName: marketNames[draft.stock.market],
    amount: decimalText(worthOf(draft), currency),
    currency,
    feeList: feesOf(draft).map(({ name, amount }) => ({ name, amount: decimalText(amount, currency) })),
  };
}

/**
 * Shown as soon as STRUCTURE is among what the customer doesn't know, even if other things are
 * too.
 */
const ofDerivatives = {
  question:
    'This share is a derivative: it can lose all of its value in a short time. Do you know how such products work?',
  paragraphs: [
    'A warrant gives the right to buy a share at a fixed price until a fixed day.',
    'It moves several times as much as the share, up and down.',
    'After its last day it is worth nothing, unless the share costs more than that price.',
  ],
};

/**
 * Shown for anything else unknown.
 */
const ofFunds = {
  question: 'This is a fund that is traded like a share. Do you know how such funds work?',
  paragraphs: [
    'It holds what an index is made of, and rises and falls with it.',
    'Its price comes about on the exchange, and can differ from what the fund holds.',
    'What it costs each year is taken from what it holds.',
  ],
};

/** Nobody has to know what he only sells. */
const unknownTo = ({ customer }: FormCall, { account, stock, side }: Draft) =>
  side === 'BUY' ? unknownOf(customer, account, stock) : [];

/**
 * Answers with the review when nothing is unknown, which is so for every sale, and otherwise with
 * one of the two questions.
 */
function verify(call: FormCall) {
  const draft = draftOf(call);
  checkIdentification(call.customer.books, draft);
  const unknown = unknownTo(call, draft);
  if (unknown.length === 0) return review(call, draft);
  // Checked even though only a question follows, so that nobody answers it for an order that would
  // be refused anyway.
  checkOrder(call.customer.books, draft);
  return unknown.includes('STRUCTURE') ? ofDerivatives : ofFunds;
}

/**
 * Anything but Y is refused before the draft is built, and no knowledge is recorded.
 */
function answerQuestion(call: FormCall) {
  if (call.fields['keData'] !== 'Y')
    throw new Refusal('NO_KNOWLEDGE', 'You can buy such products once you know how they work.');
  // The draft is built anew from the form, as `verify` kept none, so the page has to send all
  // fields again. The local `kinds` hides the table of order kinds in this function.
  const draft = draftOf(call);
  const kinds = unknownTo(call, draft).map((one) => (one === 'ETF' ? 'etf' : 'derivative'));
  learn(call.customer, draft.account.relationship, kinds, 'OTHER');
  return review(call, draft);
}

/** What it has come to, once it is carried out: the market's price can be better than the customer's. */
function resultOf(order: StockOrder) {
  // An order that still waits adds no fields to the answer. For one carried out, the traded price
  // replaces the one asked for: 100 shares with a limit of 10 that went at 9.8 are worth 980, not
  // 1000, before any exchange.
  if (order.status !== 'EXECUTED') return {};
  const price = tradedAt(order);
  const { currency } = order.cash;
  return { price: price.toFixed(), amount: decimalText(worthOf({ ...order, price }), currency), currency };
}

const confirm = (call: FormCall) =>
  askForCode(call, () =>
    reviewed.confirm(call, (draft) => {
      // Placed from the parked draft, so the customer gets what he reviewed, and the form isn't
      // read again.
      const order = placeOrder(call.customer.books, draft);
      const { reference: orderReference, status: orderStatus } = order;
      return { orderReference, orderStatus, ...resultOf(order) };
    }),
  );

/**
 * Answers for a single share, but in a list, as the page expects holdings in the form of
 * `portfolioDetailsList`.
 */
function sellable({ customer: { books }, fields }: FormCall) {
  const stock = stockOf(fields['stockCode']);
  const quantity = sellableIn(books, books.account(fields['accountUuid']), stock);
  return {
    portfolioDetailsList: [{ stockCode: stock.code, sellableQty: quantity.toFixed() }],
  };
}

/** Customers order shares. */
export const trading: Answers = {
  ways: [
    { group: 'Wealth', label: 'Trade in shares', key: 'EBRK_TradeNow', isLegacy: true, shows: 'Trade Now' },
  ],
  forms: {
    'ebrkTradeRefresh/ktro_ebrk_tradesetuplandingrefresh': { getTrade: lists },
    'ebrkstockList/ktro_ebrk_tradesetupsellableqty': { getPortfolioHoldings: sellable },
    'ebrkTradeVerify/ktro_ebrk_tradeverify': { verifyTrade: verify, answerKne: answerQuestion },
    'ebrkTradeVerify/ktro_ebrk_tradeconfirm': { confirmTrade: confirm },
  },
  pages: {
    ebrkTradeRefresh: { action: 'EBRK/trade/flow.action' },
    ebrkTradeVerify: { action: 'EBRK/tradeVerify/flow.action' },
  },
};
