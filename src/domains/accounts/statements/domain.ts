import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { statementRoad } from './road';

/** The statements of all accounts and cards, also of those that are closed. */
export const statements = defineDomain({
  name: 'statements',
  routes: [
    {
      path: 'estatements',
      data: { link: 'ESTATEMENTS' },
      canActivate: [signedOn, statementRoad.step()],
      loadComponent: () =>
        import('./screens/choose-account').then((screen) => screen.EStatementRelationshipComponent),
    },
    {
      path: 'estatements/months',
      canActivate: [signedOn, statementRoad.step(({ chosen }) => chosen)],
      loadComponent: () => import('./screens/choose-month').then((screen) => screen.EStatementListComponent),
    },
  ],
});
