/** The papers that confirm to a customer what has been paid into an account or to a card, month by month. */
import { addMonths } from '#base/days';
import type { Call } from './answer';
import { moneyText } from './books/amounts';
import { type Books, oneOf, sidesOf } from './books/books';
import { broughtForward } from './books/past';
import type { Account, AccountKind } from './books/records';
import { pdfBinary } from './pdf';
import { labelOf } from './profile';
import { Refusal } from './refusal';
import { type Period, periodsOf } from './statements';

/**
 * Begins the id of each advice, as in "advice:A1/2024-03-31". `advicesFor` puts it on, and
 * `isAdvice` and `adviceOf` go by it.
 */
const mark = 'advice:';

/** The bank keeps what it has confirmed of accounts that are closed by now. */
const everKept = (books: Books, ...kinds: readonly AccountKind[]): readonly Account[] => [
  ...books.accounts(...kinds),
  ...books.closedAccounts(...kinds),
];

export const advisedCards = (books: Books) => everKept(books, 'card');
export const advisedAccounts = (books: Books) =>
  everKept(books, 'current', 'savings', 'deposit', 'investment', 'loan', 'creditLine');

/**
 * Credits that are booked, over all sides of the account, with both ends of the period included.
 * The window moves by the period's lag: with a lag of 2, a period that starts on 1 March takes
 * postings from 1 May on.
 */
const receivedIn = (
  { customer: { books } }: Call,
  account: Account,
  { startDate, statementDate, lag }: Period,
) =>
  sidesOf(account)
    .flatMap((side) => books.postings(side))
    .filter(
      ({ amount, isPending, description }) => amount.gt(0) && !isPending && description !== broughtForward,
    )
    .filter(({ date }) => date >= addMonths(startDate, lag) && date <= addMonths(statementDate, lag));

/** The latest first. */
export const advicesFor = (call: Call, account: Account) =>
  periodsOf(call, [account])
    .filter((period) => receivedIn(call, account, period).length > 0)
    .map((period) => ({ ...period, statementId: `${mark}${account.id}/${period.statementDate}` }));

export const isAdvice = (id: string): boolean => id.startsWith(mark);

/** In Base64. */
export async function adviceOf(call: Call, id: string): Promise<string> {
  const { customer, market } = call;
  // "advice:A1/2024-03-31" gives "A1". The date isn't looked at here.
  const [accountId] = id.slice(mark.length).split('/');
  const account = oneOf([...advisedCards(customer.books), ...advisedAccounts(customer.books)], accountId);
  // Comparing the whole id settles the date as well. A period in which nothing was received has no
  // entry, so asking for it ends in the refusal below.
  const period = advicesFor(call, account).find(({ statementId }) => statementId === id);
  if (!period || period.isMissing) throw new Refusal('NO_ADVICE', 'There is no such e-advice.');
  // The postings' dates go back by the lag that `receivedIn` has added, so that the paper shows
  // them within its own period.
  return pdfBinary(labelOf(account), [
    `Received until ${period.statementDate}`,
    '',
    ...receivedIn(call, account, period).map(
      ({ account: { currency }, date, description, amount }) =>
        `${addMonths(date, -period.lag)}  ${description}  ${moneyText(amount, currency, market)}`,
    ),
  ]);
}
