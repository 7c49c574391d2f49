import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { disputeRoad, takeTapped } from './road';

/** Customers tell the bank what is wrong with a card transaction. */
export const disputes = defineDomain({
  name: 'disputes',
  routes: [
    {
      path: 'postlogin/disputes/questionnaire_500',
      data: { link: 'DISPUTEFAQ' },
      canActivate: [signedOn, disputeRoad.step(), takeTapped],
      loadComponent: () =>
        import('./screens/answer-questions').then((screen) => screen.DisputeQuestionnaireComponent),
    },
    {
      path: 'postlogin/disputes/summary_600',
      canActivate: [
        signedOn,
        disputeRoad.step(
          ({ questionnaire, submission }) => questionnaire?.checkForEnableSubmit() && !submission.isSpent,
        ),
      ],
      loadComponent: () => import('./screens/review').then((screen) => screen.ReviewDispute),
    },
    {
      path: 'postlogin/disputes/result_700',
      canActivate: [signedOn, disputeRoad.step(({ submission }) => submission.outcome?.kind === 'done')],
      loadComponent: () => import('./screens/result').then((screen) => screen.DisputeResult),
    },
    {
      path: 'postlogin/disputes/error_900',
      canActivate: [signedOn, disputeRoad.step(({ hindrance }) => hindrance)],
      loadComponent: () => import('./screens/dispute-error').then((screen) => screen.DisputeErrorComponent),
    },
  ],
});
