import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { contactDetailsPage } from './public';
import { beginAnew, contactRoad } from './road';

/** Nobody comes here without having proved who he is. */
const isEditing = contactRoad.step(({ isProven, draft, update }) => isProven && draft && !update.isSpent);

/** Customers see, confirm and change their phone numbers, e-mail and addresses. */
export const contactDetailsUpdate = defineDomain({
  name: 'contact-details',
  routes: [
    {
      path: contactDetailsPage,
      data: { link: 'CONTACTDETAILS' },
      canActivate: [signedOn, contactRoad.step(), beginAnew],
      loadComponent: () => import('./profile/view-details').then((screen) => screen.DemoUpdate100Component),
    },
    {
      path: 'demographic-update/demo-update-200',
      canActivate: [signedOn, isEditing],
      loadComponent: () => import('./edit/edit-details').then((screen) => screen.DemoUpdate200Component),
    },
    {
      path: 'demographic-update/demo-update-201',
      canActivate: [signedOn, isEditing],
      loadComponent: () => import('./edit/edit-with-codes').then((screen) => screen.DemoUpdate201Component),
    },
    {
      path: 'demographic-update/demo-update-700',
      canActivate: [
        signedOn,
        contactRoad.step(({ update, confirmation }) =>
          [update, confirmation].some(({ outcome }) => outcome?.kind === 'done'),
        ),
      ],
      loadComponent: () => import('./results/updated').then((screen) => screen.DemoUpdate700Component),
    },
    {
      path: 'demographic-update/demo-update-900',
      canActivate: [signedOn, contactRoad.step(({ update }) => update.outcome?.kind === 'done')],
      loadComponent: () => import('./results/not-updated').then((screen) => screen.DemoUpdate900Component),
    },
  ],
});
