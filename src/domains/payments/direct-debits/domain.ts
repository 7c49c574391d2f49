/*
 * Defines the routes for direct debit instructions: a dashboard, the steps of setting one up or
 * editing it, and the pages for an opened one. Besides being signed on, a customer needs the
 * shared road state to hold what a step works with, such as a chosen merchant, an opened entry or
 * an outcome. Screens earlier in the flow fill that state, so a step reached out of turn is held
 * back by its guard. Screens are imported only when their route is loaded.
 */
import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { cleandata, eddaRoad, steps } from './road';

/**
 * A spent request closes the form steps, so going back after sending can't lead into the same
 * instruction again.
 */
const settingUp = eddaRoad.step(({ request }) => !request.isSpent);
/** The bank doesn't repeat the reference of every instruction that is edited. */
const reviewing = eddaRoad.step(
  ({ request, entries, edited }) => (edited ?? entries.refNumber) && !request.isSpent,
);
/**
 * Detail and suspended share this guard, as both show the entry that was opened before.
 */
const opened = eddaRoad.step(({ opened }) => opened);
/** The history may still hold the outcome of an earlier try. One that the customer has left has none. */
const answered = eddaRoad.step(({ request: { outcome } }) =>
  ['done', 'refused'].includes(outcome?.kind ?? ''),
);

/** Customers let others collect money from their accounts, and take that right back. */
export const directDebits = defineDomain({
  name: 'direct-debits',
  routes: [
    {
      path: steps.dashboard,
      data: { link: 'LUMORA_DIRECTDEBITS' },
      canActivate: [signedOn, eddaRoad.step(), cleandata],
      loadComponent: () => import('./screens/dashboard').then((screen) => screen.Dashboard),
    },
    {
      path: steps.bankDetails,
      canActivate: [signedOn, settingUp],
      loadComponent: () => import('./screens/bank-details').then((screen) => screen.BankDetails),
    },
    {
      path: steps.chooseMerchant,
      canActivate: [signedOn, settingUp],
      loadComponent: () => import('./screens/choose-merchant').then((screen) => screen.ChooseMerchant),
    },
    {
      path: steps.merchantReference,
      canActivate: [signedOn, eddaRoad.step(({ request, merchant }) => merchant && !request.isSpent)],
      // This step asks for the merchant as well, so it can't come before one has been chosen.
      loadComponent: () => import('./screens/merchant-reference').then((screen) => screen.MerchantReference),
    },
    {
      path: steps.review,
      canActivate: [signedOn, reviewing],
      // An edited instruction or a reference number will do here; for an edit the reference may be
      // missing.
      loadComponent: () => import('./screens/review').then((screen) => screen.ReviewInstruction),
    },
    {
      path: steps.outcome,
      canActivate: [signedOn, answered],
      loadComponent: () => import('./screens/outcome').then((screen) => screen.InstructionOutcome),
    },
    {
      path: steps.editFailed,
      canActivate: [signedOn, eddaRoad.step(({ request }) => request.outcome?.kind === 'refused')],
      // Narrower than `answered`: a finished request doesn't open this page, only a refused one.
      loadComponent: () => import('./screens/edit-failed').then((screen) => screen.EditFailed),
    },
    {
      path: steps.detail,
      canActivate: [signedOn, opened],
      loadComponent: () => import('./screens/detail').then((screen) => screen.InstructionDetail),
    },
    {
      path: steps.suspended,
      canActivate: [signedOn, opened],
      loadComponent: () => import('./screens/suspended').then((screen) => screen.SuspendedInstruction),
    },
    {
      path: steps.message,
      canActivate: [signedOn, eddaRoad.step(({ message }) => message)],
      // `Decision` writes the message just before it navigates here.
      loadComponent: () => import('./screens/message').then((screen) => screen.InstructionMessage),
    },
  ],
});
