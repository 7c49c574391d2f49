import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import type { Account } from '#stand-ins/bank/books/records';
import { accountWithDetails, transactionsOf } from '#stand-ins/bank/ledger';
import { periodsOf, statementOf } from '#stand-ins/bank/statements';

const latest = 5;

/** Without an id it is the customer's first. */
function accountOf({ customer: { books }, body: { accountId } }: ServiceCall): Account {
  return accountWithDetails(books, accountId ?? books.accounts()[0]?.id);
}

/** What an account's own page shows of it, and its monthly statements. */
export const deposits: Answers = {
  ways: [
    {
      group: 'Accounts',
      label: 'An account',
      key: 'LUMORA_DEPOSIT',
      shows: 'Everyday Account',
    },
    { group: 'Accounts', label: 'Statements', key: 'LUMORA_ESTATEMENT', shows: 'Statements' },
    {
      group: 'Wealth',
      label: 'Investments',
      key: 'LUMORA_INVESTMENTS',
      shows: 'Your investments',
      customer: 'demo-wealth',
    },
  ],
  services: {
    'deposits/latestTransactions': (call) =>
      transactionsOf(call.customer.books, accountOf(call), call.market).slice(0, latest),
    'eStatements/list': (call) => {
      const account = accountOf(call);
      return {
        accountId: account.id,
        list: periodsOf(call, [account]).map(({ statementDate }) => ({ statementDate })),
      };
    },
    'eStatements/document': async (call) => ({
      pdfBinary: await statementOf(call, [accountOf(call)], call.body['statementDate']),
    }),
  },
};
