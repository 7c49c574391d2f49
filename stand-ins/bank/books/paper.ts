/** Which statements a customer still gets by post. The others he finds in the app alone. */
import { remember } from '../sessions';
import type { Books } from './books';
import type { Customer } from './customers';

const statementTypes = ['ACCOUNTS', 'CARDS'] as const;
export type StatementType = (typeof statementTypes)[number];

const has = (books: Books, type: StatementType) =>
  (type === 'CARDS' ? books.accounts('card') : books.accounts('current', 'savings')).length > 0;

export const onPaper = remember(
  ({ books }: Customer) => new Set(statementTypes.filter((type) => has(books, type))),
);
