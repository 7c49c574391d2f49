import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { AccountOffers: () => import('./provider').then((m) => m.AccountOffersFdm) };
const pages = {
  'lvq-pg-accountoffer-landing': () => import('./pages').then((m) => m.landing),
  'lvq-pg-accountoffer-benefits': () => import('./pages').then((m) => m.benefits),
  'lvq-pg-accountoffer-none': () => import('./pages').then((m) => m.none),
  'lvq-pg-accountoffer-unavailable': () => import('./pages').then((m) => m.unavailable),
};

declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** A link brings the customer an offer for a further account. */
export const accountOffers = defineDomain({
  name: 'account-offers',
  providers,
  pages,
  links: { LUMORA_ACCOUNTOFFER: ['lvq-pg-accountoffer-landing'] },
});
