import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { AtmLocator: () => import('./provider').then((m) => m.AtmLocatorFdm) };
const store = { atmlocator: () => import('./store').then((m) => m.atmLocator) };
const pages = {
  'lvq-pg-atmlocator-locations': () => import('./pages').then((m) => m.locations),
  'lvq-pg-atmlocator-location': () => import('./pages').then((m) => m.location),
  'lvq-pg-ukhelp-menu': () => import('./uk-help-pages').then((m) => m.menu),
  'lvq-pg-ukhelp-numbers': () => import('./uk-help-pages').then((m) => m.numbers),
};

declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Slices extends Loaded<typeof store> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Where the bank's cash machines and branches are, and how to reach its house in the UK. */
export const locator = defineDomain({
  name: 'locator',
  providers,
  store,
  pages,
  links: {
    LUMORA_ATMLOCATOR: ['lvq-pg-atmlocator-locations'],
    LUMORA_UKHELP: ['lvq-pg-ukhelp-menu'],
  },
});
