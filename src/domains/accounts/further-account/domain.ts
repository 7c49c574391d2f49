/*
 * Registers the pages and providers for opening a further account, along with the two links that
 * lead into them. Each map entry is a function around a dynamic import, so a module loads when its
 * entry is first called and not when this registration is evaluated. The same two maps feed both
 * `defineDomain` and the app-wide name types, which keeps what is registered and what the types
 * know in step.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * The keys are the names that pages hand to `provider(...)`, as `provider('AccountOffers')` does
 * on the offer pages. Renaming one means changing those calls, too.
 */
const providers = {
  Qjvaccountopening: () => import('./provider').then((m) => m.QjvaccountopeningFdm),
  FurtherAccountApplication: () =>
    import('./application-provider').then((m) => m.FurtherAccountApplicationFdm),
  AccountOffers: () => import('./offer-provider').then((m) => m.AccountOffersFdm),
};
/**
 * Entries may share a module: `wealthOptions` supplies three pages from one import. The keys are
 * what `open(...)` and the links below refer to.
 */
const pages = {
  'lvq-pg-accountoffer-landing': () => import('./offer-pages').then((m) => m.landing),
  'lvq-pg-accountoffer-benefits': () => import('./offer-pages').then((m) => m.benefits),
  'lvq-pg-accountoffer-none': () => import('./offer-pages').then((m) => m.none),
  'lvq-pg-accountoffer-unavailable': () => import('./offer-pages').then((m) => m.unavailable),
  'lvq-pg-aao-products': () => import('./pages').then((m) => m.products),
  'lvq-pg-aao-none': () => import('./pages').then((m) => m.none),
  'lvq-pg-aao-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-aao-product': () => import('./pages').then((m) => m.product),
  'lvq-pg-aao-sow': () => import('./application-pages').then((m) => m.wealth),
  'lvq-pg-aao-sow-option': () => import('./application-pages').then((m) => m.wealthOptions.one),
  'lvq-pg-aao-sow-options': () => import('./application-pages').then((m) => m.wealthOptions.several),
  'lvq-pg-aao-sow-day': () => import('./application-pages').then((m) => m.wealthOptions.day),
  'lvq-pg-aao-cannabis': () => import('./application-pages').then((m) => m.cannabis),
  'lvq-pg-aao-cannabis-confirm': () => import('./application-pages').then((m) => m.cannabisConfirmation),
  'lvq-pg-aao-refused': () => import('./application-pages').then((m) => m.refused),
  'lvq-pg-aao-opened': () => import('./application-pages').then((m) => m.opened),
  'lvq-pg-aao-looked-at': () => import('./application-pages').then((m) => m.lookedAt),
  'lvq-pg-aao-sent': () => import('./application-pages').then((m) => m.sent),
};

/**
 * Merging the types of both maps into the shared interfaces means that a new entry above needs no
 * second declaration here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers open a further account beside those that they have. A link may bring them an offer for one. */
export const furtherAccount = defineDomain({
  name: 'further-account',
  providers,
  pages,
  links: {
    LUMORA_FURTHERACCOUNT: ['lvq-pg-aao-products'],
    LUMORA_ACCOUNTOFFER: ['lvq-pg-accountoffer-landing'],
  },
});
