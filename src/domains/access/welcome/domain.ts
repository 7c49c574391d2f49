import { defineDomain } from '#core/domains/domain';

/** What a visitor sees before signing on. */
export const welcome = defineDomain({
  name: 'welcome',
  routes: [
    {
      path: '',
      pathMatch: 'full',
      loadComponent: () => import('./screens/welcome').then((screen) => screen.Welcome),
    },
  ],
});
