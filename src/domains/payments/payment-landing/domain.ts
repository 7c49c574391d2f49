import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { PaymentLanding: () => import('./provider').then((m) => m.PaymentLandingFdm) };
const pages = {
  'lvq-pg-payments-landing': () => import('./pages').then((m) => m.landing),
  'lvq-pg-payments-notice': () => import('./pages').then((m) => m.notice),
};

declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers find all ways to pay here. Each is a road of its own, also that of transfers, and leads back. */
export const paymentLanding = defineDomain({
  name: 'payment-landing',
  providers,
  pages,
  links: { LUMORA_PAYMENTS: ['lvq-pg-payments-landing'] },
});
