/** What premium clients have agreed to, and how much of each order has been traded so far. */
import { remember } from '../sessions';
import type { Customer } from './customers';
import type { StockOrder } from './stocks';

export const premiumClientOf = remember((customer: Customer) => ({
  /** One of his accounts is registered for the app of premium clients. */
  isRegistered: true,
  /** His orders are guarded against fraud. */
  isGuarded: customer.userId === 'demo-wealth',
  hasAgreed: false,
}));

/** Nothing of most: they are carried out at once, or wait. */
export const filledOf = remember((_: StockOrder) => ({ quantity: 0 }));
