/*
 * Ties the names of the money-puller providers and pages to functions that import their modules,
 * and registers them as one domain. The pages fall into three groups, for payers, for pulling and
 * for requests, with a page module and a provider module for each group. A module is imported when
 * its function is called, not when the domain is defined. The names are what provider, open and
 * replace take in the page files, so a renamed key has to be changed there too.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * The part after "then" has to name an export of the module, as MoneyPullerPayersFdm is one of
 * payers-provider.
 */
const providers = {
  MoneyPullerPayers: () => import('./payers-provider').then((m) => m.MoneyPullerPayersFdm),
  MoneyPuller: () => import('./pull-provider').then((m) => m.MoneyPullerFdm),
  MoneyPullerRequests: () => import('./requests-provider').then((m) => m.MoneyPullerRequestsFdm),
};
/**
 * Several names lead to the same module; the dynamic import loads it once, and later calls get the
 * loaded one.
 */
const pages = {
  'lvq-pg-moneypuller-100': () => import('./payers-pages').then((m) => m.payerList),
  'lvq-pg-moneypuller-unavailable': () => import('./payers-pages').then((m) => m.unavailable),
  'lvq-pg-moneypuller-intro': () => import('./payers-pages').then((m) => m.intro),
  'lvq-pg-moneypuller-bank-setup': () => import('./payers-pages').then((m) => m.bankSetup),
  'lvq-pg-moneypuller-120': () => import('./payers-pages').then((m) => m.bankList),
  'lvq-pg-moneypuller-no-banks': () => import('./payers-pages').then((m) => m.noBanks),
  'lvq-pg-moneypuller-register': () => import('./payers-pages').then((m) => m.register),
  'lvq-pg-moneypuller-registered': () => import('./payers-pages').then((m) => m.registered),
  'lvq-pg-moneypuller-manage': () => import('./payers-pages').then((m) => m.manage),
  'lvq-pg-moneypuller-no-instruction': () => import('./payers-pages').then((m) => m.noInstruction),
  'lvq-pg-moneypuller-delete': () => import('./payers-pages').then((m) => m.remove),
  'lvq-pg-moneypuller-deleted': () => import('./payers-pages').then((m) => m.removed),
  'lvq-pg-moneypuller-failed': () => import('./payers-pages').then((m) => m.failed),

  'lvq-pg-moneypuller-proxy': () => import('./pull-pages').then((m) => m.proxy),
  'lvq-pg-moneypuller-contacts': () => import('./pull-pages').then((m) => m.contacts),
  'lvq-pg-moneypuller-200': () => import('./pull-pages').then((m) => m.amount),
  'lvq-pg-moneypuller-accounts': () => import('./pull-pages').then((m) => m.accounts),
  'lvq-pg-moneypuller-no-account': () => import('./pull-pages').then((m) => m.noAccount),
  'lvq-pg-moneypuller-600': () => import('./pull-pages').then((m) => m.recap),
  'lvq-pg-moneypuller-link': () => import('./pull-pages').then((m) => m.link),
  'lvq-pg-moneypuller-700': () => import('./pull-pages').then((m) => m.pulled),

  'lvq-pg-moneypuller-requests': () => import('./requests-pages').then((m) => m.requests),
  'lvq-pg-moneypuller-no-requests': () => import('./requests-pages').then((m) => m.noRequests),
  'lvq-pg-moneypuller-request': () => import('./requests-pages').then((m) => m.request),
  'lvq-pg-moneypuller-request-accounts': () => import('./requests-pages').then((m) => m.accounts),
  'lvq-pg-moneypuller-approved': () => import('./requests-pages').then((m) => m.approved),
};

/**
 * Merges the keys above into the interfaces shared by all domains. It works on types alone, so it
 * loads none of the modules.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers get money from other banks by direct debit, and approve what others ask of them. */
export const moneyPuller = defineDomain({
  name: 'money-puller',
  providers,
  pages,
  links: { LUMORA_MONEYPULLER: ['lvq-pg-moneypuller-100'] },
});
