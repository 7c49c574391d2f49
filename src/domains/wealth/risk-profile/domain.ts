/*
 * Lays out the pages of the risk profile, from the choice of a relationship through the questions
 * to the review and the result. Each route asks for a customer who is signed on and for a step of
 * riskProfileRoad, mostly with a condition on how far he has come. The conditions live with the
 * road, so pages and rules must be changed together. The screens are loaded only when their route
 * is opened.
 */
import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { beginAnew, isAnswered, isAnswering, riskProfileRoad, steps } from './road';

/**
 * Shared by the seven questionnaire routes, which differ in their path and in the number under
 * data. It is spread last there, so a path or data added here would replace theirs.
 */
const question = {
  canActivate: [signedOn, riskProfileRoad.step(isAnswering)],
  loadComponent: () => import('./screens/question').then((screen) => screen.AnswerQuestion),
};

/** Investors answer the questions by which the bank finds how much risk suits them. */
export const riskProfile = defineDomain({
  name: 'risk-profile',
  routes: [
    {
      path: steps.relationship,
      data: { link: 'RISKPROFILE' },
      canActivate: [signedOn, riskProfileRoad.step(), beginAnew],
      // The one route with a link and with a step that sets no condition; beginAnew runs on no
      // other.
      loadComponent: () =>
        import('./screens/choose-relationship').then((screen) => screen.ChooseRelationship),
    },
    {
      path: steps.profile,
      canActivate: [
        signedOn,
        riskProfileRoad.step(({ relationship, update }) => relationship && !update.isSpent),
      ],
      // Needs a chosen relationship and an update that is not spent yet.
      loadComponent: () => import('./screens/profile').then((screen) => screen.CurrentProfile),
    },
    {
      path: steps.legalNotice,
      canActivate: [signedOn, riskProfileRoad.step(isAnswering)],
      loadComponent: () => import('./screens/legal-notice').then((screen) => screen.LegalNotice),
    },
    {
      path: steps.finances,
      canActivate: [signedOn, riskProfileRoad.step(isAnswering)],
      loadComponent: () => import('./screens/finances').then((screen) => screen.FinancialSituation),
    },
    { path: 'risk-profile/risk-profile-questionnaire-330', data: { question: 330 }, ...question },
    { path: 'risk-profile/risk-profile-questionnaire-360', data: { question: 360 }, ...question },
    { path: 'risk-profile/risk-profile-questionnaire-390', data: { question: 390 }, ...question },
    { path: 'risk-profile/risk-profile-questionnaire-400', data: { question: 400 }, ...question },
    { path: 'risk-profile/risk-profile-questionnaire-430', data: { question: 430 }, ...question },
    { path: 'risk-profile/risk-profile-questionnaire-460', data: { question: 460 }, ...question },
    { path: 'risk-profile/risk-profile-questionnaire-490', data: { question: 490 }, ...question },
    {
      path: steps.goals,
      canActivate: [signedOn, riskProfileRoad.step(isAnswering)],
      loadComponent: () => import('./screens/goals').then((screen) => screen.InvestmentGoals),
    },
    {
      path: steps.review,
      canActivate: [signedOn, riskProfileRoad.step(isAnswered)],
      // Asks for isAnswered where the pages before it ask for isAnswering.
      loadComponent: () => import('./screens/review').then((screen) => screen.ReviewProfile),
    },
    {
      path: steps.result,
      canActivate: [signedOn, riskProfileRoad.step(({ update }) => update.isDone)],
      // Opens only when the update is done, so the bare address is not enough to get here.
      loadComponent: () => import('./screens/result').then((screen) => screen.ProfileUpdated),
    },
  ],
});
