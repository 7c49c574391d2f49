/*
 * Registers the feature for lost debit cards: its provider, its pages and the link that leads to
 * the list of cards. The provider and the pages come by dynamic import, so their code is fetched
 * when it is asked for.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { ReportLostTW: () => import('./provider').then((m) => m.ReportLostTWFdm) };
const pages = {
  'lvq-pg-reportlost-cards': () => import('./pages').then((m) => m.cards),
  'lvq-pg-reportlost-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-reportlost-confirm': () => import('./pages').then((m) => m.confirm),
  'lvq-pg-reportlost-failed': () => import('./pages').then((m) => m.failed),
  'lvq-pg-reportlost-blocked': () => import('./pages').then((m) => m.blocked),
};

/**
 * Merges the keys of both objects above into the shared interfaces, so a page added there gets its
 * type without a second list.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** A debit card that is lost or stolen is blocked for good. */
export const reportLost = defineDomain({
  name: 'report-lost',
  providers,
  pages,
  links: { LUMORA_REPORTLOST: ['lvq-pg-reportlost-cards'] },
});
