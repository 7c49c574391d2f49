import { addDays, today } from '#base/days';
import type { Answers, FormCall, FormStep } from '#stand-ins/bank/answer';
import { decimalText, plainDecimal } from '#stand-ins/bank/books/amounts';
import { cashAccounts, oneOf } from '#stand-ins/bank/books/cash-accounts';
import {
  checkOrder,
  type Draft,
  feesOf,
  marketNames,
  type OrderType,
  placeOrder,
  sellableIn,
  stockOf,
  worthOf,
} from '#stand-ins/bank/books/stocks';
import { askForCode } from '#stand-ins/bank/code-by-message';
import { orders } from '#stand-ins/bank/orders';
import { masked } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';
import { stepsBy } from '#stand-ins/bank/steps';

const reviewed = orders<Draft>();
const answered = remember((): { knowsDerivatives?: true } => ({}));

const lists: FormStep = (call) => {
  const gtdDateDeatail = { minDate: today(), maxDate: addDays(today(), 30) };
  const always = { subOrderType: '', actionTypeList: ['BUY', 'SELL'] };
  return {
    transID: 'ebrkTrade',
    orderTypeList: [
      {
        orderType: 'At my price',
        orderTypeId: 'L',
        subOrderActionMappingList: [{ ...always, gtdDetails: { gtdDateDeatail } }],
      },
      { orderType: "At the market's price", orderTypeId: 'M', subOrderActionMappingList: [always] },
      {
        orderType: 'To limit a loss',
        orderTypeId: 'S',
        subOrderActionMappingList: [
          { subOrderType: 'Stop limit', actionTypeList: ['SELL'], gtdDetails: { gtdDateDeatail } },
        ],
      },
    ],
    settlementAccountList: cashAccounts(call).map((account) => ({
      acctUuid: account.id,
      acctNumber: `${account.name} ${masked(account)}`,
      balInfo: [
        {
          balance: decimalText(call.customer.books.available(account), account.currency),
          currency: account.currency,
        },
      ],
    })),
  };
};

function draftOf(call: FormCall): Draft {
  const { fields, customer } = call;
  const type = fields['orderType'] as OrderType;
  const stock = stockOf(fields['stockCode']);
  const price = (field: string) => plainDecimal(fields[field], 3);
  return {
    account: customer.books.account(fields['accountUuid']),
    stock,
    side: fields['action'] === 'SELL' ? 'SELL' : 'BUY',
    type,
    quantity: plainDecimal(fields['quantity'], 0),
    price: type === 'M' ? plainDecimal(stock.price, 3) : price('price'),
    ...(type === 'S' && { trigger: price('stopLossPrice') }),
    goodTill: fields['goodTill'] || today(),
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
  const isNew = draft.stock.isDerivative && draft.side === 'BUY' && !answered(call.flow).knowsDerivatives;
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

const confirm: FormStep = (call) =>
  askForCode(call, () =>
    reviewed.confirm(call, (draft) => {
      const { reference, status } = placeOrder(call.customer.books, draft);
      return { transID: 'ebrkTradeDone', orderReference: reference, orderStatus: status };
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
