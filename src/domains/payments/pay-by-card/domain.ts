import { defineDomain } from '#core/domains/domain';
import { manageRoutes } from './manage/routes';
import { setUpRoutes } from './set-up/routes';

/** Customers pay people and companies who take no cards from their credit cards. */
export const payByCard = defineDomain({
  name: 'pay-by-card',
  routes: [...setUpRoutes, ...manageRoutes],
});
