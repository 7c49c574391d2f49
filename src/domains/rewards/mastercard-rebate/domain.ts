/*
 * Registers the rebate pages and their provider under one domain name and ties a feature link to
 * the landing page. Both maps hold dynamic imports, so a page's code is fetched when its loader is
 * called and not when the domain is defined.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { MastercardRebate: () => import('./provider').then((m) => m.MastercardRebateFdm) };
const pages = {
  'lvq-pg-mastercardrebate-landing': () => import('./pages').then((m) => m.landing),
  'lvq-pg-mastercardrebate-how': () => import('./pages').then((m) => m.how),
  'lvq-pg-mastercardrebate-all': () => import('./pages').then((m) => m.all),
  'lvq-pg-mastercardrebate-leaving': () => import('./pages').then((m) => m.leaving),
  'lvq-pg-mastercardrebate-ineligible': () => import('./pages').then((m) => m.ineligible),
  'lvq-pg-mastercardrebate-unavailable': () => import('./pages').then((m) => m.unavailable),
};

/**
 * A key added to either map above joins the shared names through its type alone, with nothing to
 * write twice.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** The debit card gives a part back of whatever the customer pays with it where no shop does. */
export const mastercardRebate = defineDomain({
  name: 'mastercard-rebate',
  providers,
  pages,
  links: { LUMORA_MASTERCARDREBATE: ['lvq-pg-mastercardrebate-landing'] },
});
