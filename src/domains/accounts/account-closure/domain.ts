import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { AccountClosure: () => import('./provider').then((m) => m.AccountClosureFdm) };
const pages = {
  'lvq-pg-accountclosure-accounts': () => import('./pages').then((m) => m.accounts),
  'lvq-pg-accountclosure-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-accountclosure-none': () => import('./pages').then((m) => m.none),
  'lvq-pg-accountclosure-branches': () => import('./pages').then((m) => m.branches),
  'lvq-pg-accountclosure-closeaccountform': () => import('./pages').then((m) => m.form),
  'lvq-pg-accountclosure-closeaccountform-balance-detail': () =>
    import('./pages').then((m) => m.balanceDetail),
  'lvq-pg-accountclosure-available-balance': () => import('./pages').then((m) => m.availableBalance),
  'lvq-pg-accountclosure-reasons': () => import('./pages').then((m) => m.reasons),
  'lvq-pg-accountclosure-own-accounts': () => import('./pages').then((m) => m.ownAccounts),
  'lvq-pg-accountclosure-banks': () => import('./pages').then((m) => m.banks),
  'lvq-pg-accountclosure-confirm': () => import('./pages').then((m) => m.confirm),
  'lvq-pg-accountclosure-success-700': () => import('./pages').then((m) => m.success),
  'lvq-pg-accountclosure-success-700-detail': () => import('./pages').then((m) => m.successDetail),
  'lvq-pg-accountclosure-failed': () => import('./pages').then((m) => m.failed),
};

declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers close an account, and say where its money goes. */
export const accountClosure = defineDomain({
  name: 'account-closure',
  providers,
  pages,
  links: { LUMORA_ACCOUNTCLOSURE: ['lvq-pg-accountclosure-accounts'] },
});
