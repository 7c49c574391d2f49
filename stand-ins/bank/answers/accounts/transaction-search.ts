/*
 * Turns one search form into a filtered, sorted list of an account's transactions. The fields
 * first become optional bounds, and a sort order, statement, day or card that does not fit is
 * refused before the transactions are fetched. What meets all the bounds together is kept, then
 * handed to the chosen sort.
 */
import Big from 'big.js';
import { parseDate } from '#base/dates';
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { plainDecimal } from '#stand-ins/bank/books/amounts';
import {
  accountWithDetails,
  cardsOn,
  statementsOf,
  type Transaction,
  transactionsOf,
} from '#stand-ins/bank/ledger';
import { Refusal } from '#stand-ins/bank/refusal';

/**
 * The sign is dropped, so that amounts of -500 and 500 rank alike and both meet a minimum of 200.
 */
const size = ({ tranAmt }: Transaction) => new Big(tranAmt).abs();

/** The transactions come with the latest first. */
const orders: Readonly<Record<string, (found: Transaction[]) => Transaction[]>> = {
  NEW_TRANS: (found) => found,
  OLD_TRANS: (found) => found.reverse(),
  HIGH_AMOUNT: (found) => found.sort((one, other) => size(other).cmp(size(one))),
  LOW_AMOUNT: (found) => found.sort((one, other) => size(one).cmp(size(other))),
};

/** All that the customer has narrowed it to. An empty field narrows nothing, nor does "ALL". */
function search({ customer: { books }, market, fields }: FormCall) {
  const account = accountWithDetails(books, fields['accountId']);
  const named = (name: string) => (fields[name] === 'ALL' ? undefined : fields[name] || undefined);
  const sort = orders[named('sortByType') ?? 'NEW_TRANS'];
  if (!sort) throw unreadable();

  const statement = statementsOf(account).find(
    ({ statementDate }) => statementDate === named('accSearchByStmt'),
  );
  if (named('accSearchByStmt') && !statement) throw unreadable();
  // A statement's own dates win over typed ones, which are read just where it gives none.
  const from = statement?.startDate ?? dayIn(named('startDate'));
  const to = statement?.statementDate ?? dayIn(named('endDate'));
  const [least, most] = ['amountMinimum', 'amountMaximum'].map((name) => {
    const amount = named(name);
    // No posting is smaller.
    return amount && Number(amount) !== 0 ? plainDecimal(amount, 3) : undefined;
  });
  // Equal ends pass: the same day twice searches that one day.
  if ((from && to && from > to) || (least && most && least.gt(most))) throw unreadable();

  const words = (fields['searchText'] ?? '').trim().toLowerCase();
  const [type, card, member] = ['searchTransType', 'accSearchByCardNo', 'cardMemberFilterParam'].map(named);
  if (card && !cardsOn(account).some(({ cardId }) => cardId === card)) throw unreadable();
  // The filter makes a new array, which the orders may then reverse or sort in place. Without
  // search text, words is '', which every text includes.
  const transactions = transactionsOf(books, account, market).filter(
    (one: Transaction & { cardId?: string; cardMember?: string }) =>
      (!from || one.trnPostDate >= from) &&
      (!to || one.trnPostDate <= to) &&
      (!least || size(one).gte(least)) &&
      (!most || size(one).lte(most)) &&
      (!type || one.tranType === type) &&
      [one.tranDesc, one.counterpart].some((text) => text.toLowerCase().includes(words)) &&
      (!card || one.cardId === card) &&
      (!member || one.cardMember === member),
  );
  return { transactions: sort(transactions) };
}

/**
 * Hands the text back unchanged once it parses. With the year first, plain string comparison
 * follows the calendar: '2024-01-31' < '2024-02-01'.
 */
function dayIn(text?: string): string | undefined {
  if (text && !parseDate(text, 'YYYY-MM-DD')) throw unreadable();
  return text;
}

const unreadable = () => new Refusal('BAD_SEARCH', 'We cannot search like this. Please check your entries.');

/** Looks for transactions of one account. */
export const transactionSearch: Answers = {
  forms: { 'accountSearch/ktro_ada_accountSearch': { '': () => ({}), search } },
  pages: { accountSearch: { action: 'QXZ/ada/accountSearch.action' } },
};
