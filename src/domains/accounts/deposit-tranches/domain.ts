/*
 * Registers the domain for booking certificates of deposit and for withdrawing from them early.
 * Each provider and page is a function that imports its module when called, so registering the
 * domain loads none of them. The same two objects serve twice: their types are merged into the
 * shared name lists, and defineDomain gets them at run time. A link leads to the page where its
 * flow starts.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * steps.ts asks for these providers by key, so a key renamed here must be renamed there too.
 */
const providers = {
  CertificateOfDeposit: () => import('./book-provider').then((m) => m.CertificateOfDepositFdm),
  ManagedCertificates: () => import('./manage-provider').then((m) => m.ManagedCertificatesFdm),
};

/**
 * Several pages share one loader. A repeated import() of a module gives the instance already
 * loaded, so a flow's next page fetches nothing anew.
 */
const loadBooking = () => import('./book-pages');
const loadManaged = () => import('./manage-pages');

/**
 * These keys are what open() and the links name. Both page modules export an unavailable, a review
 * and a failed, so the prefix tells the flows apart.
 */
const pages = {
  'lvq-pg-managecod-list': () => loadManaged().then((m) => m.certificates),
  'lvq-pg-managecod-unavailable': () => loadManaged().then((m) => m.unavailable),
  'lvq-pg-managecod-detail': () => loadManaged().then((m) => m.certificate),
  'lvq-pg-managecod-notice': () => loadManaged().then((m) => m.notice),
  'lvq-pg-managecod-withdraw': () => loadManaged().then((m) => m.withdrawal),
  'lvq-pg-managecod-review': () => loadManaged().then((m) => m.review),
  'lvq-pg-managecod-withdrawn': () => loadManaged().then((m) => m.withdrawn),
  'lvq-pg-managecod-failed': () => loadManaged().then((m) => m.failed),

  'lvq-pg-certificatedeposit-options': () => loadBooking().then((m) => m.options),
  'lvq-pg-certificatedeposit-unavailable': () => loadBooking().then((m) => m.unavailable),
  'lvq-pg-certificatedeposit-no-account': () => loadBooking().then((m) => m.noAccount),
  'lvq-pg-certificatedeposit-amount': () => loadBooking().then((m) => m.amount),
  'lvq-pg-certificatedeposit-transfer-from': () => loadBooking().then((m) => m.transferFrom),
  'lvq-pg-certificatedeposit-terms': () => loadBooking().then((m) => m.terms),
  'lvq-pg-certificatedeposit-fresh-fund': () => loadBooking().then((m) => m.freshFund),
  'lvq-pg-certificatedeposit-failed': () => loadBooking().then((m) => m.failed),
  'lvq-pg-certificatedeposit-review': () => loadBooking().then((m) => m.review),
  'lvq-pg-certificatedeposit-success': () => loadBooking().then((m) => m.success),
};

/**
 * This exists for the compiler alone. Taking the types from the objects keeps the known names in
 * step with what is registered.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers put new money into certificates of deposit, whose interest is paid as they wish. */
export const depositTranches = defineDomain({
  name: 'deposit-tranches',
  providers,
  pages,
  links: {
    LUMORA_KTREFRESH_CERTIFICATE_OF_DEPOSIT_MANAGE: ['lvq-pg-managecod-list'],
    LUMORA_KTREFRESH_CERTIFICATE_OF_DEPOSIT_BOOKING: ['lvq-pg-certificatedeposit-options'],
  },
});
