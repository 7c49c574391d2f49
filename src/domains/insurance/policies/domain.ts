/*
 * Registers the list of policies and the page of a single one, both behind sign-on. A screen's
 * code is fetched only when its route is opened.
 */
import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';

/** What the customer has insured. */
export const policies = defineDomain({
  name: 'policies',
  routes: [
    {
      path: 'insurance/policies',
      data: { link: 'LUMORA_POLICIES' },
      canActivate: [signedOn],
      loadComponent: () => import('./screens/choose-policy').then((screen) => screen.ChoosePolicy),
    },
    {
      path: 'insurance/policy',
      canActivate: [signedOn],
      // The screen reads accountId from the query, so whoever leads here has to pass it.
      loadComponent: () => import('./screens/policy-details').then((screen) => screen.InsurancePolicyDetails),
    },
  ],
});
