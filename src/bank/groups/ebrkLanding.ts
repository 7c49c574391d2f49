import { amount, flag, id, maybe, number, text } from '../fields';
import { settlementAccount, share, shareMarket } from '../records/legacy-stocks';
import type { FormRows } from '../rows';

/** Securities accounts with what is in them, in the legacy pages. All that concerns shares there is one flow. */
export const securitiesAccounts = {
  /** The customer's securities accounts and their markets, with which all else begins. */
  'ebrkLanding/ktro_ebrk_landing': {
    '': {
      reply: {
        /** Each with the markets on which it can trade. Empty: the customer has to open one first. */
        securityAccountList: [{ acctUuid: id, acctNumber: text, marketList: [shareMarket] }],
        /** All of those of which there is news. */
        marketList: [shareMarket],
        /** By which orders can be looked through. */
        orderStatusList: [{ orderStatusValue: id, orderStatusName: text }],
        /** What the news of the first market is about. */
        ebrkMarketNewsCategoryList: [text],
      },
    },
  },
  'ebrkLanding/ktro_common_noForm': {
    /** What an account is worth, and what can pay for its orders. */
    getAccountInfo: {
      fields: { accountUuid: text },
      reply: {
        /** What its shares are worth, market by market. */
        worthList: [{ marketName: text, worth: amount, currency: text }],
        settlementAccountList: [settlementAccount],
      },
    },
    /** The shares that the customer watches on a market. */
    getWatchList: {
      /** Without a list, the shares of all. */
      fields: { marketId: text, watchListId: maybe(text) },
      reply: {
        watchLists: [{ watchListId: id, watchListName: text }],
        /** Whose shares these are. Nothing for all lists. */
        watchListId: text,
        /** With the change since yesterday, in percent. */
        stockDetailsList: [{ ...share, lastPrice: amount, change: amount }],
      },
    },
  },
  /** One page of the shares that an account holds on a market. */
  'ebrkPortfolio/ktro_common_noForm': {
    getPortfolio: {
      fields: { accountUuid: text, marketName: text, pageId: text },
      reply: {
        portfolioDetailsList: [
          {
            ...share,
            stockCode: text,
            quantity: amount,
            sellableQty: amount,
            lastPrice: amount,
            change: amount,
            worth: amount,
          },
        ],
        lastPageId: number,
      },
    },
  },
  /** One page of what the customer's shares on a market ask of him. */
  'ebrkCorporateActions/ktro_ebrk_corporateactions': {
    getEvents: {
      fields: { accountUuid: text, marketId: text, pageId: text },
      reply: {
        /** What companies ask of those who hold their shares. */
        corporateEventList: [
          {
            eventId: text,
            /** "rights" or "dividend". */
            eventType: text,
            stockName: text,
            about: text,
            replyBy: text,
            availableQuantity: amount,
            optionList: [
              {
                optionId: id,
                optionName: text,
                /** The customer says how many. */
                hasQuantity: flag,
                /** Those in which it can be paid, where he has the choice. */
                currencyList: [text],
              },
            ],
            /** What he has said so far. */
            reply: { optionId: text, quantity: amount, optionCurrency: text },
          },
        ],
        lastPageId: number,
      },
    },
  },
  /** The customer's reply to one of these, in place of an earlier one. */
  'ebrkCorporateActions/ktro_common_noForm': {
    replyEvent: {
      fields: { eventId: text, optionId: text, quantity: maybe(text), optionCurrency: maybe(text) },
    },
  },
} as const satisfies FormRows;
