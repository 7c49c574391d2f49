/*
 * Registers the debit card order as a domain: its provider and pages are loaded on demand through
 * dynamic imports, and the link LUMORA_DEBITCARD is tied to the application page.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { DebitCardActivation: () => import('./provider').then((m) => m.DebitCardActivationFdm) };
const pages = {
  'lvq-pg-debitcard-application': () => import('./pages').then((m) => m.application),
  'lvq-pg-debitcard-no-offer': () => import('./pages').then((m) => m.noOffer),
  'lvq-pg-debitcard-success': () => import('./pages').then((m) => m.success),
  'lvq-pg-debitcard-error': () => import('./pages').then((m) => m.error),
  'lvq-pg-debitcard-refused': () => import('./pages').then((m) => m.refused),
};

/**
 * The shared interfaces take their keys from the two objects above, so a page added there needs no
 * second entry here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** A customer orders a debit card for an account that has none. */
export const debitCardApplication = defineDomain({
  name: 'debit-card-application',
  providers,
  pages,
  links: { LUMORA_DEBITCARD: ['lvq-pg-debitcard-application'] },
});
