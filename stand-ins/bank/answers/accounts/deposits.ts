import { addDays, addMonths, type Day, monthOf, today } from '#base/days';
import { type BankAmount, currencyDecimals, showAmount } from '#base/money';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText, sum } from '#stand-ins/bank/books/amounts';
import type { Books } from '#stand-ins/bank/books/books';
import { security } from '#stand-ins/bank/books/prices';
import type { Account } from '#stand-ins/bank/books/records';
import { accountWithDetails, transactionsOf } from '#stand-ins/bank/ledger';
import { pdfOf } from '#stand-ins/bank/pdf';
import { masked } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';

const latest = 5;

/** Of the months that are over, the latest first. Each is known by its last day. */
const statementDates = () => [0, 1, 2].map((ago) => addDays(addMonths(monthOf(today()), -ago), -1));

/** Without an id it is the customer's first. */
function accountOf({ customer: { books }, body: { accountId } }: ServiceCall): Account {
  return accountWithDetails(books, accountId ?? books.accounts()[0]?.id);
}

/** In money: holdings have no price of that day. */
const balanceOn = (books: Books, account: Account, day: Day) =>
  decimalText(
    sum(
      books
        .postings(account)
        .filter(({ date }) => date <= day)
        .map(({ amount }) => amount),
    ),
    account.currency,
  );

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
    'eStatements/list': (call) => ({
      accountId: accountOf(call).id,
      list: statementDates().map((statementDate) => ({ statementDate })),
    }),
    'eStatements/document': async (call) => {
      const { customer, market, body } = call;
      const account = accountOf(call);
      const until = statementDates().find((date) => date === body['statementDate']);
      if (!until) throw new Refusal('NO_STATEMENT', 'There is no such statement.');
      const amount = (value: BankAmount) =>
        `${account.currency}  ${showAmount(value, market.money, currencyDecimals(account.currency))}`;
      const since = monthOf(until);
      const balance = account.kind === 'investment' ? 'Cash' : 'Balance';
      const holdings = customer.books
        .holdings(account, until)
        .map(({ code, quantity }) => `${security(code).name}  ${quantity.toFixed()}`);
      const lines = transactionsOf(customer.books, account, market)
        .filter(({ trnPostDate }) => trnPostDate >= since && trnPostDate <= until)
        .map(({ trnPostDate, tranDesc, tranAmt }) => `${trnPostDate}  ${tranDesc}  ${amount(tranAmt)}`);
      const document = pdfOf(`${account.name} ${masked(account)}`, [
        `Statement of ${until}`,
        `${balance} on ${until}  ${amount(balanceOn(customer.books, account, until))}`,
        ...(holdings.length > 0 ? ['', `Holdings on ${until}`, ...holdings] : []),
        '',
        ...lines,
      ]);
      return { pdfBinary: Buffer.from(await document.arrayBuffer()).toString('base64') };
    },
  },
};
