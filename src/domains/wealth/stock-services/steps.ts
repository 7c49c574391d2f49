import { open, provider } from '#lumora/builders';

export const services = provider('StockServices');
export const trade = provider('StockTrade');
export const searching = provider('StockSearch');
export const agreeing = provider('StockAgreements');
export const knowing = provider('StockKnowledge');
export const confirming = provider('StockTradeConfirm');
export const start = open('LVQ_STOCKSERVICES_TRADENOW');
/** All that he has ordered so far. */
export const orders = open('LVQ_STOCKSERVICES_TRADESTATUS');

/** The bank has looked at the order. */
export const preprocessed = {
  care: open('lvq-pg-tradenow-care'),
  review: open('lvq-pg-tradenow-preconfirm'),
  refused: open('lvq-pg-tradenow-refused'),
} as const;
