import { defineDomain } from '#core/domains/domain';
import { Welcome } from './screens/welcome';

/** What a visitor sees before signing on. */
export const welcome = defineDomain({
  name: 'welcome',
  routes: [
    {
      path: '',
      pathMatch: 'full',
      component: Welcome,
    },
  ],
});
