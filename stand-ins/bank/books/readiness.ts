/** How far customers have come with what everybody should have settled about his money. */
import { today } from '#base/days';
import type { Customer } from './customers';
import { plansIn } from './fund-orders';
import { assessmentOf } from './knowledge';

/** What each has settled, in the order in which he should. */
export function settledBy(customer: Customer) {
  const { books } = customer;
  const [sole] = books.relationships;
  const accounts = books.accounts('investment');
  return {
    SAVINGS: books.accounts('savings', 'deposit').length > 0,
    RISK_PROFILE: sole.riskProfile !== undefined && sole.riskProfile.expiresOn >= today(),
    // Of single products, or of investing as a whole.
    KNOWLEDGE: sole.knowledge.length > 0 || (assessmentOf(customer).expiresOn ?? '') >= today(),
    INVESTMENT: accounts.some((account) => books.holdings(account).length > 0),
    SAVINGS_PLAN: accounts.some((account) => plansIn(books, account).length > 0),
  };
}

/** In percent. */
export function readinessOf(customer: Customer): number {
  const settled = Object.values(settledBy(customer));
  return Math.round((settled.filter(Boolean).length / settled.length) * 100);
}
