/*
 * Makes the debit instalments known to the app: a provider, its pages and the link that leads to
 * the list of purchases. Each entry is a function around an import, so its module loads when the
 * entry is called and not at the start.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { DebitEpp: () => import('./provider').then((m) => m.DebitEppFdm) };
const pages = {
  'lvq-pg-debitepp-purchases': () => import('./pages').then((m) => m.purchases),
  'lvq-pg-debitepp-intro': () => import('./pages').then((m) => m.intro),
  'lvq-pg-debitepp-plans': () => import('./pages').then((m) => m.plans),
  'lvq-pg-debitepp-review': () => import('./pages').then((m) => m.review),
  'lvq-pg-debitepp-booked': () => import('./pages').then((m) => m.booked),
  'lvq-pg-debitepp-refused': () => import('./pages').then((m) => m.refused),
  'lvq-pg-debitepp-none': () => import('./pages').then((m) => m.none),
  'lvq-pg-debitepp-unavailable': () => import('./pages').then((m) => m.unavailable),
};

/**
 * The types are taken from the two maps above, so an entry added there is known by name without a
 * second list.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers get back what they have paid with a debit card, and pay it month by month. */
export const debitInstalments = defineDomain({
  name: 'debit-instalments',
  providers,
  pages,
  links: { LUMORA_DEBITEPP: ['lvq-pg-debitepp-purchases'] },
});
