import { unlessPhoneHasDashboard } from '#core/app/phone-dashboard';
import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { dashboardEntryGuard, withCards } from './entry';

const loadDashboard = () => import('./screens/dashboard').then((screen) => screen.Dashboard);

/** Where a customer with cards arrives. */
export const cardDashboard = defineDomain({
  name: 'card-dashboard',
  routes: [
    {
      // Whoever heads for home names this address.
      path: 'postlogin/dashboard/dashboard_101',
      data: { link: 'DASHBOARD' },
      canActivate: [signedOn, unlessPhoneHasDashboard, dashboardEntryGuard],
      loadComponent: loadDashboard,
    },
    {
      path: 'postlogin/dashboard/dashboard2_100',
      canActivate: [signedOn, unlessPhoneHasDashboard, withCards],
      loadComponent: loadDashboard,
    },
  ],
});
