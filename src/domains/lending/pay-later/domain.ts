/*
 * Registers the pay-later domain: its providers, its pages and the links that lead into it. Both
 * maps hold functions around dynamic imports, so a module is loaded when such a function is called
 * and not along with this one. The keys are the names that the page declarations pass to provider
 * and open, and the types of the maps are merged into the shared interfaces of names.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * The paths are written out as literals because a bundler can split off only a module whose path
 * it can read.
 */
const providers = {
  BnplManage: () => import('./card-provider').then((m) => m.BnplManageFdm),
  BnplEpp: () => import('./purchases-provider').then((m) => m.BnplEppFdm),
};
/**
 * Each function picks one export from its module. Where several pages share a module, the platform
 * evaluates it once, so opening the card page also brings in the code of its sheets.
 */
const pages = {
  'lvq-pg-bnpl-card': () => import('./card-pages').then((m) => m.card),
  'lvq-pg-bnpl-no-card': () => import('./card-pages').then((m) => m.noCard),
  'lvq-pg-bnpl-unavailable': () => import('./card-pages').then((m) => m.unavailable),
  'lvq-pg-bnpl-details-failed': () => import('./card-pages').then((m) => m.detailsFailed),
  'lvq-pg-bnpl-wallet-failed': () => import('./card-pages').then((m) => m.walletFailed),
  'lvq-pg-bnpl-replace': () => import('./card-pages').then((m) => m.replaceCard),
  'lvq-pg-bnpl-replaced': () => import('./card-pages').then((m) => m.replaced),
  'lvq-pg-bnpl-replace-failed': () => import('./card-pages').then((m) => m.replaceFailed),

  'lvq-pg-bnpl-setup': () => import('./set-up-pages').then((m) => m.setUp),
  'lvq-pg-bnpl-activation-failed': () => import('./set-up-pages').then((m) => m.activationFailed),
  'lvq-pg-bnpl-account': () => import('./set-up-pages').then((m) => m.bankAccount),
  'lvq-pg-bnpl-account-confirm': () => import('./set-up-pages').then((m) => m.confirmAccount),
  'lvq-pg-bnpl-account-failed': () => import('./set-up-pages').then((m) => m.accountFailed),
  'lvq-pg-bnpl-account-limit': () => import('./set-up-pages').then((m) => m.tooManyAccounts),
  'lvq-pg-bnpl-verify': () => import('./set-up-pages').then((m) => m.verify),
  'lvq-pg-bnpl-verify-later': () => import('./set-up-pages').then((m) => m.verifyLater),
  'lvq-pg-bnpl-verify-failed': () => import('./set-up-pages').then((m) => m.verifyFailed),
  'lvq-pg-bnpl-verify-unchecked': () => import('./set-up-pages').then((m) => m.notVerified),
  'lvq-pg-bnpl-verified': () => import('./set-up-pages').then((m) => m.verified),
  'lvq-pg-bnpl-accepted': () => import('./set-up-pages').then((m) => m.accepted),
  'lvq-pg-bnpl-connected': () => import('./set-up-pages').then((m) => m.connected),

  'lvq-pg-bnpl-purchases': () => import('./purchase-pages').then((m) => m.purchases),
  'lvq-pg-bnpl-purchase': () => import('./purchase-pages').then((m) => m.purchase),
  'lvq-pg-bnpl-purchases-failed': () => import('./purchase-pages').then((m) => m.purchasesFailed),
  'lvq-pg-bnpl-plan': () => import('./purchase-pages').then((m) => m.plan),
  'lvq-pg-bnpl-plan-confirm': () => import('./purchase-pages').then((m) => m.confirmPlan),
  'lvq-pg-bnpl-plan-changed': () => import('./purchase-pages').then((m) => m.planChanged),
  'lvq-pg-bnpl-plan-failed': () => import('./purchase-pages').then((m) => m.planFailed),
  'lvq-pg-bnpl-pay': () => import('./purchase-pages').then((m) => m.payment),
  'lvq-pg-bnpl-pay-confirm': () => import('./purchase-pages').then((m) => m.confirmPayment),
  'lvq-pg-bnpl-paid': () => import('./purchase-pages').then((m) => m.paid),
  'lvq-pg-bnpl-pay-failed': () => import('./purchase-pages').then((m) => m.paymentFailed),
};

/**
 * Merged into the interfaces of the names module, so that these names are known to type checks
 * elsewhere. As the types are taken from the maps, a page added above needs no second entry here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/**
 * A link gives the name of a page in the map above. LUMORA_BNPL leads to the card page, whose
 * entry then sends customers without an active card elsewhere.
 */
export const payLater = defineDomain({
  name: 'pay-later',
  providers,
  pages,
  links: {
    LUMORA_BNPL: ['lvq-pg-bnpl-card'],
    LUMORA_BNPL_VERIFY: ['lvq-pg-bnpl-verify'],
  },
});
