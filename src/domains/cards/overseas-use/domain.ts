/*
 * Registers the feature for using a debit card abroad: two providers, ten pages and the link that
 * opens on the overview. Providers and pages are functions around dynamic imports, so their
 * modules are fetched when one is asked for.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * Each provider has a module of its own, so asking for one doesn't import the other from here.
 */
const providers = {
  OverseasUse: () => import('./provider').then((m) => m.OverseasUseFdm),
  OverseasParent: () => import('./parent-provider').then((m) => m.OverseasParentFdm),
};
/**
 * These share one module: the first page opened brings the code of all ten, and later imports
 * reuse it.
 */
const pages = {
  'lvq-pg-overseasuse-100': () => import('./pages').then((m) => m.overview),
  'lvq-pg-overseasuse-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-overseasuse-notice': () => import('./pages').then((m) => m.notice),
  'lvq-pg-overseasuse-300': () => import('./pages').then((m) => m.calendar),
  'lvq-pg-overseasuse-scheduled': () => import('./pages').then((m) => m.scheduled),
  'lvq-pg-overseasuse-updated': () => import('./pages').then((m) => m.updated),
  'lvq-pg-overseasuse-locked': () => import('./pages').then((m) => m.locked),
  'lvq-pg-overseasuse-failed': () => import('./pages').then((m) => m.failed),
  'lvq-pg-overseasuse-800': () => import('./pages').then((m) => m.limit),
  'lvq-pg-overseasuse-900': () => import('./pages').then((m) => m.expired),
};

/**
 * Interfaces of the same name merge, which lets this domain add its names to the shared ones.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers say when they take a debit card abroad. */
export const overseasUse = defineDomain({
  name: 'overseas-use',
  providers,
  pages,
  links: { LUMORA_OVERSEASUSE: ['lvq-pg-overseasuse-100'] },
});
