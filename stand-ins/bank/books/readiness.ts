/** How far customers have come with what everybody should have settled about his money. */
import { today } from '#base/days';
import type { Customer } from './customers';
import { plansIn } from './fund-orders';

/** In percent. */
export function readinessOf({ books }: Customer): number {
  const [sole] = books.relationships;
  const accounts = books.accounts('investment');
  const settled = [
    books.accounts('savings', 'deposit').length > 0,
    sole.riskProfile !== undefined && sole.riskProfile.expiresOn >= today(),
    sole.knowledge.length > 0,
    accounts.some((account) => books.holdings(account).length > 0),
    accounts.some((account) => plansIn(books, account).length > 0),
  ];
  return Math.round((settled.filter(Boolean).length / settled.length) * 100);
}
