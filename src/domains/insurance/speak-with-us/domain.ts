/*
 * Registers the talk: one provider and five pages, each behind a dynamic import, and a link that
 * opens the first page. The keys of `pages` are the names that `links` and the `open` calls in the
 * pages use, so they change together.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { SpeakWithUs: () => import('./provider').then((m) => m.SpeakWithUsFdm) };
const pages = {
  'lvq-pg-insurance-talk': () => import('./pages').then((m) => m.talk),
  'lvq-pg-insurance-no-talk': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-insurance-time': () => import('./pages').then((m) => m.times),
  'lvq-pg-insurance-not-sent': () => import('./pages').then((m) => m.notSent),
  'lvq-pg-insurance-promised': () => import('./pages').then((m) => m.promised),
};

/**
 * Merges the keys of both maps into the shared name interfaces, so a new entry needs no second
 * list.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers ask for a call about insurance, or about the product that the link's `contentId` names. */
export const speakWithUs = defineDomain({
  name: 'speak-with-us',
  providers,
  pages,
  links: { LUMORA_INSURANCETALK: ['lvq-pg-insurance-talk'] },
});
