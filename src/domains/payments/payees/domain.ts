/*
 * Registers the payee pages and their provider under one link, each fetched by dynamic import when
 * first needed.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = {
  ManagePayee: () => import('./provider').then((m) => m.ManagePayeeFdm),
};
const pages = {
  'lvq-pg-payees-list': () => import('./pages').then((m) => m.payees),
  'lvq-pg-payees-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-payees-payee': () => import('./pages').then((m) => m.payee),
};

/**
 * Declaration merging adds these keys to the shared interfaces, so the names are typed from the
 * tables above.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers look up whom they pay. */
export const payees = defineDomain({
  name: 'payees',
  providers,
  pages,
  links: { LUMORA_PAYEES: ['lvq-pg-payees-list'] },
});
