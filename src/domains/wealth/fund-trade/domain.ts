/*
 * Announces the purchase of a fund to the app: its providers, its pages and the link that leads
 * into it. Each entry is a function that imports its module when called and picks one export, so
 * nothing of the domain is loaded by this list alone. The types of both lists are merged into the
 * app's names, so the objects here are the one place in which to add a provider or a page.
 * `LUMORA_FUNDBUY` starts at the choice of the relationship.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * The keys are the names under which providers are known to the app; the classes behind them may
 * be called otherwise, as `FundTradeCheckFdm` is.
 */
const providers = {
  FundTradeInvestor: () => import('./investor-provider').then((m) => m.FundTradeInvestorFdm),
  MutualFundTrade: () => import('./order-provider').then((m) => m.MutualFundTradeFdm),
  FundTradeAccount: () => import('./account-provider').then((m) => m.FundTradeAccountFdm),
  FundTradeCheck: () => import('./check-provider').then((m) => m.FundTradeCheckFdm),
  FundTradeReview: () => import('./review-provider').then((m) => m.FundTradeReviewFdm),
};

/**
 * One loader for each module of pages. An imported module is evaluated once, so after the first
 * page of a group the others come from the same loaded module.
 */
const loadOrder = () => import('./order-pages');
const loadOpening = () => import('./opening-pages');
const loadCheck = () => import('./check-pages');
const loadReview = () => import('./review-pages');

/**
 * The keys are the ids that steps such as `open('lvq-pg-mf-buy-terms')` use, so a new id has to be
 * changed there as well. The export behind an id may bear quite another name:
 * `lvq-pg-mf-buy-waarr` shows `tooRisky`, and `lvq-pg-mf-buy-failed` comes from the check pages
 * although it stands among those of the review.
 */
const pages = {
  'lvq-pg-mf-buy-relationship': () => loadOrder().then((m) => m.relationship),
  'lvq-pg-mf-buy-unavailable': () => loadOrder().then((m) => m.unavailable),
  'lvq-pg-mf-buy-not-recommended': () => loadOrder().then((m) => m.notRecommended),
  'lvq-pg-mf-buy-no-payer': () => loadOrder().then((m) => m.noPayer),
  'lvq-pg-mf-buy': () => loadOrder().then((m) => m.amounts),
  'lvq-pg-mf-buy-payer': () => loadOrder().then((m) => m.payers),
  'lvq-pg-mf-buy-debit-date': () => loadOrder().then((m) => m.debitDate),
  'lvq-pg-mf-buy-end-date': () => loadOrder().then((m) => m.endDate),
  'lvq-pg-mf-buy-last-day': () => loadOrder().then((m) => m.lastDay),
  'lvq-pg-mf-buy-promotion': () => loadOrder().then((m) => m.promotion),

  'lvq-pg-mf-buy-account': () => loadOpening().then((m) => m.openAccount),
  'lvq-pg-mf-buy-account-link': () => loadOpening().then((m) => m.linkedAccounts),
  'lvq-pg-mf-buy-account-none': () => loadOpening().then((m) => m.noLocalAccount),
  'lvq-pg-mf-buy-account-failed': () => loadOpening().then((m) => m.notOpened),
  'lvq-pg-mf-buy-account-untaken': () => loadOpening().then((m) => m.untaken),
  'lvq-pg-mf-buy-account-opened': () => loadOpening().then((m) => m.opened),

  'lvq-pg-mf-buy-keyfact': () => loadCheck().then((m) => m.keyFacts),
  'lvq-pg-mf-buy-terms': () => loadCheck().then((m) => m.terms),
  'lvq-pg-mf-buy-care': () => loadCheck().then((m) => m.care),
  'lvq-pg-mf-buy-concentration': () => loadCheck().then((m) => m.concentration),
  'lvq-pg-mf-buy-refused': () => loadCheck().then((m) => m.refused),
  'lvq-pg-mf-buy-waarr': () => loadCheck().then((m) => m.tooRisky),
  'lvq-pg-mf-buy-tenure': () => loadCheck().then((m) => m.tooLong),
  'lvq-pg-mf-buy-currency': () => loadCheck().then((m) => m.otherCurrency),
  'lvq-pg-mf-buy-review': () => loadReview().then((m) => m.recap),
  'lvq-pg-mf-buy-review-doc-expand': () => loadReview().then((m) => m.documents),
  'lvq-pg-mf-buy-to-be-checked': () => loadReview().then((m) => m.toBeChecked),
  'lvq-pg-mf-buy-horizon': () => loadReview().then((m) => m.horizon),
  'lvq-pg-mf-buy-failed': () => loadCheck().then((m) => m.notPlaced),
  'lvq-pg-mf-buy-confirm': () => loadReview().then((m) => m.placed),
  'lvq-pg-mf-buy-confirm-part': () => loadReview().then((m) => m.partlyPlaced),
  'lvq-pg-mf-buy-confirm-none': () => loadReview().then((m) => m.nothingPlaced),
  'lvq-pg-mf-buy-confirm-summary-expand': () => loadReview().then((m) => m.summary),
};

/**
 * Works by declaration merging: the interfaces take their members from the two objects above, so
 * no name has to be written twice.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers buy the fund at which they look, from its page on. */
export const fundTrade = defineDomain({
  name: 'fund-trade',
  providers,
  pages,
  links: { LUMORA_FUNDBUY: ['lvq-pg-mf-buy-relationship'] },
});
