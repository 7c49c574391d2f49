/*
 * Ties the names of the time-deposit pages and providers to the modules that hold them, and
 * defines the domain from both maps. Each entry is a function around a dynamic import, so a module
 * is fetched only when one of its names is first asked for. The types of the same maps are merged
 * into `Providers` and `Pages`, so the names known to the type checker follow from the entries
 * here.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * `then` picks the class out of its module, so a loader resolves to the provider itself. Each key
 * becomes a member of `Providers` below.
 */
const providers = {
  TimeDeposit: () => import('./provider').then((m) => m.TimeDepositFdm),
  TimeDepositOffers: () => import('./offers-provider').then((m) => m.TimeDepositOffersFdm),
  TimeDepositReview: () => import('./review-provider').then((m) => m.TimeDepositReviewFdm),
  ManagedTimeDeposits: () => import('./manage-provider').then((m) => m.ManagedTimeDepositsFdm),
};

/**
 * The pages of one group share a module. Once the first of them has loaded it, the import of the
 * next is answered from the module cache.
 */
const loadPlan = () => import('./plan-pages');
const loadOffers = () => import('./offer-pages');
const loadReview = () => import('./review-pages');
const loadManaged = () => import('./manage-pages');

/**
 * The ids are plain strings that the pages repeat in `open(...)` and `layoutId`, so a renamed key
 * has to change there too. The export may be called differently: "review" loads `recap`. Nor does
 * the id tell the module: "lvq-pg-manage-timedeposit-successInfo" comes from the review pages, not
 * from those for managing deposits.
 */
const pages = {
  'lvq-pg-timedeposit-intro': () => loadPlan().then((m) => m.intro),
  'lvq-pg-timedeposit-about': () => loadPlan().then((m) => m.about),
  'lvq-pg-timedeposit-unavailable': () => loadPlan().then((m) => m.unavailable),
  'lvq-pg-timedeposit-no-rates': () => loadPlan().then((m) => m.noRates),
  'lvq-pg-timedeposit-no-active-account': () => loadPlan().then((m) => m.noActiveAccount),
  'lvq-pg-timedeposit-no-call-deposit': () => loadPlan().then((m) => m.noCallDeposit),
  'lvq-pg-timedeposit-relationship': () => loadPlan().then((m) => m.relationship),
  'lvq-pg-timedeposit-relationship-barred': () => loadPlan().then((m) => m.relationshipBarred),
  'lvq-pg-timedeposit-plan': () => loadPlan().then((m) => m.plan),
  'lvq-pg-timedeposit-currency': () => loadPlan().then((m) => m.currency),
  'lvq-pg-timedeposit-debit-currency': () => loadPlan().then((m) => m.debitCurrency),
  'lvq-pg-timedeposit-offer-applied': () => loadPlan().then((m) => m.offerApplied),
  'lvq-pg-timedeposit-debit-from': () => loadPlan().then((m) => m.debitFrom),
  'lvq-pg-timedeposit-rates-change': () => loadPlan().then((m) => m.ratesChange),
  'lvq-pg-timedeposit-care': () => loadPlan().then((m) => m.care),
  'lvq-pg-timedeposit-failed': () => loadPlan().then((m) => m.failed),

  'lvq-pg-timedeposit-offers': () => loadOffers().then((m) => m.all),
  'lvq-pg-timedeposit-offers-unlocked': () => loadOffers().then((m) => m.unlocked),
  'lvq-pg-timedeposit-offers-locked': () => loadOffers().then((m) => m.locked),
  'lvq-pg-timedeposit-offer': () => loadOffers().then((m) => m.offer),
  'lvq-pg-timedeposit-offer-currency': () => loadOffers().then((m) => m.offerCurrency),
  'lvq-pg-timedeposit-activity': () => loadOffers().then((m) => m.activity),

  'lvq-pg-timedeposit-auto-renew': () => loadReview().then((m) => m.autoRenew),
  'lvq-pg-timedeposit-transfer-to': () => loadReview().then((m) => m.transferTo),
  'lvq-pg-timedeposit-same-account': () => loadReview().then((m) => m.sameAccount),
  'lvq-pg-timedeposit-review': () => loadReview().then((m) => m.recap),
  'lvq-pg-timedeposit-information': () => loadReview().then((m) => m.information),
  'lvq-pg-timedeposit-success': () => loadReview().then((m) => m.success),
  'lvq-pg-manage-timedeposit-successInfo': () => loadReview().then((m) => m.summary),

  'lvq-pg-managedeposit-list': () => loadManaged().then((m) => m.deposits),
  'lvq-pg-managedeposit-unavailable': () => loadManaged().then((m) => m.unavailable),
  'lvq-pg-managedeposit-detail': () => loadManaged().then((m) => m.deposit),
  'lvq-pg-managedeposit-renewal': () => loadManaged().then((m) => m.renewal),
  'lvq-pg-managedeposit-tenor': () => loadManaged().then((m) => m.tenor),
};

/**
 * These have to be interfaces: declarations of an interface in several modules merge into one,
 * while a second type alias of the same name would be an error.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers put money away for a fixed time, at a fixed rate. */
export const timeDeposits = defineDomain({
  name: 'time-deposits',
  providers,
  pages,
  links: {
    LUMORA_KTREFRESH_TIME_DEPOSIT_BOOKING: ['lvq-pg-timedeposit-intro'],
    LUMORA_KTREFRESH_TIME_DEPOSIT_MANAGE: ['lvq-pg-managedeposit-list'],
  },
});
