/** The papers that tell a customer what he had at the end of a month, and what has happened in it. */
import Big from 'big.js';
import { addDays, addMonths, type Day, monthOf, today } from '#base/days';
import type { BankAmount, Decimal } from '#base/money';
import type { Call } from './answer';
import { decimalText, moneyText, sum } from './books/amounts';
import { type Books, sidesOf } from './books/books';
import { fromFirstDay } from './books/first-day';
import { leftForLater, putOff } from './books/instalments';
import { security } from './books/prices';
import { broughtForward } from './books/past';
import type { Account, AccountKind } from './books/records';
import { statementsOf, transactionsOf } from './ledger';
import { pdfBinary } from './pdf';
import { labelOf } from './profile';
import { Refusal } from './refusal';

export interface Period {
  readonly startDate: Day;
  /** The last day. The statement is known by it. */
  readonly statementDate: Day;
  /** Above zero for one from before the books begin: the same was paid so many months later. */
  readonly lag: number;
  /** The bank has lost the paper. */
  readonly isMissing: boolean;
}

/** Months for which the bank keeps its papers, and those before its first day that the books know. */
const [kept, known] = [24, 3];

/** All that the statements of relationships tell of. Closed accounts stay on those that they were on. */
export const statedAccounts = (books: Books): readonly Account[] => [
  ...books.accounts('current', 'savings', 'deposit', 'investment', 'loan'),
  ...books.closedAccounts('current', 'savings', 'deposit'),
];

/** For which there are statements, the latest first: those of cards, or the months that are over. */
export function periodsOf({ customer: { books } }: Call, accounts: readonly Account[]): readonly Period[] {
  const [first] = accounts;
  const isCard = first !== undefined && accounts.every(({ kind }) => kind === 'card');
  const [latest] = isCard ? statementsOf(first) : [];
  const endOf = (ago: number) =>
    latest ? addMonths(latest.statementDate, -ago) : addDays(addMonths(monthOf(today()), -ago), -1);
  const postings = accounts.flatMap((account) => books.postings(account));
  const isOlder = postings.some(({ description }) => description === broughtForward);
  const isKnown = (day: Day) => postings.some(({ date }) => date <= day);
  const ends = Array.from({ length: kept }, (_, ago) => endOf(ago));
  const since = ends.filter((day) => day >= fromFirstDay(0)).length;
  return ends
    .map((statementDate, place) => {
      const ago = place - since;
      return {
        startDate: addDays(endOf(place + 1), 1),
        statementDate,
        // Of the last of those, they know only a part, and at the end of some months nothing.
        lag: ago < known && isKnown(statementDate) ? 0 : ago - 1,
        isMissing: isCard && ago === known,
      };
    })
    .filter(({ statementDate }) => isOlder || isKnown(statementDate));
}

/** Papers don't tell of what was opened later. */
export const wasOpen = ({ customer: { books } }: Call, account: Account, day: Day): boolean =>
  books.postings(account).some(({ date }) => date <= day);

const debts: readonly AccountKind[] = ['card', 'creditLine', 'loan'];

export const isDebt = ({ kind }: Account) => debts.includes(kind);

/** In money: holdings have no price of that day. What is owed stands above zero. */
export function balanceOn({ customer: { books } }: Call, account: Account, day: Day): Decimal {
  const settled = books.postings(account).filter(({ date }) => date <= day);
  const later = account.kind === 'card' ? putOff(books, account, day) : 0;
  const balance = sum(settled.map((posting) => posting.amount)).plus(later);
  return decimalText(isDebt(account) ? balance.neg() : balance, account.currency) as Decimal;
}

function linesOf(call: Call, account: Account, period: Period): string[] {
  const {
    customer: { books },
    market,
  } = call;
  const { statementDate, lag } = period;
  const [startDate, until] = [addMonths(period.startDate, lag), addMonths(statementDate, lag)];
  const amount = (value: BankAmount) => moneyText(value, account.currency, market);
  // A card's paper tells what it has cost.
  const sign = account.kind === 'card' ? -1 : 1;
  const title = isDebt(account) ? 'Owed' : account.kind === 'investment' ? 'Cash' : 'Balance';
  const holdings = books
    .holdings(account, until)
    .map(({ code, quantity }) => `${security(code).name}  ${quantity.toFixed()}`);
  const lines = transactionsOf(books, account, market)
    .filter(({ trnPostDate }) => trnPostDate >= startDate && trnPostDate <= until)
    .filter(({ tranDesc }) => lag === 0 || tranDesc !== broughtForward)
    .map(
      ({ trnPostDate, tranDesc, tranAmt }) =>
        `${addMonths(trnPostDate, -lag)}  ${tranDesc}  ${amount(new Big(tranAmt).times(sign))}`,
    );
  // With them the transactions make up what is owed. The interest is a transaction of its own.
  const plans = account.kind === 'card' ? books.plans.filter(({ card }) => card === account) : [];
  const instalments = plans.flatMap((plan) => {
    const asked = leftForLater(plan, addDays(startDate, -1)).minus(leftForLater(plan, until));
    const what = asked.gt(0) ? 'Instalment without interest' : 'Left for later statements';
    return asked.eq(0) ? [] : [`${what}, ${plan.description}  ${amount(asked)}`];
  });
  return [
    `${title} on ${statementDate}  ${amount(balanceOn(call, account, until))}`,
    ...(holdings.length > 0 ? ['', `Holdings on ${statementDate}`, ...holdings] : []),
    '',
    ...lines,
    ...instalments,
  ];
}

/** The document of the period that ends on that day, in Base64. */
export async function statementOf(call: Call, accounts: readonly Account[], date: unknown): Promise<string> {
  const period = periodsOf(call, accounts).find(({ statementDate }) => statementDate === date);
  if (!period || period.isMissing) throw new Refusal('NO_STATEMENT', 'There is no such statement.');
  const until = addMonths(period.statementDate, period.lag);
  // A card's paper tells of both its currencies.
  const sides = accounts.filter((account) => wasOpen(call, account, until)).flatMap(sidesOf);
  const [first, ...others] = sides;
  return pdfBinary(first && others.length === 0 ? labelOf(first) : call.customer.name, [
    `Statement of ${period.statementDate}`,
    ...sides.flatMap((account) => [
      ...(others.length > 0 ? ['', labelOf(account)] : []),
      ...linesOf(call, account, period),
    ]),
  ]);
}
