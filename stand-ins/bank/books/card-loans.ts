/** Who can borrow on a card or a credit line, and how much: the same whether it is paid out or settles a debt elsewhere. */
import type Big from 'big.js';
import type { Call } from '../answer';
import type { Market } from '../markets';
import { amountOf } from './amounts';
import type { Account } from './records';

export const leastLoan = ({ priceLevel, currency }: Market): Big => amountOf(10_000 * priceLevel, currency);

export const accountsToBorrowOn = ({
  customer: { books },
  market,
}: Pick<Call, 'customer' | 'market'>): readonly Account[] =>
  books
    .accounts('card', 'creditLine')
    .filter((one) => one.status === 'active' && books.available(one).gte(leastLoan(market)));

export const loanPurposes = [
  { value: 'HOME', label: 'Home and furniture' },
  { value: 'EDUCATION', label: 'Education' },
  { value: 'HEALTH', label: 'Health' },
  { value: 'TRAVEL', label: 'Travel' },
  { value: 'OTHER', label: 'Something else' },
] as const;
