/*
 * Declares the route 'epp' with its five screens, each loaded when it is first visited. The parent
 * asks for a signed-on customer and holds the frame in which the children appear. Each child has a
 * step of instalmentRoad as a guard, and some add a condition on what has been chosen or booked so
 * far.
 */
import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { defineDomain } from '#core/domains/domain';
import { home } from '#core/routing/home';
import { signedOn } from '#core/sign-on/signed-on';
import { AppStore } from '#core/stores/app-store';
import { hasConversion, instalmentRoad, takeUp } from './road';
import { instalmentRules } from './rules';

/**
 * Boolean() is needed because a guard has to answer with true, false or a place to go to, not with
 * the stored reply itself. Without a reply the customer is sent home.
 */
const hasBooked: CanActivateFn = () =>
  Boolean(inject(AppStore).getCustStore('EPP_CONFIRM_RESPONSE')) || inject(Router).parseUrl(home);

/** The drawer of a dashboard offers it in any case. */
const whereOffered: CanActivateFn = () =>
  instalmentRules().convertsStatements ||
  inject(AppStore).getGlobalConfig().functionsEligible.dashboard2 === false ||
  inject(Router).parseUrl(home);

/** Card purchases and statements that are paid in instalments. */
export const cardInstalments = defineDomain({
  name: 'card-instalments',
  routes: [
    {
      path: 'epp',
      canActivate: [signedOn],
      loadComponent: () => import('./frame').then((frame) => frame.EppBooking),
      children: [
        {
          path: 'eppbooking_100',
          data: { link: 'goR47' },
          canActivate: [instalmentRoad.step(takeUp)],
          loadComponent: () => import('./screens/choose-purchases').then((screen) => screen.ChoosePurchases),
        },
        {
          path: 'eppbooking_150',
          data: { link: 'STATEMENTEPP' },
          canActivate: [whereOffered, instalmentRoad.step()],
          // Of several guards that refuse, the router follows the first in the array, so a market
          // that doesn't offer this sends him home whatever the step says. An eligibility flag
          // that is undefined doesn't open the screen; only an explicit false does.
          loadComponent: () =>
            import('./screens/convert-statement').then((screen) => screen.ConvertStatement),
        },
        {
          path: 'eppbooking_300',
          canActivate: [instalmentRoad.step(hasConversion)],
          loadComponent: () => import('./screens/choose-plan').then((screen) => screen.ChoosePlan),
        },
        {
          path: 'eppbookinga_400',
          canActivate: [instalmentRoad.step(({ plan, booking }) => plan && !booking.isSpent)],
          // A chosen plan is not enough: once its booking is spent, the condition fails, so going
          // back from the result doesn't meet it again.
          loadComponent: () => import('./screens/review').then((screen) => screen.ReviewPlan),
        },
        {
          path: 'eppbookinga_500',
          canActivate: [hasBooked, instalmentRoad.step()],
          // hasBooked comes first so that its way home wins where the step refuses as well.
          loadComponent: () => import('./screens/result').then((screen) => screen.BookedPlan),
        },
      ],
    },
  ],
});
