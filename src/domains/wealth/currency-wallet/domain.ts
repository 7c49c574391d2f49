/*
 * Registers the wallet with the app: its providers, its pages, the links that lead to them and the
 * routes of its screens. Providers, pages and screens are given as functions that import their
 * module, so their code is loaded only when one is asked for. The keys of the first two maps are
 * the names by which builders such as provider and open refer to them. The same maps also feed the
 * type declarations, which keeps names and loaders in step.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';
import { signedOn } from '#core/sign-on/signed-on';

/**
 * A key has to match the string given to provider in the page files, while the class behind it may
 * be named otherwise.
 */
const providers = {
  MultiCurrencyWallet: () => import('./provider').then((m) => m.MultiCurrencyWalletFdm),
  WalletSwitches: () => import('./switches-provider').then((m) => m.WalletSwitchesFdm),
  WalletCurrencies: () => import('./currencies-provider').then((m) => m.WalletCurrenciesFdm),
  NewWalletCurrency: () => import('./addition-provider').then((m) => m.NewWalletCurrencyFdm),
};
/**
 * Each ID leads to one exported page. Several IDs share a module, which the runtime loads once and
 * then reuses. A renamed export has to change here as well, and a renamed ID also wherever open or
 * replace uses it.
 */
const pages = {
  'lvq-pg-nomara-landing': () => import('./pages').then((m) => m.landing),
  'lvq-pg-nomara-no-card': () => import('./pages').then((m) => m.noCard),
  'lvq-pg-nomara-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-nomara-benefits': () => import('./pages').then((m) => m.benefits),
  'lvq-pg-nomara-known': () => import('./pages').then((m) => m.known),
  'lvq-pg-nomara-unfit': () => import('./switches-pages').then((m) => m.unfit),
  'lvq-pg-nomara-cards': () => import('./pages').then((m) => m.cards),
  'lvq-pg-nomara-account': () => import('./switches-pages').then((m) => m.account),
  'lvq-pg-nomara-confirm': () => import('./switches-pages').then((m) => m.confirm),
  'lvq-pg-nomara-enabled': () => import('./switches-pages').then((m) => m.enabled),
  'lvq-pg-nomara-not-enabled': () => import('./switches-pages').then((m) => m.notEnabled),
  'lvq-pg-nomara-top-up': () => import('./switches-pages').then((m) => m.topUp),
  'lvq-pg-nomara-top-up-on': () => import('./switches-pages').then((m) => m.topUpOn),
  'lvq-pg-nomara-top-up-off': () => import('./switches-pages').then((m) => m.topUpOff),
  'lvq-pg-nomara-top-up-failed': () => import('./switches-pages').then((m) => m.topUpFailed),
  'lvq-pg-nomara-end': () => import('./switches-pages').then((m) => m.end),
  'lvq-pg-nomara-ended': () => import('./switches-pages').then((m) => m.ended),
  'lvq-pg-nomara-busy': () => import('./switches-pages').then((m) => m.busy),
  'lvq-pg-nomara-not-ended': () => import('./switches-pages').then((m) => m.notEnded),
  'lvq-pg-nomara-not-ended-at-all': () => import('./switches-pages').then((m) => m.notEndedAtAll),
  'lvq-pg-nomara-currencies': () => import('./currencies-pages').then((m) => m.currencies),
  'lvq-pg-nomara-currency': () => import('./currencies-pages').then((m) => m.currency),
  'lvq-pg-nomara-link': () => import('./currencies-pages').then((m) => m.link),
  'lvq-pg-nomara-not-linked': () => import('./currencies-pages').then((m) => m.notLinked),
  'lvq-pg-nomara-add': () => import('./addition-pages').then((m) => m.add),
  'lvq-pg-nomara-help': () => import('./addition-pages').then((m) => m.help),
  'lvq-pg-nomara-rate': () => import('./addition-pages').then((m) => m.rate),
  'lvq-pg-nomara-added': () => import('./addition-pages').then((m) => m.added),
  'lvq-pg-nomara-not-added': () => import('./addition-pages').then((m) => m.notAdded),
};

/**
 * This merges the keys above into the app's shared lists of names, so a new entry in either map
 * becomes known to the types without a second registration.
 */
declare module '#core/domains/names' {
  // These have to be interfaces, since a type alias can't be merged with a declaration in another
  // module.
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** A debit card pays in foreign currencies from the customer's own accounts: on design-system pages, and on screens. */
export const currencyWallet = defineDomain({
  name: 'currency-wallet',
  providers,
  pages,
  links: {
    LUMORA_QXP_LANDING_PAGE: ['lvq-pg-nomara-landing'],
    QXPEFXMARKETINGSCREEN: ['lvq-pg-nomara-benefits'],
    QXPEFXADDCURRENCY: ['lvq-pg-nomara-landing', 'lvq-pg-nomara-add'],
  },
  routes: [
    {
      path: 'nwallet/nwallet-enrollment-100',
      data: { link: 'NWALLET' },
      canActivate: [signedOn],
      // The guard runs before the component is loaded, so the screen's code isn't fetched for a
      // visitor whom signedOn turns away.
      loadComponent: () => import('./screens/enable').then((screen) => screen.WalletEnrolmentComponent),
    },
    {
      path: 'nwallet/nwallet-settings-100',
      data: { link: 'R47NwalletSettingsPage' },
      canActivate: [signedOn],
      // The link name of this route is the one that the landing page hands to toScreen for its
      // settings, so both have to change together.
      loadComponent: () => import('./screens/settings').then((screen) => screen.WalletSettingsComponent),
    },
    {
      path: 'nwallet/nwallet-balances-100',
      canActivate: [signedOn],
      // Unlike the two routes above, this one carries no link name and is registered by its path
      // alone.
      loadComponent: () => import('./screens/balances').then((screen) => screen.WalletBalancesComponent),
    },
  ],
});
