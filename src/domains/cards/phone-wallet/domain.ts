/*
 * Registers the pages, the provider and the links by which customers reach the phone's wallet.
 * Pages and provider are given as functions that import their module when called, so listing them
 * here does not load them. The same records feed the shared name types.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = {
  AppleWallet: () => import('./provider').then((m) => m.AppleWalletFdm),
};
const pages = {
  'lvq-pg-cardwallet-card': () => import('./pages').then((m) => m.card),
  'lvq-pg-cardwallet-100': () => import('./pages').then((m) => m.alreadyAdded),
  'lvq-pg-cardwallet-200': () => import('./pages').then((m) => m.cards),
  'lvq-pg-cardwallet-speedbump': () => import('./pages').then((m) => m.speedBump),
  'lvq-pg-cardwallet-added': () => import('./pages').then((m) => m.added),
  'lvq-pg-cardwallet-failed': () => import('./pages').then((m) => m.failed),
  'lvq-pg-cardwallet-900': () => import('./pages').then((m) => m.noCard),
  'lvq-pg-cardwallet-unavailable': () => import('./pages').then((m) => m.unavailable),
};

/**
 * Derives the known names from the records above, so an entry added there needs no second list
 * here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers pay in shops with their phone. */
export const phoneWallet = defineDomain({
  name: 'phone-wallet',
  providers,
  pages,
  links: {
    LUMORA_CARDWALLET: ['lvq-pg-cardwallet-card'],
    LUMORA_PHONEWALLET: ['lvq-pg-cardwallet-200'],
    // As the legacy pages call it, once a debit card is active.
    applePayDc: ['lvq-pg-cardwallet-200'],
  },
});
