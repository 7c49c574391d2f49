import { open, provider, tagged } from '#lumora/builders';
import { taps } from './tags';
import { orderText } from './texts';

export const investor = provider('FundTradeInvestor');
export const trade = provider('MutualFundTrade');
export const account = provider('FundTradeAccount');
export const check = provider('FundTradeCheck');
export const review = provider('FundTradeReview');
export const start = open('lvq-pg-mf-buy-relationship');
/** Whoever comes back from where he has put something right finds his order there. Without one, it leads to the start. */
export const amounts = open('lvq-pg-mf-buy');

/** For the pages on which customers decide. Back from the questions, they find their order. */
export const askable = {
  action: {
    icon: 'c-question',
    label: orderText.Lbl_Questions,
    onTap: tagged(taps.questions, open('lvq-pg-mutualfund-faq')),
  },
} as const;

/** The bank has looked at the order: what the customer should know before he reviews it. */
export const looked = {
  concentration: open('lvq-pg-mf-buy-concentration'),
  recap: open('lvq-pg-mf-buy-review'),
} as const;

export const preprocessed = {
  openAccount: open('lvq-pg-mf-buy-account'),
  care: open('lvq-pg-mf-buy-care'),
  noPayer: open('lvq-pg-mf-buy-no-payer'),
  refused: open('lvq-pg-mf-buy-refused'),
  WAARR: open('lvq-pg-mf-buy-waarr'),
  TENURE: open('lvq-pg-mf-buy-tenure'),
  REFERENCE_CURRENCY: open('lvq-pg-mf-buy-currency'),
  ...looked,
} as const;

/** What can keep him from the amounts. */
export const payerless = {
  none: open('lvq-pg-mf-buy-no-payer'),
  untaken: open('lvq-pg-mf-buy-account-untaken'),
} as const;
