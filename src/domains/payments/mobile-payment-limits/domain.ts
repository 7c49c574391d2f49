/*
 * Registers the pages and the provider for the limits of mobile payments, with the links that lead
 * there. The code is imported only when a page or the provider is asked for. The link to a single
 * limit names the list first, because the entry of the list loads the limits and picks the one
 * meant; without it the edit page would turn back to the start.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { BlikSettings: () => import('./provider').then((m) => m.BlikSettingsFdm) };
const pages = {
  'lvq-pg-bliklimits-000': () => import('./pages').then((m) => m.list),
  'lvq-pg-bliklimits-not-enrolled': () => import('./pages').then((m) => m.notEnrolled),
  'lvq-pg-bliklimits-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-bliklimits-100': () => import('./pages').then((m) => m.edit),
  'lvq-pg-bliklimits-confirm': () => import('./pages').then((m) => m.confirm),
  'lvq-pg-bliklimits-success': () => import('./pages').then((m) => m.success),
  'lvq-pg-bliklimits-900': () => import('./pages').then((m) => m.failed),
  'lvq-pg-bliklimits-910': () => import('./pages').then((m) => m.exceeded),
  'lvq-pg-bliklimits-920': () => import('./pages').then((m) => m.denied),
};

/**
 * The keys are taken from the constants, so the names that the types know can't drift from what is
 * registered.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** The most that the customer can send and pay with his phone. */
export const mobilePaymentLimits = defineDomain({
  name: 'mobile-payment-limits',
  providers,
  pages,
  links: {
    LUMORA_BLIKLIMITS: ['lvq-pg-bliklimits-000'],
    /** With a `limitType`, straight to that limit. */
    LUMORA_BLIKLIMIT: ['lvq-pg-bliklimits-000', 'lvq-pg-bliklimits-100'],
  },
});
