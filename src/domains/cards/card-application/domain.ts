/*
 * Ties the card application into the app: its provider, its pages by id, and the two links that
 * lead to the catalogue and to the credit line. Both maps hold import functions instead of the
 * things themselves, so the provider and the pages are fetched when one of these functions is
 * called.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { XsellAcquisition: () => import('./provider').then((m) => m.XsellAcquisitionFdm) };
/**
 * The ids are the ones that pages.ts hands to open(), and they don't all resemble the export
 * behind them: lvq-pg-xsell-refused gives notDone, and lvq-pg-xsell-ntb gives elsewhere.
 */
const pages = {
  'lvq-pg-xsell-catalogue': () => import('./pages').then((m) => m.catalogue),
  'lvq-pg-xsell-none': () => import('./pages').then((m) => m.none),
  'lvq-pg-xsell-begun': () => import('./pages').then((m) => m.begun),
  'lvq-pg-xsell-card': () => import('./pages').then((m) => m.card),
  'lvq-pg-xsell-line': () => import('./pages').then((m) => m.creditLine),
  'lvq-pg-xsell-line-held': () => import('./pages').then((m) => m.lineHeld),
  'lvq-pg-xsell-line-none': () => import('./pages').then((m) => m.lineNone),
  'lvq-pg-xsell-loans': () => import('./pages').then((m) => m.loans),
  'lvq-pg-xsell-choices': () => import('./pages').then((m) => m.choices),
  'lvq-pg-xsell-last': () => import('./pages').then((m) => m.last),
  'lvq-pg-xsell-terms': () => import('./pages').then((m) => m.terms),
  'lvq-pg-xsell-waiting': () => import('./pages').then((m) => m.waiting),
  'lvq-pg-xsell-method': () => import('./pages').then((m) => m.method),
  'lvq-pg-xsell-questions': () => import('./pages').then((m) => m.questions),
  'lvq-pg-xsell-employment': () => import('./pages').then((m) => m.employment),
  'lvq-pg-xsell-documents': () => import('./pages').then((m) => m.documents),
  'lvq-pg-xsell-review': () => import('./pages').then((m) => m.review),
  'lvq-pg-xsell-refused': () => import('./pages').then((m) => m.notDone),
  'lvq-pg-xsell-ntb': () => import('./pages').then((m) => m.elsewhere),
  'lvq-pg-xsell-booked': () => import('./pages').then((m) => m.booked),
  'lvq-pg-xsell-line-booked': () => import('./pages').then((m) => m.lineBooked),
  'lvq-pg-xsell-received': () => import('./pages').then((m) => m.received),
  'lvq-pg-xsell-declined': () => import('./pages').then((m) => m.declined),
};

/**
 * Interface merging adds this domain's entries to the shared types. They derive from the two maps
 * above, so a new page or provider needs no second entry here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers apply for a further credit card, or for a credit line. */
export const cardApplication = defineDomain({
  name: 'card-application',
  providers,
  pages,
  links: { LUMORA_APPLYCARD: ['lvq-pg-xsell-catalogue'], LUMORA_CREDITLINE: ['lvq-pg-xsell-line'] },
});
