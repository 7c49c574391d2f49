/*
 * Registers the FPS transfer with the app: its provider, its pages, a link and the routes of its
 * screens. Code is loaded only when a provider, page or screen is asked for. The routes are
 * guarded by the sign-on and by what fpsTransferRoad already holds, so a screen can't be opened
 * before the earlier choices it needs have been made.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';
import { signedOn } from '#core/sign-on/signed-on';
import { beginAnew, fpsTransferRoad, steps } from './road';

const providers = { FpsTransfer: () => import('./transfer-provider').then((m) => m.FpsTransferFdm) };
/**
 * Every entry imports the same module, which is loaded once and then shared; each picks its own
 * page from it. The keys are the names by which pages are asked for, as in the links below, so
 * renaming one means changing its uses too.
 */
const pages = {
  'lvq-pg-fpstransfer-destinations': () => import('./pages').then((m) => m.pages.destinations),
  'lvq-pg-fpstransfer-ineligible': () => import('./pages').then((m) => m.pages.ineligible),
  'lvq-pg-fpstransfer-unavailable': () => import('./pages').then((m) => m.pages.unavailable),
  'lvq-pg-fpstransfer-leaving': () => import('./pages').then((m) => m.pages.leaving),
  'lvq-pg-fpstransfer-payee': () => import('./pages').then((m) => m.pages.payee),
  'lvq-pg-fpstransfer-countries': () => import('./pages').then((m) => m.pages.countries),
  'lvq-pg-fpstransfer-nobody': () => import('./pages').then((m) => m.pages.nobody),
  'lvq-pg-fpstransfer-scam': () => import('./pages').then((m) => m.pages.scam),
  'lvq-pg-fpstransfer-amount': () => import('./pages').then((m) => m.pages.amount),
  'lvq-pg-fpstransfer-sources': () => import('./pages').then((m) => m.pages.sources),
  'lvq-pg-fpstransfer-currencies': () => import('./pages').then((m) => m.pages.currencies),
  'lvq-pg-fpstransfer-invalid-currency': () => import('./pages').then((m) => m.pages.invalidCurrency),
  'lvq-pg-fpstransfer-banks': () => import('./pages').then((m) => m.pages.banks),
  'lvq-pg-fpstransfer-purposes': () => import('./pages').then((m) => m.pages.purposes),
  'lvq-pg-fpstransfer-days': () => import('./pages').then((m) => m.pages.days),
  'lvq-pg-fpstransfer-recurring': () => import('./pages').then((m) => m.pages.recurring),
  'lvq-pg-fpstransfer-reported': () => import('./pages').then((m) => m.pages.reported),
  'lvq-pg-fpstransfer-risk': () => import('./pages').then((m) => m.pages.risk),
  'lvq-pg-fpstransfer-review': () => import('./pages').then((m) => m.pages.review),
  'lvq-pg-fpstransfer-failed': () => import('./pages').then((m) => m.pages.failed),
  'lvq-pg-fpstransfer-paid': () => import('./pages').then((m) => m.pages.paid),
  'lvq-pg-fpstransfer-pending': () => import('./pages').then((m) => m.pages.pending),
};

/**
 * Adds the names above to the app-wide interfaces by declaration merging. This exists for the type
 * checker alone, and the types follow the two objects, so a new page needs no second entry here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/**
 * Shared by the amount and source screens. A payee alone isn't enough: once the payment is spent,
 * the way back into these steps is closed.
 */
const hasPayee = fpsTransferRoad.step(({ payee, payment }) => payee && !payment.isSpent);

/** Customers pay others at once, by what the Faster Payment System knows them by. */
export const fpsTransfer = defineDomain({
  name: 'fps-transfer',
  providers,
  pages,
  links: { LUMORA_FPSTRANSFER: ['lvq-pg-fpstransfer-destinations'] },
  routes: [
    {
      path: steps.choosePayee,
      data: { link: 'FPSTRANSFER' },
      canActivate: [signedOn, fpsTransferRoad.step(), beginAnew],
      // The only route with beginAnew, and its step sets no condition, since nothing has been
      // chosen yet at the entrance.
      loadComponent: () => import('./screens/choose-payee').then((screen) => screen.FpsContacts100Component),
    },
    {
      path: steps.chooseAmount,
      canActivate: [signedOn, hasPayee],
      loadComponent: () =>
        import('./screens/choose-amount').then((screen) => screen.FpsAmountEntry200Component),
    },
    {
      path: steps.chooseSource,
      canActivate: [signedOn, hasPayee],
      loadComponent: () => import('./screens/choose-source').then((screen) => screen.ChooseSource),
    },
    {
      path: steps.review,
      canActivate: [signedOn, fpsTransferRoad.step(({ amount, payment }) => amount && !payment.isSpent)],
      // Needs an amount and an unspent payment, and repeat asks for the same. The payee isn't
      // checked again here, so whatever sets an amount must see to it that a payee is there.
      loadComponent: () => import('./screens/review').then((screen) => screen.FpsPaymentReview600Component),
    },
    {
      path: steps.repeat,
      canActivate: [signedOn, fpsTransferRoad.step(({ amount, payment }) => amount && !payment.isSpent)],
      loadComponent: () => import('./screens/repeat').then((screen) => screen.RepeatTransfer),
    },
    {
      path: steps.result,
      canActivate: [signedOn, fpsTransferRoad.step(({ sent }) => sent)],
      // Asks only for sent and leaves payment.isSpent aside, unlike the steps before it. The
      // result can therefore still be shown when the payment itself can't be used again.
      loadComponent: () =>
        import('./screens/result').then((screen) => screen.FpsPaymentConfirmation700Component),
    },
  ],
});
