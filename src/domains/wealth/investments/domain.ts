/*
 * Defines the investments domain: its provider, its two pages and the link that leads to the first
 * of them. The imports stand behind functions, so loading waits until one is called.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { Investments: () => import('./provider').then((m) => m.InvestmentsFdm) };
const pages = {
  'lvq-pg-investment-details': () => import('./pages').then((m) => m.investment),
  'lvq-pg-investment-none': () => import('./pages').then((m) => m.noAccount),
};

/**
 * Merges the keys above into the shared interfaces, so a page or provider added there is known by
 * type without a second entry.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** What the customer has invested, alone or with others. */
export const investments = defineDomain({
  name: 'investments',
  providers,
  pages,
  links: { LUMORA_INVESTMENTS: ['lvq-pg-investment-details'] },
});
