/** Orders that others have prepared for a customer, and that wait for his yes. */
import { addDays, type Day, today } from '#base/days';
import { remember } from '../sessions';
import type { Customer } from './customers';
import type { Account } from './records';

interface Waiting {
  readonly reference: string;
  readonly description: string;
  readonly account: Account;
  readonly amount: string;
  readonly preparedOn: Day;
  readonly until: Day;
  readonly document: string;
  isRead: boolean;
}

/** His adviser proposes a fund to whoever invests. */
export const waitingFor = remember(({ books }: Customer): readonly Waiting[] =>
  books.accounts('investment').map((account) => ({
    reference: books.newId(),
    description: 'Purchase of Asian Income Fund',
    account,
    amount: '5000',
    preparedOn: addDays(today(), -1),
    until: addDays(today(), 6),
    document: 'Key facts of the Asian Income Fund',
    isRead: false,
  })),
);

/** Companies that may look at his accounts, by their id. */
export const partnersOf = remember(
  (_: Customer) =>
    new Map([['budget-bee', { name: 'Budget Bee', consentId: 'AP-7731', since: addDays(today(), -40) }]]),
);
