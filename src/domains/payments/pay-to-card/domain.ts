/*
 * Makes paying a card known to the app: one provider, the design-system pages and five routed
 * screens, each fetched by a dynamic import when it is asked for. The two entry routes run
 * beginAnew, so a visit starts from a fresh state. The later steps are guarded by what
 * payToCardRoad holds by then: source and review want an amount and a payment that isn't spent,
 * the result wants one that is done.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';
import { signedOn } from '#core/sign-on/signed-on';
import { beginAnew, payToCardRoad, steps, takeNamedCard } from './road';

/**
 * The key is the name by which pages.ts asks for its provider, so the two strings have to stay
 * equal.
 */
const providers = { PayCard: () => import('./provider').then((m) => m.PayCardFdm) };
/**
 * Pages are opened by these keys: pages.ts opens the ineligible and unavailable ones by the same
 * strings, and the link below starts at the destinations.
 */
const pages = {
  'lvq-pg-paycard-destinations': () => import('./pages').then((m) => m.pages.destinations),
  'lvq-pg-paycard-ineligible': () => import('./pages').then((m) => m.pages.ineligible),
  'lvq-pg-paycard-unavailable': () => import('./pages').then((m) => m.pages.unavailable),
  'lvq-pg-paycard-leaving': () => import('./pages').then((m) => m.pages.leaving),
  'lvq-pg-paycard-amount': () => import('./pages').then((m) => m.pages.amount),
  'lvq-pg-paycard-sources': () => import('./pages').then((m) => m.pages.sources),
  'lvq-pg-paycard-days': () => import('./pages').then((m) => m.pages.days),
  'lvq-pg-paycard-recurring': () => import('./pages').then((m) => m.pages.recurring),
  'lvq-pg-paycard-review': () => import('./pages').then((m) => m.pages.review),
  'lvq-pg-paycard-failed': () => import('./pages').then((m) => m.pages.failed),
  'lvq-pg-paycard-paid': () => import('./pages').then((m) => m.pages.paid),
};

/**
 * Declaration merging adds the entries of both maps to the app's own name types, so a new entry
 * above needs no second listing here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers pay their credit cards, on screens and on design-system pages. */
export const payToCard = defineDomain({
  name: 'pay-to-card',
  providers,
  pages,
  links: { LUMORA_PAYCARD: ['lvq-pg-paycard-destinations'] },
  routes: [
    {
      path: steps.chooseCard,
      data: { link: 'PAYTOCARD' },
      canActivate: [signedOn, payToCardRoad.step(), beginAnew],
      loadComponent: () => import('./screens/choose-card').then((screen) => screen.ChooseCard),
    },
    {
      path: steps.chooseAmount,
      data: { link: 'PAYTHISCARD' },
      canActivate: [signedOn, payToCardRoad.step(), beginAnew],
      // Whoever comes from a card's statement has chosen it there.
      resolve: { card: takeNamedCard },
      loadComponent: () => import('./screens/choose-amount').then((screen) => screen.ChooseAmount),
    },
    {
      path: steps.chooseSource,
      canActivate: [signedOn, payToCardRoad.step(({ amount, payment }) => amount && !payment.isSpent)],
      loadComponent: () => import('./screens/choose-source').then((screen) => screen.ChooseSource),
    },
    {
      path: steps.review,
      canActivate: [signedOn, payToCardRoad.step(({ amount, payment }) => amount && !payment.isSpent)],
      loadComponent: () => import('./screens/review').then((screen) => screen.ReviewPayment),
    },
    {
      path: steps.result,
      canActivate: [signedOn, payToCardRoad.step(({ payment }) => payment.isDone)],
      loadComponent: () => import('./screens/result').then((screen) => screen.PaymentResult),
    },
  ],
});
