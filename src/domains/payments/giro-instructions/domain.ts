/*
 * Registers the list of direct debits, its page for failures and its provider by name, with a link
 * to the list; their code is imported only when it is asked for.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { DirectDebitList: () => import('./provider').then((m) => m.DirectDebitListFdm) };
const pages = {
  'lvq-pg-giro-list': () => import('./pages').then((m) => m.list),
  'lvq-pg-giro-unavailable': () => import('./pages').then((m) => m.unavailable),
};

/**
 * Derived from the constants above, so a page added there needs no second entry here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers see who collects money from their accounts, and who did. */
export const giroInstructions = defineDomain({
  name: 'giro-instructions',
  providers,
  pages,
  links: { LUMORA_GIRO: ['lvq-pg-giro-list'] },
});
