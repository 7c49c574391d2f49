import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = {
  SecuritiesAccountOpening: () => import('./provider').then((m) => m.SecuritiesAccountOpeningFdm),
};
const pages = {
  lvq_acq_hk_page2: () => import('./pages').then((m) => m.markets),
  lvq_acq_hk_page3: () => import('./pages').then((m) => m.investor),
  'lvq-pg-secacc-employed': () => import('./pages').then((m) => m.employed),
  'lvq-pg-secacc-option': () => import('./pages').then((m) => m.one),
  'lvq-pg-secacc-options': () => import('./pages').then((m) => m.several),
  'lvq-pg-secacc-review': () => import('./pages').then((m) => m.review),
  'lvq-pg-secacc-payers': () => import('./pages').then((m) => m.payers),
  'lvq-pg-secacc-opened': () => import('./pages').then((m) => m.opened),
  'lvq-pg-secacc-looked-at': () => import('./pages').then((m) => m.lookedAt),
  'lvq-pg-secacc-refused': () => import('./pages').then((m) => m.refused),
  'lvq-pg-secacc-present': () => import('./pages').then((m) => m.present),
  'lvq-pg-secacc-none': () => import('./pages').then((m) => m.none),
  'lvq-pg-secacc-unavailable': () => import('./pages').then((m) => m.unavailable),
};

declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers open an account for shares, with which the brokerage pages then trade. */
export const securitiesAccount = defineDomain({
  name: 'securities-account',
  providers,
  pages,
  links: { LUMORA_ACQEBROKERAGE: ['lvq_acq_hk_page2'] },
});
