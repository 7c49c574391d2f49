import { inject } from '@angular/core';
import { Router } from '@angular/router';
import { session } from '#base/session';
import { defineDomain } from '#core/domains/domain';
import { Welcome } from './screens/welcome';

/** What a visitor sees before signing on. */
export const welcome = defineDomain({
  name: 'welcome',
  routes: [
    {
      path: '',
      pathMatch: 'full',
      // A customer who found it behind the back button would think that he has signed off.
      canActivate: [() => session.state !== 'customer' || inject(Router).parseUrl('main')],
      component: Welcome,
    },
  ],
});
