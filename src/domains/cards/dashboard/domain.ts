import { unlessPhoneHasDashboard } from '#core/app/phone-dashboard';
import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { cardDashboard as dashboard, dashboardEntryGuard, withCards } from './entry';

/** Where a customer with cards arrives. */
export const cardDashboard = defineDomain({
  name: 'card-dashboard',
  // Which cards there are is known only once the guards above have let the customer in.
  routes: [
    {
      path: 'postlogin/dashboard/dashboard_101',
      data: { link: 'DASHBOARD' },
      canActivate: [signedOn, unlessPhoneHasDashboard],
      children: [
        {
          path: '',
          canActivate: [withCards, dashboardEntryGuard],
          loadComponent: () => import('./screens/drawer-dashboard').then((screen) => screen.DrawerDashboard),
        },
      ],
    },
    {
      path: dashboard,
      canActivate: [signedOn, unlessPhoneHasDashboard],
      children: [
        {
          path: '',
          canActivate: [withCards],
          loadComponent: () => import('./screens/dashboard').then((screen) => screen.Dashboard),
        },
      ],
    },
  ],
});
