import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { PayLoan: () => import('./provider').then((m) => m.PayLoanFdm) };
const pages = {
  'lvq-pg-payloan-160': () => import('./pages').then((m) => m.loans),
  'lvq-pg-payloan-ineligible': () => import('./pages').then((m) => m.ineligible),
  'lvq-pg-payloan-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-payloan-leave': () => import('./pages').then((m) => m.leaving),
  'lvq-pg-payloan-200': () => import('./pages').then((m) => m.amount),
  'lvq-pg-payloan-210': () => import('./pages').then((m) => m.sources),
  'lvq-pg-payloan-days': () => import('./pages').then((m) => m.days),
  'lvq-pg-payloan-220': () => import('./pages').then((m) => m.recurring),
  'lvq-pg-payloan-600': () => import('./pages').then((m) => m.review),
  'lvq-pg-payloan-failed': () => import('./pages').then((m) => m.failed),
  'lvq-pg-payloan-paid': () => import('./pages').then((m) => m.paid),
};

declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers pay off their loans from their accounts, in any currency. */
export const payLoan = defineDomain({
  name: 'pay-loan',
  providers,
  pages,
  links: { LUMORA_PAYLOAN: ['lvq-pg-payloan-160'] },
});
