/** Who has signed the tax form W-8BEN: without it, nobody buys bonds from the United States. */
import { remember } from '../sessions';
import type { Books } from './books';

/** Who invests already has done so when he began. */
export const taxForms = remember((books: Books) => ({
  isSigned: books.accounts('investment').length > 0,
}));
