/*
 * Sets out the routes on which a digital-wealth customer sees investment profiles, answers
 * questions, reviews the answers and sees the result of a renewal. Guards come in order: sign-on
 * first, then a step of the one visit that `profilingRoad` keeps. Where a step is given a
 * condition, that reads the state of the visit, so the address alone does not decide whether a
 * screen may show. The screens are imported only when their routes are used.
 */
import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { beginDigitalWealth } from '../shared/digital-wealth';
import { kneRoad, takeEntry } from '../product-knowledge/public';
import { isAnswering, isReviewing, profilingRoad, steps } from './road';

/**
 * Spread into the six routes that show one question apiece. Those routes add only a path and
 * `data.question`, the number that tells the shared screen which page it is. A guard changed here
 * changes for all six.
 */
const question = {
  canActivate: [signedOn, profilingRoad.step(isAnswering)],
  loadComponent: () => import('./screens/question').then((screen) => screen.AnswerQuestion),
};

/** Digital-wealth customers see their investment profiles, and renew them. */
export const digitalProfiling = defineDomain({
  name: 'digital-profiling',
  routes: [
    {
      path: steps.profiles,
      data: { link: 'KRQINVESTMENTPROFILE' },
      canActivate: [signedOn, profilingRoad.step(), beginDigitalWealth],
      loadComponent: () => import('./screens/profiles').then((screen) => screen.InvestmentProfiles),
    },
    {
      path: steps.products,
      data: { link: 'KNE-KRQ' },
      // The outside platform may send him here again while the page shows.
      runGuardsAndResolvers: 'paramsOrQueryParamsChange',
      canActivate: [signedOn, profilingRoad.step(), kneRoad.step(), takeEntry],
      loadComponent: () => import('./screens/products').then((screen) => screen.ProductKnowledge),
    },
    {
      path: 'risk-profile-krq/risk-profile-300-krq',
      canActivate: [signedOn, profilingRoad.step(isAnswering)],
      // This page has a screen of its own because up to three questions share page 300: net worth,
      // employment and currencies.
      loadComponent: () => import('./screens/money').then((screen) => screen.TalkAboutMoney),
    },
    { path: 'risk-profile-krq/risk-profile-330-krq', data: { question: 330 }, ...question },
    { path: 'risk-profile-krq/risk-profile-360-krq', data: { question: 360 }, ...question },
    { path: 'risk-profile-krq/risk-profile-390-krq', data: { question: 390 }, ...question },
    { path: 'risk-profile-krq/risk-profile-400-krq', data: { question: 400 }, ...question },
    { path: 'risk-profile-krq/risk-profile-430-krq', data: { question: 430 }, ...question },
    { path: 'risk-profile-krq/risk-profile-460-krq', data: { question: 460 }, ...question },
    {
      path: steps.review,
      canActivate: [signedOn, profilingRoad.step(isReviewing)],
      // `isReviewing` asks more than `isAnswering`: the questions must also have a chosen answer
      // throughout.
      loadComponent: () => import('./screens/review').then((screen) => screen.ReviewAndConfirm),
    },
    {
      path: steps.result,
      canActivate: [signedOn, profilingRoad.step(({ update }) => update.isDone)],
      loadComponent: () => import('./screens/result').then((screen) => screen.ProfileRenewed),
    },
  ],
});
