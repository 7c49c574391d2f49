/*
 * Declares the dispute domain: status pages with their provider, loaded on demand, and four routes
 * that make up the way through a new dispute. Each route asks for signedOn and for a step of
 * disputeRoad; from the summary on, that step puts a condition on the state gathered so far, so
 * that a screen does not open out of turn.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';
import { signedOn } from '#core/sign-on/signed-on';
import { disputeRoad, steps, takeTapped } from './road';

const providers = { DisputeDashboard: () => import('./status-provider').then((m) => m.DisputeDashboardFdm) };
const pages = {
  'lvq-pg-dispute-status': () => import('./status-pages').then((m) => m.status),
  'lvq-pg-dispute-open': () => import('./status-pages').then((m) => m.openDisputes),
  'lvq-pg-dispute-closed': () => import('./status-pages').then((m) => m.closedDisputes),
  'lvq-pg-dispute-information': () => import('./status-pages').then((m) => m.information),
};

/**
 * Only types are taken from the import functions, so naming the pages here loads none of them.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers tell the bank what is wrong with a card transaction, and see what has become of it. */
export const disputes = defineDomain({
  name: 'disputes',
  providers,
  pages,
  links: { LUMORA_DISPUTESTATUS: ['lvq-pg-dispute-status'] },
  routes: [
    {
      path: steps.questions,
      data: { link: 'DISPUTEFAQ' },
      canActivate: [signedOn, disputeRoad.step(), takeTapped],
      loadComponent: () =>
        import('./screens/answer-questions').then((screen) => screen.DisputeQuestionnaireComponent),
    },
    {
      path: steps.summary,
      canActivate: [
        signedOn,
        disputeRoad.step(
          ({ questionnaire, submission }) => questionnaire?.checkForEnableSubmit() && !submission.isSpent,
        ),
      ],
      // Closed until the questionnaire may be submitted, and again once its submission is spent; a
      // state without a questionnaire fails the condition too.
      loadComponent: () => import('./screens/review').then((screen) => screen.ReviewDispute),
    },
    {
      path: steps.result,
      canActivate: [signedOn, disputeRoad.step(({ submission }) => submission.isDone)],
      loadComponent: () => import('./screens/result').then((screen) => screen.DisputeResult),
    },
    {
      path: steps.error,
      canActivate: [signedOn, disputeRoad.step(({ hindrance }) => hindrance)],
      // The condition yields the hindrance itself, so any truthy one opens this screen.
      loadComponent: () => import('./screens/dispute-error').then((screen) => screen.DisputeErrorComponent),
    },
  ],
});
