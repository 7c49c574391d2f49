/*
 * Registers the locator with the app: a provider, a store slice, two pages and the links that lead
 * to the list. Provider, slice and pages are functions around dynamic imports, so their code loads
 * only when they are called.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { AtmLocator: () => import('./provider').then((m) => m.AtmLocatorFdm) };
const store = { atmlocator: () => import('./store').then((m) => m.atmLocator) };
const pages = {
  'lvq-pg-atmlocator-locations': () => import('./pages').then((m) => m.locations),
  'lvq-pg-atmlocator-location': () => import('./pages').then((m) => m.location),
};

/**
 * Declaration merging carries the types of the three maps into the app-wide interfaces, so an
 * entry added above needs no second list here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Slices extends Loaded<typeof store> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Where the bank's cash machines and branches are. */
export const locator = defineDomain({
  name: 'locator',
  providers,
  store,
  pages,
  links: {
    LUMORA_ATMLOCATOR: ['lvq-pg-atmlocator-locations'],
    /** From the help pages. */
    KTRefresh_ATM: ['lvq-pg-atmlocator-locations'],
  },
});
