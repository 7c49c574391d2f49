import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { cornerVisit, onlyFor } from './corner';
import { isPending } from './items';
import { approvalCorner } from './public';

/** Customers approve or decline what their adviser has prepared. */
export const approvals = defineDomain({
  name: 'approvals',
  routes: [
    {
      path: approvalCorner,
      canActivate: [signedOn, cornerVisit.step()],
      loadComponent: () => import('./screens/corner').then((screen) => screen.TransactionCornerRootComponent),
      children: [
        {
          path: '',
          data: { link: 'TRANSACTIONCORNER' },
          loadComponent: () =>
            import('./screens/choose-order').then((screen) => screen.ApprovalListComponent),
        },
        {
          path: 'review/:orderReferenceNumber',
          canActivate: [cornerVisit.step(({ decision }) => !decision.isSpent), onlyFor(isPending)],
          loadComponent: () => import('./screens/review').then((screen) => screen.ApprovalDetailComponent),
        },
        {
          path: 'history/:orderReferenceNumber',
          canActivate: [onlyFor((item) => !isPending(item))],
          loadComponent: () =>
            import('./screens/look-back').then((screen) => screen.ApprovalHistoryDetailComponent),
        },
        {
          path: 'result',
          canActivate: [cornerVisit.step(({ decision }) => decision.outcome?.kind === 'done')],
          loadComponent: () => import('./screens/result').then((screen) => screen.ApprovalResult),
        },
      ],
    },
  ],
});
