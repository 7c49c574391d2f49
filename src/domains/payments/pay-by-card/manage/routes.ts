/*
 * Ties the four addresses of payment management to screens that are loaded on demand. The guards
 * ask for sign-on and for a step of manageRoad, and the list runs keepLink between the two. The
 * result screens give their step a test on the road's state, which the details screen sets before
 * it leads there.
 */
import type { Routes } from '@angular/router';
import { signedOn } from '#core/sign-on/signed-on';
import { manageRoad, ownLink, keepLink } from './road';

/** What customers have paid from their cards, and how they change their minds. */
export const manageRoutes = [
  {
    path: 'tollway-manage/tollway-manage-100',
    data: { link: ownLink },
    canActivate: [signedOn, keepLink, manageRoad.step()],
    // A static import would pull the screen into the bundle of the routes.
    loadComponent: () => import('./screens/list').then((screen) => screen.EnrolmentList),
  },
  {
    path: 'tollway-manage/tollway-manage-110',
    canActivate: [signedOn, manageRoad.step()],
    loadComponent: () => import('./screens/details').then((screen) => screen.EnrolmentDetails),
  },
  {
    path: 'tollway-manage/tollway-manage-700',
    canActivate: [signedOn, manageRoad.step(({ cancelled }) => cancelled)],
    loadComponent: () => import('./screens/cancelled').then((screen) => screen.PaymentCancelled),
  },
  {
    path: 'tollway-manage/tollway-manage-900',
    canActivate: [signedOn, manageRoad.step(({ isRefused }) => isRefused)],
    loadComponent: () => import('./screens/not-cancelled').then((screen) => screen.PaymentNotCancelled),
  },
] satisfies Routes;
