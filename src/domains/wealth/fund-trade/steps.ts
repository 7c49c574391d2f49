import { open, provider } from '#lumora/builders';

export const trade = provider('MutualFundTrade');
export const account = provider('FundTradeAccount');
export const review = provider('FundTradeReview');
export const start = open('lvq-pg-mf-buy-relationship');

/** The bank has looked at the order: what the customer should know before he reviews it. */
export const looked = {
  concentration: open('lvq-pg-mf-buy-concentration'),
  recap: open('lvq-pg-mf-buy-review'),
} as const;

export const preprocessed = {
  openAccount: open('lvq-pg-mf-buy-account'),
  care: open('lvq-pg-mf-buy-care'),
  refused: open('lvq-pg-mf-buy-refused'),
  ...looked,
} as const;
