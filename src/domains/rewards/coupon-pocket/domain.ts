import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { MyPocket: () => import('./provider').then((m) => m.MyPocketFdm) };
const pages = {
  'lvq-pg-savedoffers-000': () => import('./pages').then((m) => m.pocket),
  'lvq-pg-savedoffers-coupon': () => import('./pages').then((m) => m.coupon),
  'lvq-pg-savedoffers-unavailable': () => import('./pages').then((m) => m.unavailable),
};

declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** The coupons that the customer has been given. */
export const couponPocket = defineDomain({
  name: 'coupon-pocket',
  providers,
  pages,
  links: { LUMORA_MYPOCKET: ['lvq-pg-savedoffers-000'] },
});
