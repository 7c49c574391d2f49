/*
 * Registers paying by card as one domain: its routes, the providers and pages that are loaded by
 * name, and the link that leads to its start page. Both maps pair a name with a function that
 * imports a module, and none of these imports runs until its function is called. The maps serve
 * twice: defineDomain receives them as values, while the module declaration takes their types, so
 * the names known to the compiler follow from the same entries that are registered.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';
import { manageRoutes } from './manage/routes';
import { setUpRoutes } from './set-up/routes';

/**
 * Each function picks one export of its module, so its promise gives that export and not the whole
 * module.
 */
const providers = {
  Tollway: () => import('./pages/recipient-provider').then((m) => m.TollwayFdm),
  TollwayTerms: () => import('./pages/terms-provider').then((m) => m.TollwayTermsFdm),
  TollwayReview: () => import('./pages/review-provider').then((m) => m.TollwayReviewFdm),
  TollwayManage: () => import('./pages/manage-provider').then((m) => m.TollwayManageFdm),
};
/**
 * The set-up pages share one module and the management pages another. A module is loaded once
 * however often it is imported, so the first set-up page asked for brings the code of all of them.
 * The key is what a page is asked for by and needn't resemble the export: 'lvq-pg-tollway-review'
 * gives confirm, 'lvq-pg-tollway-terms' gives conditions. Renaming an export means changing its
 * entry here, but the key can stay.
 */
const pages = {
  'lvq-pg-tollway-start': () => import('./pages/set-up-pages').then((m) => m.landing),
  'lvq-pg-tollway-ineligible': () => import('./pages/set-up-pages').then((m) => m.ineligible),
  'lvq-pg-tollway-unavailable': () => import('./pages/set-up-pages').then((m) => m.unavailable),
  'lvq-pg-tollway-questions': () => import('./pages/set-up-pages').then((m) => m.questions),
  'lvq-pg-tollway-purpose-payees': () => import('./pages/set-up-pages').then((m) => m.payeePurposes),
  'lvq-pg-tollway-purpose-bills': () => import('./pages/set-up-pages').then((m) => m.billPurposes),
  'lvq-pg-tollway-purpose': () => import('./pages/set-up-pages').then((m) => m.purpose),
  'lvq-pg-tollway-other': () => import('./pages/set-up-pages').then((m) => m.others),
  'lvq-pg-tollway-payee': () => import('./pages/set-up-pages').then((m) => m.payee),
  'lvq-pg-tollway-details': () => import('./pages/set-up-pages').then((m) => m.recipient),
  'lvq-pg-tollway-about-account': () => import('./pages/set-up-pages').then((m) => m.aboutAccount),
  'lvq-pg-tollway-about-iban': () => import('./pages/set-up-pages').then((m) => m.aboutIban),
  'lvq-pg-tollway-suspicious': () => import('./pages/set-up-pages').then((m) => m.suspicious),
  'lvq-pg-tollway-options': () => import('./pages/set-up-pages').then((m) => m.options),
  'lvq-pg-tollway-amount': () => import('./pages/set-up-pages').then((m) => m.amount),
  'lvq-pg-tollway-rewards': () => import('./pages/set-up-pages').then((m) => m.rewards),
  'lvq-pg-tollway-schedule': () => import('./pages/set-up-pages').then((m) => m.schedule),
  'lvq-pg-tollway-day': () => import('./pages/set-up-pages').then((m) => m.day),
  'lvq-pg-tollway-frequency': () => import('./pages/set-up-pages').then((m) => m.frequency),
  'lvq-pg-tollway-end': () => import('./pages/set-up-pages').then((m) => m.end),
  'lvq-pg-tollway-fee': () => import('./pages/set-up-pages').then((m) => m.fee),
  'lvq-pg-tollway-about-fee': () => import('./pages/set-up-pages').then((m) => m.aboutFee),
  'lvq-pg-tollway-plans': () => import('./pages/set-up-pages').then((m) => m.plans),
  'lvq-pg-tollway-instalments': () => import('./pages/set-up-pages').then((m) => m.instalments),
  'lvq-pg-tollway-key-facts': () => import('./pages/set-up-pages').then((m) => m.keyFacts),
  'lvq-pg-tollway-review': () => import('./pages/set-up-pages').then((m) => m.confirm),
  'lvq-pg-tollway-terms': () => import('./pages/set-up-pages').then((m) => m.conditions),
  'lvq-pg-tollway-refused': () => import('./pages/set-up-pages').then((m) => m.refused),
  'lvq-pg-tollway-confirmation': () => import('./pages/set-up-pages').then((m) => m.confirmation),
  'lvq-pg-tollway-list': () => import('./pages/manage-pages').then((m) => m.list),
  'lvq-pg-tollway-no-list': () => import('./pages/manage-pages').then((m) => m.noList),
  'lvq-pg-tollway-instruction': () => import('./pages/manage-pages').then((m) => m.instruction),
  'lvq-pg-tollway-repayment': () => import('./pages/manage-pages').then((m) => m.repayment),
  'lvq-pg-tollway-cancel': () => import('./pages/manage-pages').then((m) => m.cancel),
  'lvq-pg-tollway-cancelled': () => import('./pages/manage-pages').then((m) => m.cancelled),
  'lvq-pg-tollway-not-cancelled': () => import('./pages/manage-pages').then((m) => m.notCancelled),
  'lvq-pg-tollway-again': () => import('./pages/manage-pages').then((m) => m.again),
};

/**
 * Merges into the interfaces of the core module. This exists for the compiler only and leaves
 * nothing at run time; the registration itself is the call to defineDomain.
 */
declare module '#core/domains/names' {
  // It has to be an interface, since a type alias can't merge with a declaration elsewhere. The
  // body stays empty because the members come from the type of the map, so a new entry above needs
  // no edit here.
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers pay people and companies who take no cards from their credit cards. */
export const payByCard = defineDomain({
  name: 'pay-by-card',
  routes: [...setUpRoutes, ...manageRoutes],
  providers,
  pages,
  links: { LUMORA_PAYBYCARD: ['lvq-pg-tollway-start'] },
});
