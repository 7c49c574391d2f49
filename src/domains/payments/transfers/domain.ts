import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { PaymentLanding: () => import('./landing-provider').then((m) => m.PaymentLandingFdm) };
const pages = {
  'lvq-pg-payments-landing': () => import('./landing-pages').then((m) => m.landing),
  'lvq-pg-payments-notice': () => import('./landing-pages').then((m) => m.notice),
};

declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers find all ways to pay here, and transfer money between their accounts and to others. */
export const transfers = defineDomain({
  name: 'transfers',
  providers,
  pages,
  links: { LUMORA_PAYMENTS: ['lvq-pg-payments-landing'] },
});
