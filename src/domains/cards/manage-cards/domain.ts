/*
 * Registers the card management area under one domain, with its providers, its pages and the two
 * links that lead into it. Both maps hold functions around dynamic imports, so building the domain
 * loads none of the modules behind them. The same maps feed the type system: their keys and loaded
 * types are merged into the shared name tables.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = {
  ManageCards: () => import('./provider').then((m) => m.ManageCardsFdm),
  DebitCard: () => import('./debit-card-provider').then((m) => m.DebitCardFdm),
  AccountLinkage: () => import('./linkage-provider').then((m) => m.AccountLinkageFdm),
};
/**
 * The keys are the names that `open` uses in the page files, so a key and the calls that open it
 * have to change together.
 */
const pages = {
  'lvq-pg-managecards-cards': () => import('./pages').then((m) => m.cards),
  'lvq-pg-managecards-accounts': () => import('./pages').then((m) => m.accounts),
  'lvq-pg-managecards-supplementary': () => import('./pages').then((m) => m.supplementary),
  'debit-func-list': () => import('./pages').then((m) => m.debitCard),
  'lvq-pg-cardlinkage-cards': () => import('./linkage-pages').then((m) => m.cards),
  'lvq-pg-cardlinkage-accounts': () => import('./linkage-pages').then((m) => m.accounts),
  'lvq-pg-cardlinkage-unavailable': () => import('./linkage-pages').then((m) => m.unavailable),
  'lvq-pg-cardlinkage-failed': () => import('./linkage-pages').then((m) => m.failed),
  'lvq-pg-cardlinkage-ineligible': () => import('./linkage-pages').then((m) => m.ineligible),
  'lvq-pg-cardlinkage-linked': () => import('./linkage-pages').then((m) => m.linked),
};

/**
 * Interface merging adds to the tables declared in names. Because the types come from the maps, a
 * new entry above needs no second declaration here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers see all their cards and accounts, and manage each. */
export const manageCards = defineDomain({
  name: 'manage-cards',
  providers,
  pages,
  links: {
    managecards: ['lvq-pg-managecards-cards'],
    LUMORA_CARDLINKAGE: ['lvq-pg-cardlinkage-cards'],
  },
});
