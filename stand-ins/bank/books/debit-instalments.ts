/** Purchases with debit cards for which customers get the money back at once, and pay it back month by month. */
import type { Market } from '../markets';
import type { Books } from './books';
import { earningCards } from './debit-earnings';
import { bookPlan, isConverted, leastConvertible, type Offer, scheduleOf } from './instalments';
import { isShop } from './money-back';
import type { InstalmentPlan, Posting } from './records';

/** Settled ones that are large enough, each once. The latest first. */
export const spreadablePurchases = (books: Books, market: Market): readonly Posting[] =>
  [...new Set(earningCards(books).map(({ account }) => account))]
    .flatMap((account) => books.postings(account))
    .filter(
      ({ amount, isPending, counterpart, reference }) =>
        isShop(counterpart) &&
        amount.neg().gte(leastConvertible(market)) &&
        !isPending &&
        !isConverted(books, reference),
    );

/** The instalments leave the account by themselves. The last one differs by what rounding has left over. */
export function spreadPurchase(
  books: Books,
  offer: Offer,
  { reference, description }: Posting,
  agreement: string,
): InstalmentPlan {
  const plan = bookPlan(books, offer, { references: [reference], description, agreement });
  const { card: from, amount, months, bookedOn: date } = offer;
  books.post({ from: 'Quenlo', to: from, amount, description: `Paid by instalments: ${description}`, date });
  const [first, last] = [scheduleOf(plan)[0], scheduleOf(plan).at(-1)];
  const instalment = {
    from,
    to: 'Quenlo',
    description: `Instalment: ${description}`,
    isOfService: true,
  } as const;
  if (first)
    books.scheduled.push({
      ...instalment,
      id: books.newId(),
      amount: first.amount,
      date: first.dueOn,
      repeats: 'monthly',
      times: months - 1,
    });
  if (last) books.scheduled.push({ ...instalment, id: books.newId(), amount: last.amount, date: last.dueOn });
  return plan;
}
