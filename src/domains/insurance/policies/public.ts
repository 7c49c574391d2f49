/** How many policies the customer has, for features that lead to them. */
export { PolicyService } from './policies';
