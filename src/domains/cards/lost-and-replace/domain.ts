import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { beginAnew, chosenIn, roads } from './road';

const { report, replace } = roads;
const chooseCards = () => import('./screens/choose-cards').then((screen) => screen.ChooseCards);
const results = () => import('./screens/results').then((screen) => screen.Results);

/** Customers block cards that are lost or stolen, and order others in place of these and of damaged ones. */
export const lostAndReplace = defineDomain({
  name: 'lost-and-replace',
  routes: [
    {
      path: 'postlogin/managecard/reportlost_200',
      data: { link: 'REPORTLOST', purpose: 'report' },
      canActivate: [signedOn, report.step(), beginAnew('report')],
      loadComponent: chooseCards,
    },
    {
      path: 'postlogin/managecard/reportlost_400',
      canActivate: [signedOn, report.step((visit) => chosenIn(visit).length > 0 && !visit.order.isSpent)],
      loadComponent: () => import('./screens/block-cards').then((screen) => screen.ReportLost400Component),
    },
    {
      path: 'postlogin/managecard/reportlost_900',
      data: { purpose: 'report' },
      canActivate: [signedOn, report.step(({ results }) => results)],
      loadComponent: results,
    },
    {
      path: 'postlogin/managecard/replacecard_100',
      data: { link: 'REPLACECARD', purpose: 'replace' },
      canActivate: [signedOn, replace.step(), beginAnew('replace')],
      loadComponent: chooseCards,
    },
    {
      path: 'postlogin/managecard/replacecard_400',
      canActivate: [
        signedOn,
        replace.step(),
        beginAnew('replace'),
        replace.step(({ chosen }) => chosen.length > 0),
      ],
      loadComponent: () => import('./screens/order-cards').then((screen) => screen.ReplaceCard400Component),
    },
    {
      path: 'postlogin/managecard/replacecard_500',
      data: { purpose: 'replace' },
      canActivate: [signedOn, replace.step(({ results }) => results)],
      loadComponent: results,
    },
  ],
});
