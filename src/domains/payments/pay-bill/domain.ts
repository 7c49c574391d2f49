/*
 * Registers paying bills with the app: its provider, its pages, the link that opens them and the
 * routes of its screens. Provider, pages and screens are all behind dynamic imports, so their code
 * loads on first use. The screens form a road: apart from the failure screen, each route has a
 * payBillRoad step next to signedOn, and most steps name what must be known before the screen
 * makes sense.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';
import { signedOn } from '#core/sign-on/signed-on';
import { beginAnew, payBillRoad, steps } from './road';

const providers = { PayBills: () => import('./provider').then((m) => m.PayBillsFdm) };
/**
 * All of these come from one module, so the first page to be opened loads the code of the others
 * with it.
 */
const pages = {
  'lvq-pg-paybill-destinations': () => import('./pages').then((m) => m.pages.destinations),
  'lvq-pg-paybill-ineligible': () => import('./pages').then((m) => m.pages.ineligible),
  'lvq-pg-paybill-unavailable': () => import('./pages').then((m) => m.pages.unavailable),
  'lvq-pg-paybill-leaving': () => import('./pages').then((m) => m.pages.leaving),
  'lvq-pg-paybill-amount': () => import('./pages').then((m) => m.pages.amount),
  'lvq-pg-paybill-sources': () => import('./pages').then((m) => m.pages.sources),
  'lvq-pg-paybill-days': () => import('./pages').then((m) => m.pages.days),
  'lvq-pg-paybill-recurring': () => import('./pages').then((m) => m.pages.recurring),
  'lvq-pg-paybill-review': () => import('./pages').then((m) => m.pages.review),
  'lvq-pg-paybill-failed': () => import('./pages').then((m) => m.pages.failed),
  'lvq-pg-paybill-paid': () => import('./pages').then((m) => m.pages.paid),
};

/**
 * Types only: the keys of both objects are merged into the app-wide names, so a page added above
 * is known there without another declaration.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers pay bills: to their payees, and on screens to companies that they look up, too. */
export const payBill = defineDomain({
  name: 'pay-bill',
  providers,
  pages,
  links: { LUMORA_PAYBILL: ['lvq-pg-paybill-destinations'] },
  routes: [
    {
      path: steps.choosePayee,
      data: { link: 'PAYBILL' },
      canActivate: [signedOn, payBillRoad.step(), beginAnew],
      // The step has no condition because this is where the road starts, and beginAnew belongs to
      // this route alone.
      loadComponent: () => import('./screens/choose-payee').then((screen) => screen.ChoosePayee),
    },
    {
      path: steps.enterDetails,
      canActivate: [signedOn, payBillRoad.step(({ biller, payment }) => biller && !payment.isSpent)],
      // Needs a biller, and a payment that isn't spent, so a used payment can't be filled in
      // again.
      loadComponent: () => import('./screens/enter-details').then((screen) => screen.EnterDetails),
    },
    {
      path: steps.findReference,
      canActivate: [signedOn, payBillRoad.step(({ biller }) => biller)],
      // Only the biller counts here; whether the payment is spent is not asked.
      loadComponent: () => import('./screens/find-reference').then((screen) => screen.FindReference),
    },
    {
      path: steps.review,
      canActivate: [signedOn, payBillRoad.step(({ recipient, payment }) => recipient && !payment.isSpent)],
      // From here on the recipient is required instead of the biller.
      loadComponent: () => import('./screens/review').then((screen) => screen.ReviewBill),
    },
    {
      path: steps.changeReferences,
      canActivate: [signedOn, payBillRoad.step(({ recipient, payment }) => recipient && !payment.isSpent)],
      loadComponent: () => import('./screens/change-references').then((screen) => screen.ChangeReferences),
    },
    {
      path: steps.result,
      canActivate: [signedOn, payBillRoad.step(({ payment }) => payment.isDone)],
      // Opens on isDone, not on isSpent, which the steps before it use to keep the customer out.
      loadComponent: () => import('./screens/result').then((screen) => screen.BillResult),
    },
    {
      // Other ways to pay lead here, too.
      path: 'pnt/paybill_900',
      canActivate: [signedOn],
      // Has no step of the road, since who comes from another way to pay has no bill under way
      // here.
      loadComponent: () => import('./screens/failure').then((screen) => screen.PaymentFailure),
    },
  ],
});
