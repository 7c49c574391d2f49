import { addDays, readDay, today } from '#base/days';
import type { Answers, FormCall, FormStep } from '#stand-ins/bank/answer';
import { decimalText, plainDecimal } from '#stand-ins/bank/books/amounts';
import { cashAccounts, oneOf } from '#stand-ins/bank/books/cash-accounts';
import { knowsDerivatives } from '#stand-ins/bank/books/knowledge';
import {
  checkOrder,
  type Draft,
  feesOf,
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
import { labelOf } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';
import { stepsBy } from '#stand-ins/bank/steps';

const reviewed = orders<Draft>();
const answered = remember((): { knowsDerivatives?: true } => ({}));

interface Kind {
  readonly name: string;
  readonly own?: string;
  readonly sides: readonly Draft['side'][];
  /** Orders of this kind wait for their price. */
  readonly waits: boolean;
}

/** Nobody can order here for an auction. */
type Offered = Exclude<OrderType, 'A'>;

const kinds: Readonly<Record<Offered, Kind>> = {
  L: { name: orderTypeNames.L, sides: ['BUY', 'SELL'], waits: true },
  M: { name: orderTypeNames.M, sides: ['BUY', 'SELL'], waits: false },
  S: { name: orderTypeNames.S, own: 'Stop limit', sides: ['SELL'], waits: true },
};

const isKind = (sent: unknown): sent is Offered => typeof sent === 'string' && Object.hasOwn(kinds, sent);

const lastDay = () => addDays(today(), 30);

/** First the one that the customer has chosen for the market. */
function payersFor(call: FormCall) {
  const { accountUuid, marketId = '' } = call.fields;
  const account = call.customer.books.accounts('investment').find(({ id }) => id === accountUuid);
  const usual = account?.settlement?.[marketId];
  return cashAccounts(call).toSorted((one, other) => Number(other === usual) - Number(one === usual));
}

const lists: FormStep = (call) => ({
  transID: 'ebrkTrade',
  orderTypeList: Object.entries(kinds).map(([orderTypeId, { name, own = '', sides, waits }]) => {
    const gtdDetails = waits ? { gtdDateDeatail: { minDate: today(), maxDate: lastDay() } } : undefined;
    const subOrderActionMappingList = [{ subOrderType: own, actionTypeList: sides, gtdDetails }];
    return { orderType: name, orderTypeId, subOrderActionMappingList };
  }),
  settlementAccountList: payersFor(call).map((account) => ({
    acctUuid: account.id,
    acctNumber: labelOf(account),
    balInfo: [
      {
        balance: decimalText(call.customer.books.available(account), account.currency),
        currency: account.currency,
      },
    ],
  })),
});

function draftOf(call: FormCall): Draft {
  const { fields, customer } = call;
  const { orderType: type, goodTill = '' } = fields;
  const side = fields['action'] === 'SELL' ? 'SELL' : 'BUY';
  if (!isKind(type) || !kinds[type].sides.includes(side))
    throw new Refusal('NO_SUCH_ORDER', 'Shares cannot be ordered like this.');
  const day = kinds[type].waits ? readDay(goodTill, 'YYYY-MM-DD') : today();
  if (!day || day < today() || day > lastDay())
    throw new Refusal('NO_SUCH_DAY', 'An order can wait for 30 days at most.');
  const stock = stockOf(fields['stockCode']);
  const price = (field: string) => plainDecimal(fields[field], 3);
  return {
    account: oneOf(customer.books.accounts('investment'), fields['accountUuid']),
    stock,
    side,
    type,
    quantity: plainDecimal(fields['quantity'], 0),
    price: type === 'M' ? plainDecimal(stock.price, 3) : price('price'),
    ...(type === 'S' && { trigger: price('stopLossPrice') }),
    goodTill: day,
    cash: oneOf(cashAccounts(call), fields['settlementAccount']),
    isOdd: fields['oddLot'] === 'true',
  };
}

/** What the customer is to look at before he orders. */
function review(call: FormCall, draft: Draft): object {
  checkOrder(call.customer.books, draft);
  reviewed.review(call, draft);
  const { currency } = draft.cash;
  return {
    transID: 'ebrkTradeVerify',
    marketName: marketNames[draft.stock.market],
    amount: decimalText(worthOf(draft), currency),
    currency,
    feeList: feesOf(draft).map(({ name, amount }) => ({ name, amount: decimalText(amount, currency) })),
  };
}

const question = {
  transID: 'ebrkKne',
  question:
    'This share is a derivative: it can lose all of its value in a short time. Do you know how such products work?',
  paragraphs: [
    'A warrant gives the right to buy a share at a fixed price until a fixed day.',
    'It moves several times as much as the share, up and down.',
    'After its last day it is worth nothing, unless the share costs more than that price.',
  ],
};

const verify: FormStep = (call) => {
  const draft = draftOf(call);
  const isKnown = () =>
    answered(call.flow).knowsDerivatives || knowsDerivatives(call.customer, draft.account.relationship);
  const isNew = draft.stock.isDerivative && draft.side === 'BUY' && !isKnown();
  if (!isNew) return review(call, draft);
  checkOrder(call.customer.books, draft);
  return question;
};

const answerQuestion: FormStep = (call) => {
  if (call.fields['keData'] !== 'Y')
    throw new Refusal('NO_KNOWLEDGE', 'You can trade in derivatives once you know how they work.');
  answered(call.flow).knowsDerivatives = true;
  return review(call, draftOf(call));
};

/** What it has come to, once it is carried out: the market's price can be better than the customer's. */
function resultOf(order: StockOrder) {
  if (order.status !== 'EXECUTED') return {};
  const price = tradedAt(order);
  const { currency } = order.cash;
  return { price: price.toFixed(), amount: decimalText(worthOf({ ...order, price }), currency), currency };
}

const confirm: FormStep = (call) =>
  askForCode(call, () =>
    reviewed.confirm(call, (draft) => {
      const order = placeOrder(call.customer.books, draft);
      const { reference: orderReference, status: orderStatus } = order;
      return { transID: 'ebrkTradeDone', orderReference, orderStatus, ...resultOf(order) };
    }),
  );

const sellable: FormStep = ({ customer: { books }, fields }) => {
  const stock = stockOf(fields['stockCode']);
  const quantity = sellableIn(books, books.account(fields['accountUuid']), stock);
  return {
    transID: 'ebrkSellable',
    portfolioDetailsList: [{ stockCode: stock.code, sellableQty: quantity.toFixed() }],
  };
};

/** Customers order shares. */
export const trading: Answers = {
  ways: [
    { group: 'Wealth', label: 'Trade in shares', key: 'EBRK_TradeNow', isLegacy: true, shows: 'Trade now' },
  ],
  pages: {
    ebrkTradeRefresh: { action: 'EBRK/trade/flow.action', step: stepsBy({ getTrade: lists }) },
    ebrkSellable: { action: 'EBRK/sellable/flow.action', step: stepsBy({ getPortfolioHoldings: sellable }) },
    ebrkTradeVerify: {
      action: 'EBRK/tradeVerify/flow.action',
      step: stepsBy({ verifyTrade: verify, answerKne: answerQuestion, confirmTrade: confirm }),
    },
  },
};
