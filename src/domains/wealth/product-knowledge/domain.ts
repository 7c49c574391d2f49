import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { kneRoad, steps, takeEntry } from './road';

/** Investors say which kinds of products they know, so that they can buy them. */
export const productKnowledge = defineDomain({
  name: 'product-knowledge',
  routes: [
    {
      path: steps.profile,
      data: { link: 'PRODUCTKNOWLEDGE' },
      // The outside platform may send him here again while the page shows.
      runGuardsAndResolvers: 'paramsOrQueryParamsChange',
      canActivate: [signedOn, kneRoad.step(), takeEntry],
      loadComponent: () => import('./screens/profile').then((screen) => screen.KneProfileComponent),
    },
    {
      path: steps.questionnaire,
      canActivate: [signedOn, kneRoad.step(({ hasEntered }) => hasEntered)],
      loadComponent: () =>
        import('./screens/questionnaire').then((screen) => screen.KneQuestionnaireComponent),
    },
  ],
});
