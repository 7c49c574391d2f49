/*
 * Declares the daily limits as a domain, with one provider, its pages and a link that names the
 * list page. Both maps hold functions that import on demand, so `./provider` and `./pages` are not
 * loaded with this module.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { LimitManage: () => import('./provider').then((m) => m.LimitManageFdm) };
/**
 * The link below repeats the key of the list page, so the two have to change together.
 */
const pages = {
  'lvq-pg-limits-list': () => import('./pages').then((m) => m.list),
  'lvq-pg-limits-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-limits-not-alone': () => import('./pages').then((m) => m.notAlone),
  'lvq-pg-limits-edit': () => import('./pages').then((m) => m.edit),
  'lvq-pg-limits-confirm': () => import('./pages').then((m) => m.confirm),
  'lvq-pg-limits-updated': () => import('./pages').then((m) => m.updated),
  'lvq-pg-limits-failed': () => import('./pages').then((m) => m.failed),
  'lvq-pg-limits-denied': () => import('./pages').then((m) => m.denied),
};

/**
 * Both interfaces are derived from the maps, so an entry added there is known by its name without
 * a change here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** How much customers can send and pay in a day. */
export const transferLimits = defineDomain({
  name: 'transfer-limits',
  providers,
  pages,
  links: { LUMORA_LIMITMANAGE: ['lvq-pg-limits-list'] },
});
