/*
 * Registers the pages and the provider for the source of wealth, and lets the link LUMORA_SOW
 * begin at the notice. Each loader imports its module only when called, so the domain can be
 * registered without loading its pages.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { SourceOfWealth: () => import('./provider').then((m) => m.SourceOfWealthFdm) };
/**
 * The keys are the ids by which pages are opened. The three sheets for answers come from one
 * `sheets` object.
 */
const pages = {
  'lvq-pg-sow-notice': () => import('./pages').then((m) => m.notice),
  'lvq-pg-sow-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-sow-form': () => import('./pages').then((m) => m.form),
  'lvq-pg-sow-option': () => import('./pages').then((m) => m.sheets.one),
  'lvq-pg-sow-options': () => import('./pages').then((m) => m.sheets.several),
  'lvq-pg-sow-day': () => import('./pages').then((m) => m.sheets.day),
  'lvq-pg-sow-cannabis': () => import('./pages').then((m) => m.cannabis),
  'lvq-pg-sow-failed': () => import('./pages').then((m) => m.failed),
  'lvq-pg-sow-done': () => import('./pages').then((m) => m.done),
};

/**
 * Adds the names above to the app-wide types, derived from the objects, so a new page needs no
 * second entry here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers say where their money comes from, by themselves or before an application goes on. */
export const sourceOfWealth = defineDomain({
  name: 'source-of-wealth',
  providers,
  pages,
  links: { LUMORA_SOW: ['lvq-pg-sow-notice'] },
});
