/*
 * Declares the routes for looking at certificates, ordering one and seeing a holding. Each route
 * checks the sign-on first and then its step on `certificateRoad`. The way to an order leads over
 * certificate, documents, order, review and result, and its later steps depend on what the state
 * of the road holds by then.
 */
import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { followsInvestor } from '../shared/chosen-investor';
import { begin, certificateRoad, needs, steps } from './road';

/** Investors lend money to banks for a fixed time: they order certificates of deposit, and see what they hold. */
export const certificatesOfDeposit = defineDomain({
  name: 'certificates-of-deposit',
  routes: [
    {
      path: steps.list,
      data: { link: 'CERTIFICATESDEPOSIT' },
      canActivate: [signedOn, followsInvestor, certificateRoad.step()],
      // The screens are imported by function, so the code of one is fetched only when its route is
      // opened.
      loadComponent: () => import('./screens/certificates').then((screen) => screen.Certificates),
    },
    {
      path: steps.help,
      canActivate: [signedOn, certificateRoad.step()],
      loadComponent: () => import('./screens/help').then((screen) => screen.CertificateHelp),
    },
    {
      path: steps.holding,
      canActivate: [signedOn, followsInvestor, certificateRoad.step()],
      loadComponent: () => import('./screens/holding').then((screen) => screen.CertificateHoldingDetail),
    },
    {
      path: steps.certificate,
      canActivate: [signedOn, certificateRoad.step(), begin],
      loadComponent: () => import('./screens/certificate').then((screen) => screen.CertificateDetail),
    },
    {
      path: steps.documents,
      canActivate: [signedOn, certificateRoad.step(), begin],
      loadComponent: () => import('./screens/documents').then((screen) => screen.CertificateDocuments),
    },
    {
      path: steps.order,
      canActivate: [
        signedOn,
        certificateRoad.step(),
        begin,
        needs(({ hasAgreed }) => hasAgreed, steps.documents),
      ],
      // The input depends on `hasAgreed`, and `needs` is given the documents as the step that
      // belongs to it.
      loadComponent: () => import('./screens/order').then((screen) => screen.CertificateOrderInput),
    },
    {
      path: steps.review,
      canActivate: [
        signedOn,
        certificateRoad.step(),
        needs(({ reviewed, purchase }) => reviewed !== undefined && !purchase.isSpent, steps.order),
      ],
      // Two things must hold: there is a reviewed order, and its purchase isn't spent. A spent
      // purchase fails the condition even while `reviewed` is still set, so the same order can't
      // be reviewed again.
      loadComponent: () => import('./screens/review').then((screen) => screen.CertificateReview),
    },
    {
      path: steps.result,
      canActivate: [signedOn, certificateRoad.step(({ order }) => order.purchase.reply)],
      // This step is given a function that picks the reply to the purchase: that is what the
      // result rests on.
      loadComponent: () => import('./screens/result').then((screen) => screen.CertificateResult),
    },
  ],
});
