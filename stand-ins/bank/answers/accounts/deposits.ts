/*
 * Answers the request for an account's latest movements and switches on transactions for three
 * account types. Open orders and booked transactions are joined into one short list.
 */
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import type { Account } from '#stand-ins/bank/books/records';
import { accountWithDetails, ordersOn, transactionsOf, withPayee } from '#stand-ins/bank/ledger';

const latest = 5;

/** Without an id it is the customer's first. */
function accountOf({ customer: { books }, body: { accountId } }: ServiceCall): Account {
  // Only a missing id falls back to the first account; an empty string is passed on as it is.
  return accountWithDetails(books, accountId ?? books.accounts()[0]?.id);
}

const listed = { transactionsSupported: true };

/** What an account's own page shows of it. */
export const deposits: Answers = {
  rules: {
    lumora: {
      accountDetails: { CHECKING: listed, SAVINGS: listed, TIME_DEPOSIT: listed },
      functionsEligible: { balanceLinkout: { enableForDeposit: true } },
    },
  },
  ways: [
    {
      group: 'Accounts',
      label: 'An account',
      key: 'LUMORA_DEPOSIT',
      shows: 'Everyday Account',
    },
  ],
  services: {
    'deposits/latestTransactions': (call) => {
      const account = accountOf(call);
      // Outgoing amounts start with a minus, and only those get the counterpart added to their
      // description.
      const transactions = transactionsOf(call.customer.books, account, call.market).map((one) =>
        one.tranAmt.startsWith('-') ? { ...one, tranDesc: withPayee(one.tranDesc, one.counterpart) } : one,
      );
      // Orders come first and count towards the limit: two orders leave room for three
      // transactions.
      return [...ordersOn(account), ...transactions].slice(0, latest);
    },
  },
};
