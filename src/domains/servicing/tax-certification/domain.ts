/*
 * Registers the tax certification with the app: its providers, its pages and the link that opens
 * it. The entries are functions around dynamic imports, so the code behind them loads when they
 * are called and not with the registration. The same two maps serve the definition at run time and
 * the declared types, which keeps both in step.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * The keys are the names that pages hand to provider(), as in provider('TaxCertification').
 */
const providers = {
  TaxCertification: () => import('./provider').then((m) => m.TaxCertificationFdm),
  TaxResidences: () => import('./residences-provider').then((m) => m.TaxResidencesFdm),
  TaxPicker: () => import('./picker-provider').then((m) => m.TaxPickerFdm),
};
/**
 * Several keys import the same module and pick different exports. A module is evaluated once, so
 * its pages share constants such as their providers.
 */
const pages = {
  'lvq-pg-crs-start': () => import('./pages').then((m) => m.begin),
  'lvq-pg-crs-purpose': () => import('./pages').then((m) => m.purpose),
  'lvq-pg-crs-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-crs-verify': () => import('./pages').then((m) => m.verify),
  'lvq-pg-crs-update-address': () => import('./pages').then((m) => m.updateAddress),
  'lvq-pg-crs-declaration': () => import('./pages').then((m) => m.declaration),
  'lvq-pg-crs-residences': () => import('./residence-pages').then((m) => m.residences),
  'lvq-pg-crs-residence': () => import('./residence-pages').then((m) => m.residence),
  'lvq-pg-crs-explanation': () => import('./residence-pages').then((m) => m.explanation),
  'lvq-pg-crs-skip': () => import('./residence-pages').then((m) => m.skip),
  'lvq-pg-crs-acknowledgement': () => import('./pages').then((m) => m.acknowledgement),
  'lvq-pg-crs-confirm': () => import('./pages').then((m) => m.confirm),
  'lvq-pg-crs-done': () => import('./pages').then((m) => m.done),
  'lvq-pg-crs-failed': () => import('./pages').then((m) => m.failed),
  'lvq-pg-crs-country': () => import('./pickers').then((m) => m.country),
  'lvq-pg-crs-status': () => import('./pickers').then((m) => m.status),
  'lvq-pg-crs-count': () => import('./pickers').then((m) => m.count),
};

/**
 * Declaration merging adds the names to the app-wide interfaces. Their bodies are empty because
 * the members come from the maps above: a renamed key changes the accepted names too.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers certify where they are tax residents. */
export const taxCertification = defineDomain({
  name: 'tax-certification',
  providers,
  pages,
  links: { LUMORA_CRS: ['lvq-pg-crs-start'] },
});
