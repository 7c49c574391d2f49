/** Purchases with debit cards for which customers get the money back at once, and pay it back month by month. */
import type { Market } from '../markets';
import type { Books } from './books';
import { earningCards } from './debit-earnings';
import { bookPlan, isConverted, leastConvertible, type Offer } from './instalments';
import { isShop } from './money-back';
import type { InstalmentPlan, Posting } from './records';

/** Settled ones that are large enough, each once, also if the card draws on another account by now. The latest first. */
export const spreadablePurchases = (books: Books, market: Market): readonly Posting[] =>
  (earningCards(books).length > 0 ? books.accounts('current', 'savings') : [])
    .flatMap((account) => books.postings(account))
    .filter(
      ({ amount, isPending, counterpart, reference }) =>
        isShop(counterpart) &&
        amount.neg().gte(leastConvertible(market)) &&
        !isPending &&
        !isConverted(books, reference),
    )
    .sort((one, other) => other.date.localeCompare(one.date));

export function spreadPurchase(
  books: Books,
  offer: Offer,
  { reference, description }: Posting,
  agreement: string,
): InstalmentPlan {
  const plan = bookPlan(books, offer, { references: [reference], description, agreement });
  const { card: to, amount, bookedOn: date } = offer;
  books.post({ from: 'Quenlo', to, amount, description: `Paid in instalments: ${description}`, date });
  return plan;
}
