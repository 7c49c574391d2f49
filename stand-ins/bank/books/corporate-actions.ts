/** What companies ask of those who hold their shares and bonds, and what these reply. */
import Big from 'big.js';
import { type Day, today } from '#base/days';
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import { plainDecimal } from './amounts';
import { nominalHeld } from './bond-orders';
import { accruedOn, type Bond, bonds } from './bonds';
import { type Books, referenceFrom } from './books';
import { settlementAccounts } from './cash-accounts';
import type { Customer } from './customers';
import { fromFirstDay } from './first-day';
import { exchange } from './prices';
import type { Account } from './records';
import { type Stock, stocksIn } from './stocks';

export interface ActionOption {
  readonly id: string;
  readonly name: string;
  /** The holder says for how much of what he has. */
  readonly isPartial?: true;
  /** In which it can be paid, where he has the choice. */
  readonly currencies?: readonly string[];
}

interface Question {
  /** "buyBack": the issuer would pay a bond back early. "consent": he wants its terms to change. */
  readonly type: 'rights' | 'dividend' | 'buyBack' | 'consent';
  readonly about: string;
  /** For a reply, when the bank started. */
  readonly daysLeft: number;
  /** Of what somebody holds. */
  readonly share: string;
  readonly options: readonly ActionOption[];
  /** There is a document to read. */
  readonly hasPaper?: true;
}

const ofShares: readonly Question[] = [
  {
    type: 'rights',
    about: 'For every four shares you can have a new one, for a fifth less than it costs today.',
    daysLeft: 12,
    share: '0.25',
    options: [
      { id: 'TAKE', name: 'Take new shares', isPartial: true },
      { id: 'SELL', name: 'Sell the right', isPartial: true, currencies: ['USD', 'HKD'] },
      { id: 'LAPSE', name: 'Let the right lapse' },
    ],
  },
  {
    type: 'dividend',
    about: 'The company pays a twentieth of what its shares cost as a dividend, in money or in shares.',
    daysLeft: 20,
    share: '1',
    options: [
      { id: 'CASH', name: 'Money', currencies: ['USD', 'HKD'] },
      { id: 'SHARES', name: 'Shares, for some of them', isPartial: true },
    ],
  },
];

const ofBonds: readonly Question[] = [
  {
    type: 'buyBack',
    about: 'The issuer offers to pay the bond back now, at 101 for 100 of it.',
    daysLeft: 15,
    share: '1',
    options: [
      { id: 'ALL', name: 'Give back all of it' },
      { id: 'PART', name: 'Give back a part', isPartial: true },
      { id: 'KEEP', name: 'Keep the bond' },
    ],
    hasPaper: true,
  },
  {
    type: 'consent',
    about: 'The issuer wants another bank to look after the payments on this bond. Its holders vote on it.',
    daysLeft: 25,
    share: '1',
    options: [
      { id: 'AGREE', name: 'I agree' },
      { id: 'DISAGREE', name: "I don't agree" },
    ],
  },
];

interface Reply {
  readonly option: ActionOption;
  readonly quantity?: Big;
  readonly currency?: string;
  readonly remarks?: string;
}

/** One question to one holder. Shares are counted, bonds are told by their nominal. */
export interface CorporateAction extends Omit<Question, 'daysLeft' | 'share'> {
  readonly number: string;
  readonly account: Account;
  readonly security: Stock | Bond;
  readonly held: Big;
  /** For so much he can reply at most, in steps of `lot`. */
  readonly available: Big;
  readonly lot: Big;
  readonly replyBy: Day;
  /** What he has said so far. */
  readonly reply?: Reply;
}

export const isBond = (security: Stock | Bond): security is Bond => 'isin' in security;

/** By the number of the question. */
const replies = remember((_: Account) => new Map<string, Reply>());

const questionsIn = (books: Books, account: Account) => [
  ...stocksIn(books, account).map(({ quantity: held, ...security }) => ({
    security,
    held,
    lot: new Big(1),
    questions: ofShares,
  })),
  ...bonds.map((security) => ({
    security,
    held: nominalHeld(books, account, security),
    lot: security.increment,
    questions: ofBonds,
  })),
];

const allIn = (books: Books, account: Account): readonly CorporateAction[] =>
  questionsIn(books, account)
    .flatMap(({ security, held, lot, questions }) =>
      questions.map(({ daysLeft, share, ...question }) => {
        const number = `${referenceFrom('C', account.id)}-${security.code}-${question.type}`;
        const available = held.times(share).div(lot).round(0, Big.roundDown).times(lot);
        const said = replies(account).get(number);
        return {
          ...question,
          number,
          account,
          security,
          held,
          lot,
          available,
          replyBy: fromFirstDay(daysLeft),
          // He may have sold some of it since.
          reply: said?.quantity?.gt(available) ? { ...said, quantity: available } : said,
        };
      }),
    )
    .filter(({ available }) => available.gt(0));

/** Those that can still be answered. */
export const actionsIn = (books: Books, account: Account): readonly CorporateAction[] =>
  allIn(books, account).filter(({ replyBy }) => replyBy >= today());

const overdue = () => new Refusal('NO_SUCH_EVENT', 'This can no longer be answered.');

export function actionOf(books: Books, number: unknown): CorporateAction {
  const found = books
    .accounts('investment')
    .flatMap((account) => actionsIn(books, account))
    .find((one) => one.number === number);
  if (!found) throw overdue();
  return found;
}

interface Wish {
  readonly optionId?: string;
  readonly quantity?: unknown;
  readonly currency?: string;
  readonly remarks?: string;
}

/** Takes the place of what he has said before. */
export function replyTo(
  action: CorporateAction,
  { optionId, quantity: sent, currency, remarks }: Wish,
): void {
  const { account, number, options, available, lot } = action;
  const option = options.find(({ id }) => id === optionId);
  if (!option) throw overdue();
  const quantity = option.isPartial && plainDecimal(sent, 0);
  if (quantity?.gt(available))
    throw new Refusal('TOO_MANY', `You can reply for ${available.toFixed()} at most.`);
  if (quantity && !quantity.mod(lot).eq(0))
    throw new Refusal('WRONG_QUANTITY', `Please enter a number in steps of ${lot.toFixed()}.`);
  if (option.currencies && !option.currencies.includes(currency ?? ''))
    throw new Refusal('NO_CURRENCY', 'Please choose a currency.');
  replies(account).set(number, {
    option,
    quantity,
    currency: option.currencies && currency,
    remarks,
  });
}

/** What was said about questions whose last day has come since `from`, and is over now. */
export const repliesDue = (customer: Customer, from: Day) =>
  customer.books
    .accounts('investment')
    .flatMap((account) => allIn(customer.books, account))
    .flatMap(({ reply, ...action }) =>
      reply && action.replyBy >= from && action.replyBy < today()
        ? { name: action.security.name, carryOut: () => carryOut(customer, action, reply) }
        : [],
    );

function carryOut(customer: Customer, { account, security, held }: CorporateAction, reply: Reply): void {
  const { books } = customer;
  const { code, name, price, currency: own } = security;
  const { option, quantity = held, currency = own } = reply;
  const accounts = settlementAccounts({ customer });
  const cash = accounts.find((one) => one.currency === currency) ?? accounts[0] ?? account;
  const inCash = (amount: Big) => exchange(amount, own, cash.currency);
  const pay = (amount: Big, what: string) =>
    books.post({ from: name, to: cash, amount: inCash(amount), description: `${what}, ${name}` });
  const buy = (count: Big, amount: Big) =>
    books.trade({ side: 'buy', code, quantity: count, account, cash, amount: inCash(amount) });

  const worth = quantity.times(price);
  switch (option.id) {
    case 'TAKE':
      buy(quantity, worth.times('0.8'));
      break;
    case 'SELL':
      pay(worth.times('0.2'), 'Rights sold');
      break;
    case 'CASH':
      pay(worth.times('0.05'), 'Dividend');
      break;
    case 'SHARES': {
      pay(held.times(price).times('0.05'), 'Dividend');
      // What would be a part of a share stays money.
      const shares = quantity.div(20).round(0, Big.roundDown);
      if (shares.gt(0)) buy(shares, shares.times(price));
      break;
    }
    case 'ALL':
    case 'PART':
      books.trade({
        side: 'sell',
        code,
        // A unit in the books is 100 of it.
        quantity: quantity.div(100),
        account,
        cash,
        amount: inCash(quantity.times('1.01').plus(isBond(security) ? accruedOn(security, quantity) : 0)),
        description: `${name}, paid back`,
      });
  }
}
