/*
 * Registers the coupon pocket with its provider, its pages and the link that leads to its start.
 * Provider and pages stand behind dynamic imports, so their modules load only when one of these
 * functions is called. The keys are the names by which pages.ts opens its screens, so both have to
 * change together.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { MyPocket: () => import('./provider').then((m) => m.MyPocketFdm) };
const pages = {
  'lvq-pg-savedoffers-000': () => import('./pages').then((m) => m.pocket),
  'lvq-pg-savedoffers-v2-000': () => import('./pages').then((m) => m.pocketV2),
  'lvq-pg-savedoffers-v2-vouchers': () => import('./pages').then((m) => m.voucherList),
  'lvq-pg-savedoffers-coupons': () => import('./pages').then((m) => m.coupons),
  'lvq-pg-savedoffers-vouchers': () => import('./pages').then((m) => m.vouchers),
  'lvq-pg-savedoffers-sort': () => import('./pages').then((m) => m.sorting),
  'lvq-pg-savedoffers-details': () => import('./pages').then((m) => m.kept),
  'lvq-pg-savedoffers-delete': () => import('./pages').then((m) => m.deletion),
  'lvq-pg-savedoffers-failed': () => import('./pages').then((m) => m.failed),
  'lvq-pg-savedoffers-unavailable': () => import('./pages').then((m) => m.unavailable),
};

/**
 * Merges the keys of both maps into the app's own interfaces, so a page added above is known to
 * the types without a second list.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** The customer's coupons and vouchers. */
export const couponPocket = defineDomain({
  name: 'coupon-pocket',
  providers,
  pages,
  links: { LUMORA_MYPOCKET: ['lvq-pg-savedoffers-000'] },
});
