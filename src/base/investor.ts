import { oncePerPage } from './once-per-page';
import { perVisit } from './session';

interface Investor {
  /** The bank's id for him, or for him and those with whom he invests. */
  relationshipId?: string;
  /** The one of their accounts that he has used last. */
  accountId?: string;
}

/** Whose investments the customer looks at, for all generations. Empty until he has chosen. */
export const chosenInvestor = oncePerPage('investor', () => perVisit((): Investor => ({})));
