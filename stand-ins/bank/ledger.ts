/** The postings of an account in the words of the app, with what its details say of cards, statements and debts. */
import Big from 'big.js';
import { addDays, type Day } from '#base/days';
import { decimalText, largest, moneyText, rounded, smallest } from './books/amounts';
import { ownBank } from './books/banks';
import type { Books } from './books/books';
import { convertibleOn } from './books/instalments';
import { isPurchase } from './books/points';
import type { Account, Posting } from './books/records';
import { closing } from './books/statement-days';
import type { Market } from './markets';
import { masked, shownBalance } from './profile';
import { Refusal } from './refusal';

/** An account of the customer's whose details he may see. */
export function accountWithDetails(books: Books, id: unknown): Account {
  const account = books.account(id);
  if (account.silence) throw new Refusal('NO_DETAILS', "We can't show the details of this account.");
  return account;
}

/** The first who has a card on the customer's account pays these with it. */
const paidByOther = ['Metro Transit', 'Starlight Cinema'];

/** The cards that draw on a card account, its holder's first. Nothing where there is only one. */
export function cardsOn({ number: own, relationship, addOnCards = [] }: Account) {
  const holder = { number: own, cardMember: relationship.title };
  const cards = addOnCards.length > 0 ? [holder, ...addOnCards] : [];
  return cards.map(({ number, cardMember }) => ({
    cardId: number.slice(-4),
    cardNumber: masked({ number }),
    cardMember,
  }));
}

/** Who has paid, where several have a card. */
export const memberOf = (cards: ReturnType<typeof cardsOn>, { counterpart }: Posting) =>
  cards[paidByOther.includes(counterpart) ? 1 : 0];

/** The first that fits. */
const types: readonly (readonly [string, (posting: Posting) => boolean])[] = [
  ['Cheques', ({ cheque }) => cheque !== undefined],
  // That of deposits and instalments says what it is for.
  ['Interest', ({ description }) => /^Interest\b/.test(description)],
  ['Fees', ({ description }) => /\bfee$/i.test(description)],
  ['Cash', ({ description }) => description === 'Cash withdrawal'],
  ['Purchases', isPurchase],
  ['Payments', () => true],
];

/** For lists that don't tell by themselves whom the customer has paid. The bank itself needs no name. */
export const withPayee = (description: string, payee: string): string =>
  payee.startsWith(ownBank.name) || description.includes(payee) ? description : `${payee}, ${description}`;

export type Transaction = ReturnType<typeof transactionsOf>[number];

/** The latest first. */
export function transactionsOf(books: Books, account: Account, market: Market) {
  const cards = cardsOn(account);
  const convertible = convertibleOn(books, account, market);
  const latestFirst = books.postings(account).toSorted((one, other) => other.date.localeCompare(one.date));
  return latestFirst.map((posting) => {
    const { reference, description, counterpart, amount, date, isPending, cheque } = posting;
    const type = types.find(([, fits]) => fits(posting))?.[0] ?? '';
    const isCardPurchase = account.kind === 'card' && type === 'Purchases';
    const card = isCardPurchase ? memberOf(cards, posting) : undefined;
    return {
      refNo: reference,
      tranDesc: description,
      counterpart,
      tranAmt: decimalText(amount, account.currency),
      tranCurrency: account.currency,
      trnPostDate: date,
      tranType: type,
      isPending,
      chequeNumber: cheque,
      ...card,
      isConvertible: convertible.includes(posting),
    };
  });
}

/** What orders for securities will take once they are carried out. */
export const ordersOn = ({ ordered, currency }: Account) =>
  [...ordered].map(([refNo, { name, date, amount }]) => ({
    refNo,
    tranDesc: `Order for ${name}`,
    counterpart: name,
    tranAmt: decimalText(amount.neg(), currency),
    tranCurrency: currency,
    trnPostDate: date,
    tranType: 'Payments',
    isPending: true,
  }));

/** What is still to come, the next first. */
export const scheduledOf = ({ scheduled }: Books, account: Account) =>
  scheduled
    .filter(({ from, to }) => from === account || to === account)
    .sort((one, other) => one.date.localeCompare(other.date))
    .map(({ id, from, to, amount, description, date, repeats }) => {
      const other = from === account ? to : from;
      const { currency } = typeof from === 'string' ? account : from;
      return {
        refNo: id,
        tranDesc: description,
        counterpart: typeof other === 'string' ? other : other.name,
        tranAmt: decimalText(from === account ? amount.neg() : amount, currency),
        tranCurrency: currency,
        trnPostDate: date,
        repeats: repeats ?? ('once' as const),
      };
    });

/** The latest first. */
export const statementsOf = ({ kind }: Account) =>
  kind === 'card'
    ? [0, 1, 2].map((monthsAgo) => ({
        statementDate: closing(monthsAgo),
        startDate: addDays(closing(monthsAgo + 1), 1),
      }))
    : [];

/** Of what a statement asks for. */
export const dueDateOf = (statementDate: Day): Day => addDays(statementDate, 25);

const monthlyInterest = 0.02;
export const leastShare = 0.05;
/** Of the first payment: below that it never falls. */
const floor = 0.25;

/** What a customer has to pay on his card for now, and what he pays in the end who pays no more than he must. */
export function minimumPayment(books: Books, account: Account, leastDue: Big, market: Market) {
  const debt = shownBalance(books, account);
  if (leastDue.lte(0) || debt.lte(0)) return undefined;
  const { currency } = account;
  const first = rounded(debt.times(leastShare), currency);

  let [owed, months, total] = [debt, 0, new Big(0)];
  for (; owed.gt(0); months++) {
    owed = rounded(owed.times(1 + monthlyInterest), currency);
    const least = rounded(owed.times(leastShare), currency);
    const paid = smallest(owed, largest(least, first.times(floor)));
    [owed, total] = [owed.minus(paid), total.plus(paid)];
  }
  const yearly = debt.times(monthlyInterest).div(1 - (1 + monthlyInterest) ** -12);

  const show = (amount: Big) => moneyText(amount, currency, market);
  const rows = [
    ['The minimum', `${Math.ceil(months / 12)} years`, show(total)],
    [show(yearly), '1 year', show(yearly.times(12))],
  ];
  return {
    minPaymentDue: decimalText(leastDue, currency),
    paymentDueDate: dueDateOf(closing(0)),
    /** A key is the column of its cell and then the row. */
    minPymtDetails: rows.flatMap((cells, row) =>
      cells.map((value, column) => ({ key: `${column + 1}${row + 1}`, value })),
    ),
  };
}
