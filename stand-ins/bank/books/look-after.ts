/** What the bank does by itself for every customer, from the day on which he has become one. */
import type { Market } from '../markets';
import { takeEarlier } from './card-offers';
import type { Customer } from './customers';
import { earnByPaying } from './debit-earnings';
import { followDays } from './due';
import { enrolmentsOf } from './enrolments';
import { earnByCards } from './points';

export function lookAfter(customer: Customer, market: Market): void {
  followDays(customer, market);
  earnByPaying(customer.books, market);
  earnByCards(customer.books, market);
  takeEarlier(customer.books);
  // Their days count from now on, whenever he looks at them. Markets like RU have no place where he could.
  if (!market.lineage.includes('RU')) enrolmentsOf(customer);
}
