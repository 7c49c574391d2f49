/*
 * Registers the personal loan domain: its providers, its pages and the links that lead into it.
 * Providers and pages are given as functions that import their module when called, so the loan
 * code is not loaded with this registration. Two families stand side by side, uplxsell for a new
 * loan and upltopup for more on a present one, each with its own provider and page module. The
 * same two objects also feed the type declarations, so the names exist once for both running code
 * and compiler.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * The keys are the names by which pages ask for a provider, as provider('UplXsell') does, so a key
 * and its uses have to change together.
 */
const providers = {
  UplXsell: () => import('./new-loan-provider').then((m) => m.UplXsellFdm),
  UplTopup: () => import('./top-up-provider').then((m) => m.UplTopupFdm),
};
/**
 * The keys are the page names that open and replace use, and links points at two of them. Many
 * entries import the same module, which is evaluated once and then reused. Members under loan or
 * payOut come from shared page builders, the others are exports of the module itself. A page that
 * is exported but has no entry here can't be opened by name.
 */
const pages = {
  'lvq-pg-uplxsell-100': () => import('./new-loan-pages').then((m) => m.loan.intro),
  'lvq-pg-uplxsell-160': () => import('./new-loan-pages').then((m) => m.loan.purpose),
  'lvq-pg-uplxsell-165': () => import('./new-loan-pages').then((m) => m.loan.purposes),
  'lvq-pg-uplxsell-170': () => import('./new-loan-pages').then((m) => m.applicant),
  'lvq-pg-uplxsell-175': () => import('./new-loan-pages').then((m) => m.list),
  'lvq-pg-uplxsell-200': () => import('./new-loan-pages').then((m) => m.loan.amount),
  'lvq-pg-uplxsell-210': () => import('./new-loan-pages').then((m) => m.loan.plans),
  'lvq-pg-uplxsell-220': () => import('./new-loan-pages').then((m) => m.loan.questions),
  'lvq-pg-uplxsell-300': () => import('./new-loan-pages').then((m) => m.payOut.payout),
  'lvq-pg-uplxsell-310': () => import('./new-loan-pages').then((m) => m.payOut.bank),
  'lvq-pg-uplxsell-360': () => import('./new-loan-pages').then((m) => m.payOut.mobile),
  'lvq-pg-uplxsell-320': () => import('./new-loan-pages').then((m) => m.payOut.banks),
  'lvq-pg-uplxsell-910': () => import('./new-loan-pages').then((m) => m.payOut.refused),
  'lvq-pg-uplxsell-payout-unavailable': () => import('./new-loan-pages').then((m) => m.payOut.unavailable),
  'lvq-pg-uplxsell-410': () => import('./new-loan-pages').then((m) => m.loan.schedule),
  'lvq-pg-uplxsell-600': () => import('./new-loan-pages').then((m) => m.loan.review),
  'lvq-pg-uplxsell-605': () => import('./new-loan-pages').then((m) => m.loan.terms),
  'lvq-pg-uplxsell-610': () => import('./new-loan-pages').then((m) => m.income),
  'lvq-pg-uplxsell-withdraw': () => import('./new-loan-pages').then((m) => m.withdraw),
  'lvq-pg-uplxsell-700': () => import('./new-loan-pages').then((m) => m.loan.paidOut),
  'lvq-pg-uplxsell-received': () => import('./new-loan-pages').then((m) => m.loan.received),
  'lvq-pg-uplxsell-declined': () => import('./new-loan-pages').then((m) => m.loan.declined),
  'lvq-pg-uplxsell-referred': () => import('./new-loan-pages').then((m) => m.referred),
  'lvq-pg-uplxsell-900': () => import('./new-loan-pages').then((m) => m.loan.refused),
  'lvq-pg-uplxsell-none': () => import('./new-loan-pages').then((m) => m.loan.none),
  'lvq-pg-uplxsell-unavailable': () => import('./new-loan-pages').then((m) => m.loan.unavailable),

  'lvq-pg-upltopup-100': () => import('./top-up-pages').then((m) => m.loan.intro),
  'lvq-pg-upltopup-160': () => import('./top-up-pages').then((m) => m.loan.purpose),
  'lvq-pg-upltopup-165': () => import('./top-up-pages').then((m) => m.loan.purposes),
  'lvq-pg-upltopup-170': () => import('./top-up-pages').then((m) => m.expenses),
  'lvq-pg-upltopup-200': () => import('./top-up-pages').then((m) => m.loan.amount),
  'lvq-pg-upltopup-210': () => import('./top-up-pages').then((m) => m.loan.plans),
  'lvq-pg-upltopup-220': () => import('./top-up-pages').then((m) => m.loan.questions),
  'lvq-pg-upltopup-300': () => import('./top-up-pages').then((m) => m.payOut),
  'lvq-pg-upltopup-payout-unavailable': () => import('./top-up-pages').then((m) => m.noPayOut),
  'lvq-pg-upltopup-410': () => import('./top-up-pages').then((m) => m.loan.schedule),
  'lvq-pg-upltopup-600': () => import('./top-up-pages').then((m) => m.loan.review),
  'lvq-pg-upltopup-605': () => import('./top-up-pages').then((m) => m.loan.terms),
  'lvq-pg-upltopup-700': () => import('./top-up-pages').then((m) => m.loan.paidOut),
  'lvq-pg-upltopup-received': () => import('./top-up-pages').then((m) => m.loan.received),
  'lvq-pg-upltopup-declined': () => import('./top-up-pages').then((m) => m.loan.declined),
  'lvq-pg-upltopup-900': () => import('./top-up-pages').then((m) => m.loan.refused),
  'lvq-pg-upltopup-none': () => import('./top-up-pages').then((m) => m.loan.none),
  'lvq-pg-upltopup-unavailable': () => import('./top-up-pages').then((m) => m.loan.unavailable),
};

/**
 * Adds to the interfaces of the core module by declaration merging, so the core need not import
 * this domain to know its names.
 */
declare module '#core/domains/names' {
  // These must be interfaces, as a type alias does not merge. The body is empty because the
  // members come from the object above: a new provider there is declared here by itself.
  interface Providers extends Loaded<typeof providers> {}
  // The same for pages. Since typeof reads just the types, the imports inside the functions are
  // not run by this.
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers borrow money on what they earn, or more on the loan that they have. */
export const personalLoan = defineDomain({
  name: 'personal-loan',
  providers,
  pages,
  links: {
    LUMORA_PERSONALLOAN: ['lvq-pg-uplxsell-100'],
    LUMORA_LOANTOPUP: ['lvq-pg-upltopup-100'],
  },
});
