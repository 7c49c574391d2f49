/** Shares as the legacy pages have them. Markets go by their ids, "HK", or by their names. */
import { amount, id, text } from '../fields';

export const share = { stockName: text, stockCode: id, stockCurrency: text };

export const shareMarket = { marketId: id, marketName: text };

/** An account that pays for orders and gets the proceeds. */
export const settlementAccount = {
  acctUuid: id,
  acctNumber: text,
  /** The first entry is what can be spent. */
  balInfo: [{ balance: amount, currency: text }],
};
