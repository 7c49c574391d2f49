/*
 * Registers the card activation domain: its providers, its pages and the link that leads to its
 * first page. Each entry is a function around a dynamic import, so a module is loaded only when an
 * entry that needs it is called. The same objects also supply the types for the app-wide names.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = {
  // The key is the name that the pages pass to provider(), not the name of the class.
  CardActivation: () => import('./provider').then((m) => m.CardActivationFdm),
  AtmCardActivation: () => import('./atm-card-provider').then((m) => m.AtmCardActivationFdm),
};
/**
 * The ids must match those passed to open() in the page files, and each entry picks one export, so
 * renaming an export there means changing it here too.
 */
const pages = {
  'lvq-pg-cardactivation-cards': () => import('./pages').then((m) => m.cards),
  'lvq-pg-cardactivation-none': () => import('./pages').then((m) => m.noCards),
  'lvq-pg-cardactivation-cvv': () => import('./pages').then((m) => m.cvv),
  'lvq-pg-cardactivation-date': () => import('./pages').then((m) => m.date),
  'lvq-pg-cardactivation-pin': () => import('./pages').then((m) => m.pin),
  'lvq-pg-cardactivation-review': () => import('./pages').then((m) => m.review),
  'lvq-pg-cardactivation-other-pin': () => import('./pages').then((m) => m.otherPin),
  'lvq-pg-cardactivation-not-recognised': () => import('./pages').then((m) => m.notRecognised),
  'lvq-pg-cardactivation-failed': () => import('./pages').then((m) => m.failed),
  'lvq-pg-cardactivation-done': () => import('./pages').then((m) => m.done),
  'lvq-pg-atmcard-number': () => import('./atm-card-pages').then((m) => m.number),
  'lvq-pg-atmcard-account': () => import('./atm-card-pages').then((m) => m.account),
  'lvq-pg-atmcard-other-account': () => import('./atm-card-pages').then((m) => m.otherAccount),
  'lvq-pg-atmcard-review': () => import('./atm-card-pages').then((m) => m.review),
  'lvq-pg-atmcard-failed': () => import('./atm-card-pages').then((m) => m.failed),
  'lvq-pg-atmcard-done': () => import('./atm-card-pages').then((m) => m.done),
};

/**
 * Declaration merging adds these entries to the shared interfaces. As the types are derived from
 * the objects above, a new page or provider needs no second entry here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers take a debit card into use that has come by post, and choose its PIN. */
export const cardActivation = defineDomain({
  name: 'card-activation',
  providers,
  pages,
  links: { LUMORA_CARDACTIVATION: ['lvq-pg-cardactivation-cards'] },
});
