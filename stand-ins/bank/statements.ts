/** The papers that tell a customer what he had at the end of a month, and what has happened in it. */
import { addDays, addMonths, type Day, monthOf, today } from '#base/days';
import { type BankAmount, currencyDecimals, showAmount } from '#base/money';
import type { Call } from './answer';
import { decimalText, sum } from './books/amounts';
import { security } from './books/prices';
import type { Account, AccountKind } from './books/records';
import { statementsOf, transactionsOf } from './ledger';
import { pdfOf } from './pdf';
import { masked } from './profile';
import { Refusal } from './refusal';

interface Period {
  readonly startDate: Day;
  /** The last day. The statement is known by it. */
  readonly statementDate: Day;
}

/** For which there are statements, the latest first: those of cards, or the months that are over. */
export function periodsOf({ customer: { books } }: Call, accounts: readonly Account[]): readonly Period[] {
  const [first] = accounts;
  const ends = [0, 1, 2].map((ago) => addDays(addMonths(monthOf(today()), -ago), -1));
  const all =
    first && accounts.every(({ kind }) => kind === 'card')
      ? statementsOf(first)
      : ends.map((statementDate) => ({ startDate: monthOf(statementDate), statementDate }));
  const postings = accounts.flatMap((account) => books.postings(account));
  return all.filter(({ statementDate }) => postings.some(({ date }) => date <= statementDate));
}

const debts: readonly AccountKind[] = ['card', 'creditLine', 'loan'];

function linesOf({ customer: { books }, market }: Call, account: Account, period: Period): string[] {
  const { startDate, statementDate: until } = period;
  const amount = (value: BankAmount) =>
    `${account.currency}  ${showAmount(value, market.money, currencyDecimals(account.currency))}`;
  const settled = books.postings(account).filter(({ date }) => date <= until);
  // In money: holdings have no price of that day.
  const balance = sum(settled.map((posting) => posting.amount));
  const isDebt = debts.includes(account.kind);
  const title = isDebt ? 'Owed' : account.kind === 'investment' ? 'Cash' : 'Balance';
  const holdings = books
    .holdings(account, until)
    .map(({ code, quantity }) => `${security(code).name}  ${quantity.toFixed()}`);
  const lines = transactionsOf(books, account, market)
    .filter(({ trnPostDate }) => trnPostDate >= startDate && trnPostDate <= until)
    .map(({ trnPostDate, tranDesc, tranAmt }) => `${trnPostDate}  ${tranDesc}  ${amount(tranAmt)}`);
  return [
    `${title} on ${until}  ${amount(decimalText(isDebt ? balance.neg() : balance, account.currency))}`,
    ...(holdings.length > 0 ? ['', `Holdings on ${until}`, ...holdings] : []),
    '',
    ...lines,
  ];
}

/** The document of the period that ends on that day, in Base64. */
export async function statementOf(call: Call, accounts: readonly Account[], date: unknown): Promise<string> {
  const period = periodsOf(call, accounts).find(({ statementDate }) => statementDate === date);
  if (!period) throw new Refusal('NO_STATEMENT', 'There is no such statement.');
  const nameOf = (account: Account) => `${account.name} ${masked(account)}`;
  const [first, ...others] = accounts;
  const document = pdfOf(first && others.length === 0 ? nameOf(first) : call.customer.name, [
    `Statement of ${period.statementDate}`,
    ...accounts.flatMap((account) => [
      ...(others.length > 0 ? ['', nameOf(account)] : []),
      ...linesOf(call, account, period),
    ]),
  ]);
  return Buffer.from(await document.arrayBuffer()).toString('base64');
}
