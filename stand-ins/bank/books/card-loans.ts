/** Who can borrow on a card or a credit line, and how much: the same whether it is paid out or settles a debt elsewhere. */
import type Big from 'big.js';
import type { Call } from '../answer';
import type { Market } from '../markets';
import { amountOf } from './amounts';
import type { Books } from './books';
import { usualLimitOf } from './limit-raises';
import type { Account } from './records';

export const leastLoan = ({ priceLevel, currency }: Market): Big => amountOf(10_000 * priceLevel, currency);

/** A limit that is raised for some days is none for a loan of years. */
export const leftToBorrow = (books: Books, account: Account): Big =>
  books.available(account).minus(account.limit).plus(usualLimitOf(account));

export const accountsToBorrowOn = ({
  customer: { books },
  market,
}: Pick<Call, 'customer' | 'market'>): readonly Account[] =>
  books
    .accounts('card', 'creditLine')
    .filter((one) => one.status === 'active' && leftToBorrow(books, one).gte(leastLoan(market)));

export const loanPurposes = [
  { value: 'HOME', label: 'Home and furniture' },
  { value: 'EDUCATION', label: 'Education' },
  { value: 'HEALTH', label: 'Health' },
  { value: 'TRAVEL', label: 'Travel' },
  { value: 'OTHER', label: 'Something else' },
] as const;
