import { amount, anything, flag, maybe, number, text, word } from '../fields';
import { settlementAccount, share } from '../records/legacy-stocks';
import type { FormRows } from '../rows';

const side = word('BUY', 'SELL');

/** As the customer has filled it in. */
const order = {
  accountUuid: text,
  marketName: text,
  action: side,
  stockCode: text,
  stockInitials: text,
  lastPrice: maybe(text),
  sellableQty: text,
  totalBuyingPower: maybe(text),
  /** The `orderTypeId` and the `subOrderType` of what he has chosen. */
  orderType: text,
  subOrderType: text,
  quantity: text,
  /** Nothing at the market's price. */
  price: maybe(text),
  /** At which a stop-loss order is set off. */
  stopLossPrice: maybe(text),
  goodTill: maybe(text),
  settlementAccount: text,
  /** He wants another number than the share is usually traded in. */
  oddLot: flag,
};

const review = {
  marketName: text,
  /** What all of it comes to, without the fees. */
  amount,
  currency: text,
  feeList: [{ name: text, amount }],
};

/** What a customer has to know who buys such a share, and the question whether he does. */
const knowledge = { question: text, paragraphs: [text] };

const orderStatus = word('PENDING', 'EXECUTED', 'CANCELLED', 'EXPIRED');

/** The entry of the list goes back whole, as it has come. */
const listed = { '*': maybe(anything), accUuid: text };

/** Orders for shares, in the legacy pages. */
export const shareOrders = {
  /** What an order can be like on this market, and what can pay for it. */
  'ebrkTradeRefresh/ktro_ebrk_tradesetuplandingrefresh': {
    getTrade: {
      fields: { accountUuid: maybe(text), marketName: maybe(text) },
      reply: {
        /** "highRiskTransaction": the customer has to show first that it is him. */
        transID: text,
        orderTypeList: [
          {
            orderType: text,
            /** "S" is a stop-loss order, "M" one at the market's price. */
            orderTypeId: text,
            subOrderActionMappingList: [
              {
                /** Empty where there is only one of the kind. */
                subOrderType: text,
                actionTypeList: [side],
                /** The days until which the order can wait. */
                gtdDetails: { gtdDateDeatail: { minDate: text, maxDate: text } },
              },
            ],
          },
        ],
        settlementAccountList: [settlementAccount],
      },
    },
  },
  'ebrkstockList/ktro_ebrk_tradesetupstocklist': {
    /** Finds shares by a part of the name or of the code. */
    getStockDetails: {
      fields: { stockName: text, accountUuid: text, marketId: text },
      reply: { stockDetailsList: [share] },
    },
  },
  /** How many of a share the customer can sell. */
  'ebrkstockList/ktro_ebrk_tradesetupsellableqty': {
    getPortfolioHoldings: {
      fields: { accountUuid: text, marketName: text, stockCode: text, pageId: text },
      /** No list: the customer has none of it. */
      reply: { portfolioDetailsList: [{ stockCode: text, sellableQty: amount }] },
    },
  },
  'ebrkTradeVerify/ktro_ebrk_tradeverify': {
    /** Reviews an order. Nothing is placed yet. */
    verifyTrade: { fields: order, reply: { ...review, ...knowledge } },
    /** His answer, where the review has asked whether he knows such shares. "Y": he does. There may be more to ask. */
    answerKne: { fields: { ...order, keData: text }, reply: { ...review, ...knowledge } },
  },
  /** Places the order that was reviewed. */
  'ebrkTradeVerify/ktro_ebrk_tradeconfirm': {
    confirmTrade: {
      reply: {
        orderReference: text,
        orderStatus,
        /** Once it is carried out: of one share, and of all without the fees. */
        price: amount,
        amount,
        currency: text,
      },
    },
  },
  /** One page of an account's orders. */
  'ebrkTradeStatus/ktro_ebrk_tradestatus': {
    getTradeStatus: {
      fields: { accountUuid: text, orderStatusValue: maybe(text), pageId: text },
      reply: {
        tradeOrderStatusDetailsList: [
          {
            stockName: text,
            stockCode: text,
            stockCurrency: text,
            orderReference: text,
            lotSize: amount,
            action: side,
            orderType: text,
            quantity: amount,
            price: amount,
            stopLossPrice: amount,
            /** Once it is carried out: the market's price can be better than the customer's. */
            tradedPrice: amount,
            orderDate: text,
            goodTill: text,
            /** Pays, or gets the proceeds. */
            settlementAccount: text,
            orderStatus,
            /** Of a sale: how many it could be for. */
            sellableQty: amount,
          },
        ],
        lastPageId: number,
      },
    },
  },
  'ebrkTradeStatus/ktro_common_noForm': {
    /** Cancels an order that still waits. `deleteFlag` is "C". */
    cancelOrder: { fields: { ...listed, deleteFlag: text } },
    /** Reviews another quantity or price. Nothing is changed yet. `newPrice` is empty where the order has none. */
    verifyChange: { fields: { ...listed, newQuantity: text, newPrice: text }, reply: review },
    /** Changes the order as reviewed. */
    confirmChange: { reply: { orderStatus } },
  },
} as const satisfies FormRows;
