/*
 * Registers the deposits domain: the account page with its provider, and the pages for paper
 * statements with theirs. Modules are imported when a page or provider is asked for, and two links
 * lead straight to the account and to the paper statements.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = {
  Deposite: () => import('./provider').then((m) => m.DepositeFdm),
  PaperStatements: () => import('./paper').then((m) => m.PaperStatementsFdm),
};
const pages = {
  'lvq-pg-deposit-account': () => import('./pages').then((m) => m.account),
  'lvq-pg-deposit-no-account': () => import('./pages').then((m) => m.noAccount),
  'lvq-pg-estatement-paper': () => import('./paper-pages').then((m) => m.paper),
  'lvq-pg-estatement-paper-confirm': () => import('./paper-pages').then((m) => m.confirm),
  'lvq-pg-estatement-paper-failed': () => import('./paper-pages').then((m) => m.failed),
};

/**
 * Adds the keys above to the shared name lists, at compile time only.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** An account with money on it: what has happened there, and its debit card. */
export const deposits = defineDomain({
  name: 'deposits',
  providers,
  pages,
  links: {
    LUMORA_DEPOSIT: ['lvq-pg-deposit-account'],
    LUMORA_PAPERLESS: ['lvq-pg-estatement-paper'],
  },
});
