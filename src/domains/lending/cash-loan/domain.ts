import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { Tandrill: () => import('./provider').then((m) => m.TandrillFdm) };
const pages = {
  'lvq-pg-cashloan-options': () => import('./pages').then((m) => m.options),
  'lvq-pg-cashloan-intro': () => import('./pages').then((m) => m.intro),
  'lvq-pg-cashloan-questions': () => import('./pages').then((m) => m.questions),
  'lvq-pg-cashloan-purposes': () => import('./pages').then((m) => m.purposes),
  'lvq-pg-cashloan-terms': () => import('./pages').then((m) => m.terms),
  'lvq-pg-cashloan-disclaimer': () => import('./pages').then((m) => m.disclaimer),

  'lvq-pg-cashloan-accounts': () => import('./pages').then((m) => m.loan.accounts),
  'lvq-pg-cashloan-income': () => import('./pages').then((m) => m.loan.income),
  'lvq-pg-cashloan-amount': () => import('./pages').then((m) => m.loan.amount),
  'lvq-pg-cashloan-plans': () => import('./pages').then((m) => m.loan.plans),
  'lvq-pg-cashloan-schedule': () => import('./pages').then((m) => m.loan.schedule),
  'lvq-pg-cashloan-review': () => import('./pages').then((m) => m.loan.review),
  'lvq-pg-cashloan-borrowed': () => import('./pages').then((m) => m.loan.borrowed),
  'lvq-pg-cashloan-refused': () => import('./pages').then((m) => m.loan.refused),
  'lvq-pg-cashloan-none': () => import('./pages').then((m) => m.loan.none),
  'lvq-pg-cashloan-unavailable': () => import('./pages').then((m) => m.loan.unavailable),

  'lvq-pg-cashloan-payout': () => import('./pages').then((m) => m.payOut.payout),
  'lvq-pg-cashloan-payout-bank': () => import('./pages').then((m) => m.payOut.bank),
  'lvq-pg-cashloan-payout-mobile': () => import('./pages').then((m) => m.payOut.mobile),
  'lvq-pg-cashloan-payout-refused': () => import('./pages').then((m) => m.payOut.refused),
  'lvq-pg-cashloan-payout-unavailable': () => import('./pages').then((m) => m.payOut.unavailable),
};

declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers borrow against the limit of a card or a credit line, and have the money paid out. */
export const cashLoan = defineDomain({
  name: 'cash-loan',
  providers,
  pages,
  links: { LUMORA_CASHLOAN: ['lvq-pg-cashloan-options'] },
});
