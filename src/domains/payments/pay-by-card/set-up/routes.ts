/*
 * Gives each address of the set-up its screen, loaded when it is first opened, and the guards that
 * decide whether the customer may see it. The guards read the state that setUpRoad holds and the
 * screens fill, so a step opens once the choices it builds on are there. Some guards also write to
 * that state, which makes their order in a list part of the logic. Most steps close once the
 * payment is spent; those for its outcome ask about the payment instead.
 */
import type { Routes } from '@angular/router';
import { signedOn } from '#core/sign-on/signed-on';
import { arrive, beginWithGroup, setUpRoad, takeEnrolment, takeLink } from './road';
import type { SetUp } from './set-up';

/** What has been sent is not set up further. */
const after = (needs: (state: SetUp) => unknown) =>
  setUpRoad.step((state) => !state.payment.isSpent && needs(state));

/**
 * The schedule is not asked for here, because the screen for the days stores one before it writes
 * a fee.
 */
const hasTerms = ({ amount, card, fee }: SetUp) => amount && card && fee;

/** The customer sets up a payment. */
export const setUpRoutes = [
  {
    path: 'tollway-setup/tollway-setup-050',
    data: { link: 'TOLLWAY' },
    canActivate: [signedOn, setUpRoad.step(), arrive],
    // The first screen asks for no earlier choice. The last guard, arrive, can send the customer
    // on to the list of his payments instead.
    loadComponent: () => import('./screens/start').then((screen) => screen.Start),
  },
  {
    path: 'tollway-setup/tollway-setup-055',
    canActivate: [signedOn, setUpRoad.step()],
    loadComponent: () => import('./screens/choose-payee').then((screen) => screen.ChoosePayee),
  },
  {
    path: 'tollway-setup/tollway-setup-060',
    canActivate: [signedOn, setUpRoad.step()],
    loadComponent: () => import('./screens/help').then((screen) => screen.Help),
  },
  {
    path: 'tollway-setup/tollway-setup-200',
    canActivate: [signedOn, setUpRoad.step(), takeEnrolment, takeLink, after(({ purpose }) => purpose)],
    // The two guards that take something over stand before the check, so that what they write to
    // the state is there when it looks for a purpose.
    loadComponent: () => import('./screens/recipient').then((screen) => screen.Recipient),
  },
  {
    path: 'tollway-setup/tollway-setup-205',
    canActivate: [signedOn, setUpRoad.step(), takeLink, beginWithGroup],
    // A purpose isn't needed yet, as the recipient is still being chosen. Coming from the list of
    // payments counts as having no registered payee.
    loadComponent: () => import('./screens/choose-group').then((screen) => screen.ChooseGroup),
  },
  {
    path: 'tollway-setup/tollway-setup-210',
    canActivate: [signedOn, after(({ purpose }) => purpose)],
    loadComponent: () => import('./screens/choose-bank').then((screen) => screen.ChooseBank),
  },
  {
    path: 'tollway-setup/tollway-setup-220',
    canActivate: [signedOn, after(({ group }) => group)],
    loadComponent: () => import('./screens/choose-purpose').then((screen) => screen.ChoosePurpose),
  },
  {
    path: 'tollway-setup/tollway-setup-240',
    canActivate: [signedOn, after(({ group }) => group)],
    loadComponent: () => import('./screens/choose-other').then((screen) => screen.ChooseOther),
  },
  {
    path: 'tollway-setup/tollway-setup-300',
    canActivate: [signedOn, after(({ purpose }) => purpose)],
    loadComponent: () => import('./screens/choose-amount').then((screen) => screen.ChooseAmount),
  },
  {
    path: 'tollway-setup/tollway-setup-400',
    canActivate: [signedOn, after(({ amount }) => amount)],
    loadComponent: () => import('./screens/choose-card').then((screen) => screen.ChooseCard),
  },
  {
    path: 'tollway-setup/tollway-setup-500',
    canActivate: [signedOn, after(({ amount, card }) => amount && card)],
    loadComponent: () => import('./screens/choose-days').then((screen) => screen.ChooseDays),
  },
  {
    path: 'tollway-setup/tollway-setup-505',
    canActivate: [signedOn, after(({ card, plan }) => card && plan)],
    // The plan must be stored before this address is opened, as choosePlan does on the screen for
    // the days.
    loadComponent: () => import('./screens/instalments').then((screen) => screen.Instalments),
  },
  {
    path: 'tollway-setup/tollway-setup-600',
    canActivate: [signedOn, after(hasTerms)],
    loadComponent: () => import('./screens/review').then((screen) => screen.ReviewSetUp),
  },
  {
    path: 'tollway-setup/tollway-setup-610',
    canActivate: [signedOn, after((state) => hasTerms(state) && state.plan)],
    // The same component as for the step before, but this address also asks for a plan.
    loadComponent: () => import('./screens/review').then((screen) => screen.ReviewSetUp),
  },
  {
    path: 'tollway-setup/tollway-setup-700',
    canActivate: [signedOn, setUpRoad.step(({ payment }) => payment.isDone)],
    // Uses the road's own step, since the helper above turns away a payment that is spent.
    loadComponent: () => import('./screens/result').then((screen) => screen.SetUpResult),
  },
  {
    path: 'tollway-setup/tollway-setup-910',
    canActivate: [signedOn, after(({ amount }) => amount)],
    // Asks for the amount alone: the list of cards can fail to load before a card is chosen.
    loadComponent: () => import('./screens/not-loaded').then((screen) => screen.SetUpNotLoaded),
  },
  {
    path: 'tollway-setup/tollway-setup-920',
    canActivate: [signedOn, setUpRoad.step(({ payment }) => payment.outcome?.kind === 'refused')],
    loadComponent: () => import('./screens/refused').then((screen) => screen.SetUpRefused),
  },
] satisfies Routes;
