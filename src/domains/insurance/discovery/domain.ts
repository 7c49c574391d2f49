import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = {
  InsuranceDiscovery: () => import('./provider').then((m) => m.InsuranceDiscoveryFdm),
  InsuranceProducts: () => import('./products-provider').then((m) => m.InsuranceProductsFdm),
};
const pages = {
  'lvq-pg-insurance-landing': () => import('./pages').then((m) => m.landing),
  'lvq-pg-insurance-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-insurance-info': () => import('./pages').then((m) => m.info),
  'lvq-pg-insurance-listing': () => import('./pages').then((m) => m.listing),
  'lvq-pg-insurance-partner': () => import('./pages').then((m) => m.partner),
  'lvq-pg-insurance-no-credit': () => import('./pages').then((m) => m.noCredit),

  'lvq-pg-insurance-product': () => import('./product-pages').then((m) => m.product),
  'lvq-pg-insurance-section': () => import('./product-pages').then((m) => m.section),
  'lvq-pg-insurance-questions': () => import('./product-pages').then((m) => m.questions),
};

declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** All that can be insured: offers that lead to the features which sell it, partners' products, and whom to ask. */
export const insuranceDiscovery = defineDomain({
  name: 'insurance-discovery',
  providers,
  pages,
  links: {
    LUMORA_INSURANCE: ['lvq-pg-insurance-landing'],
    // Investors without a policy come from the analysis of their wealth.
    LUMORA_DISCOVERY_NTI: ['lvq-pg-insurance-landing'],
    LUMORA_DISCOVERY_ETI: ['lvq-pg-insurance-landing'],
  },
});
