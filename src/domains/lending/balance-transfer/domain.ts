import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { BalanceTransfer: () => import('./provider').then((m) => m.BalanceTransferFdm) };
const pages = {
  'lvq-pg-balancetransfer-intro': () => import('./pages').then((m) => m.intro),

  'lvq-pg-balancetransfer-accounts': () => import('./pages').then((m) => m.loan.accounts),
  'lvq-pg-balancetransfer-income': () => import('./pages').then((m) => m.loan.income),
  'lvq-pg-balancetransfer-amount': () => import('./pages').then((m) => m.loan.amount),
  'lvq-pg-balancetransfer-plans': () => import('./pages').then((m) => m.loan.plans),
  'lvq-pg-balancetransfer-schedule': () => import('./pages').then((m) => m.loan.schedule),
  'lvq-pg-balancetransfer-review': () => import('./pages').then((m) => m.loan.review),
  'lvq-pg-balancetransfer-borrowed': () => import('./pages').then((m) => m.loan.borrowed),
  'lvq-pg-balancetransfer-refused': () => import('./pages').then((m) => m.loan.refused),
  'lvq-pg-balancetransfer-none': () => import('./pages').then((m) => m.loan.none),
  'lvq-pg-balancetransfer-unavailable': () => import('./pages').then((m) => m.loan.unavailable),

  'lvq-pg-balancetransfer-payout-bank': () => import('./pages').then((m) => m.debt.bank),
  'lvq-pg-balancetransfer-payout-refused': () => import('./pages').then((m) => m.debt.refused),
};

declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers bring over what they owe another bank, and pay it back here for less. */
export const balanceTransfer = defineDomain({
  name: 'balance-transfer',
  providers,
  pages,
  links: { LUMORA_BALANCETRANSFER: ['lvq-pg-balancetransfer-intro'] },
});
