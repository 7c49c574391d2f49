/*
 * Registers the savings booster with the app: its provider, its pages, a link to the history page
 * and a home route guarded by signedOn. Provider, pages and home screen sit behind dynamic
 * imports, so registering the domain does not itself load them. The keys of the two maps are the
 * names by which pages.ts opens its pages and finds its provider.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';
import { signedOn } from '#core/sign-on/signed-on';

const providers = {
  SavingsInterestHistory: () => import('./provider').then((m) => m.SavingsInterestHistoryFdm),
};
const pages = {
  'lvq-pg-hysa-history': () => import('./pages').then((m) => m.history),
  'lvq-pg-hysa-history-info': () => import('./pages').then((m) => m.info),
  'lvq-pg-hysa-month': () => import('./pages').then((m) => m.month),
  'lvq-pg-hysa-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-hysa-no-account': () => import('./pages').then((m) => m.noAccount),
};

/**
 * Merges the keys of both maps into the shared name types, so an entry added above is known there
 * without a second list.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Surgelle: who does more with the bank gets a better rate on his savings. */
export const savingsBooster = defineDomain({
  name: 'savings-booster',
  providers,
  pages,
  links: { LUMORA_SURGELLE_HISTORY: ['lvq-pg-hysa-history'] },
  routes: [
    {
      path: 'hysa/hysa-home',
      data: { link: 'SURGELLE' },
      canActivate: [signedOn],
      loadComponent: () => import('./screens/home').then((screen) => screen.HysaHomeComponent),
    },
  ],
});
