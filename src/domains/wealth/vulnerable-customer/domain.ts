/*
 * Registers special care with the app: its provider, its pages and the link that leads to the
 * overview. The code behind a name is fetched by a dynamic import, and the same objects feed the
 * type declarations, so names and types stay in step.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { VulnerableCustomer: () => import('./provider').then((m) => m.VulnerableCustomerFdm) };
/**
 * The pages share one module. Their keys are what open() is given in pages.ts, so both have to
 * change together.
 */
const pages = {
  'lvq-pg-specialcare-overview': () => import('./pages').then((m) => m.overview),
  'lvq-pg-specialcare-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-specialcare-nothing-asked': () => import('./pages').then((m) => m.nothingAsked),
  'lvq-pg-specialcare-questions': () => import('./pages').then((m) => m.questions),
  'lvq-pg-specialcare-result': () => import('./pages').then((m) => m.result),
  'lvq-pg-specialcare-support': () => import('./pages').then((m) => m.support),
  'lvq-pg-specialcare-failed': () => import('./pages').then((m) => m.failed),
  'lvq-pg-specialcare-done': () => import('./pages').then((m) => m.done),
};

declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers find out whether they need special care when they invest or insure themselves. */
export const vulnerableCustomer = defineDomain({
  name: 'vulnerable-customer',
  providers,
  pages,
  links: { LUMORA_SPECIALCARE: ['lvq-pg-specialcare-overview'] },
});
