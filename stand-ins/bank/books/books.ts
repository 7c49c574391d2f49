/** One customer's books: what he has, and the only ways in which it changes. */
import Big from 'big.js';
import { today } from '#base/days';
import { Refusal } from '../refusal';
import { amountOf, plainDecimal, sum } from './amounts';
import { cardPrint } from './card-print';
import { exchange, priceOf, security } from './prices';
import type {
  Account,
  Card,
  DebitCard,
  Dispute,
  Holding,
  InstalmentPlan,
  Payee,
  Posting,
  Relationship,
  Scheduled,
} from './records';

/** An account of the customer's, or the name of whoever is on the other side. */
export type Party = Account | string;

export interface Transfer {
  readonly from: Party;
  readonly to: Party;
  /** As the request has it. In the currency of the account that pays, else of the one that is paid. */
  readonly amount: unknown;
  /** What arrives in an account of another currency, where that was agreed on. Else it is the amount at today's rate. */
  readonly received?: Big;
  readonly description: string;
  readonly isPending?: boolean;
  /** The bank takes it by itself, whatever the account's state and limit. */
  readonly isCharge?: true;
  readonly cheque?: string;
  readonly points?: number;
  /** Today, unless the past is being written. */
  readonly date?: string;
}

interface Trade extends Partial<Pick<Transfer, 'date' | 'description' | 'isPending'>> {
  readonly side: 'buy' | 'sell';
  readonly code: string;
  /** As the request has it. */
  readonly quantity: unknown;
  /** The investment account. */
  readonly account: Account;
  /** Pays, or gets the proceeds. */
  readonly cash: Account;
  /** In its currency, where it was agreed on. Else the quantity counts at today's price. */
  readonly amount?: Big;
  /** What of it has paid for the security itself, in its own currency: interest and fees are the rest. */
  readonly principal?: Big;
}

type Opening = Pick<Account, 'kind' | 'name' | 'currency'> & Partial<Omit<Account, 'id'>>;

/** Ids say whose they are, and all are of one length: the app finds them by their parts. */
const idPattern = /\bid-(\d{7})-\d{4}\b/g;

/**
 * All that one customer has at the bank. Money and holdings change by `post` and `trade` only, wholly or not at all.
 * Whatever is looked up by an id from a request is his own, or the request is refused.
 */
export class Books {
  readonly relationships: [Relationship, ...Relationship[]];
  readonly payees: Payee[] = [];
  readonly scheduled: Scheduled[] = [];
  readonly plans: InstalmentPlan[] = [];
  /** The latest first. */
  readonly disputes: Dispute[] = [];
  /** Each hears of every posting, once it stands in the books. */
  readonly followers: ((posting: Posting) => void)[] = [];
  /** Each hears of what was pending, once it is settled. */
  readonly settlers: ((posting: Posting) => void)[] = [];
  private readonly opened: Account[] = [];
  private readonly issued: DebitCard[] = [];
  private readonly journal: Posting[] = [];
  /** References of purchases that the bank doesn't pay. */
  private readonly cancelled = new Set<string>();
  /** Below zero when they were sold. `paid`: in their own currency. */
  private readonly traded: (Holding & Pick<Posting, 'date' | 'reference'> & { readonly paid: Big })[] = [];
  private lastId = 0;

  constructor(
    private readonly customerNumber: string,
    holder: string,
  ) {
    this.relationships = [{ id: this.newId(), title: holder, isJoint: false, knowledge: [] }];
  }

  newId(): string {
    return `id-${this.customerNumber}-${digits(++this.lastId, 4)}`;
  }

  namesForeignId(text: string): boolean {
    return [...text.matchAll(idPattern)].some(([, owner]) => owner !== this.customerNumber);
  }

  /** Those that are not closed: of some kinds, or all. */
  accounts(...kinds: readonly Account['kind'][]): readonly Account[] {
    return this.opened.filter(
      ({ kind, status }) => status !== 'closed' && (kinds.length === 0 || kinds.includes(kind)),
    );
  }

  /** Nothing more is done with them, but the bank keeps what was. */
  closedAccounts(...kinds: readonly Account['kind'][]): readonly Account[] {
    return this.opened.filter(({ kind, status }) => status === 'closed' && kinds.includes(kind));
  }

  /** Those that are not closed. */
  get debitCards(): readonly DebitCard[] {
    return this.issued.filter(({ status }) => status !== 'closed');
  }

  /** The latest that was lost, of those with which he paid from the account. */
  lostDebitCard(account: Account): DebitCard | undefined {
    return this.issued.findLast((card) => card.account === account && card.status === 'closed');
  }

  readonly account = (id: unknown): Account => oneOf(this.accounts(), id);
  readonly debitCard = (id: unknown): DebitCard => oneOf(this.debitCards, id);
  /** A credit card, which is an account of its own, or a debit card. */
  readonly card = (id: unknown): Card => oneOf([...this.debitCards, ...this.accounts('card')], id);
  readonly payee = (id: unknown): Payee => oneOf(this.payees, id);
  readonly relationship = (id: unknown): Relationship => oneOf(this.relationships, id);

  /** The latest first. */
  postings(account: Account): readonly Posting[] {
    return this.journal
      .filter((posting) => posting.account === account && !this.cancelled.has(posting.reference))
      .reverse();
  }

  /** With what other accounts have paid for its securities, or got for them. */
  movements(account: Account): readonly Posting[] {
    const traded = new Set(this.trades(account).map(({ reference }) => reference));
    const own = new Set(this.postings(account));
    return this.journal.filter((posting) => own.has(posting) || traded.has(posting.reference)).reverse();
  }

  /** The shop doesn't get the money: it is as if the customer had never bought there. */
  cancel({ reference }: Posting): void {
    this.cancelled.add(reference);
  }

  /** At the end of that day, or now. */
  holdings(account: Account, until?: string): readonly Holding[] {
    const trades = this.trades(account).filter(({ date }) => !(until && date > until));
    return [...new Set(trades.map(({ code }) => code))]
      .map((code) => {
        const quantity = sum(trades.filter((one) => one.code === code).map((one) => one.quantity));
        return { account, code, quantity };
      })
      .filter(({ quantity }) => quantity.gt(0));
  }

  /** How much of this security is in the account, at the end of that day or now. */
  held(account: Account, code: string, until?: string): Big {
    return this.holdings(account, until).find((one) => one.code === code)?.quantity ?? new Big(0);
  }

  /** What was bought, and below zero what was sold: the oldest first. `paid` is in its own currency. */
  trades(account: Account) {
    return this.traded.filter((one) => one.account === account);
  }

  /** What was paid for what is left of it, in its own currency. */
  cost(account: Account, code: string): Big {
    let [held, cost] = [new Big(0), new Big(0)];
    for (const { quantity, paid } of this.trades(account).filter((one) => one.code === code)) {
      // What is sold takes its share along.
      cost = quantity.gt(0) ? cost.plus(paid) : cost.times(held.plus(quantity)).div(held);
      held = held.plus(quantity);
    }
    return cost;
  }

  /** Below zero when the customer owes. Holdings count at today's prices. */
  balance(account: Account): Big {
    const worth = this.holdings(account).map(({ code, quantity }) =>
      priceOf(code, quantity, account.currency),
    );
    return sum([...this.postings(account).map(({ amount }) => amount), ...worth]);
  }

  /** What can be spent: up to the limit, but nothing that is locked, kept for a payment or still on its way in. */
  available(account: Account): Big {
    // A loan is paid out once: what has been repaid can't be drawn again.
    if (account.kind === 'loan' && this.postings(account).length > 0) return new Big(0);
    const settled = this.postings(account).filter(({ amount, isPending }) => !isPending || amount.lt(0));
    const kept = this.scheduled.filter(({ from, isKept }) => isKept && from === account);
    return sum(settled.map(({ amount }) => amount))
      .plus(account.limit)
      .minus(account.held ?? 0)
      .minus(sum([...account.ordered.values()].map(({ amount }) => amount)))
      .minus(sum(kept.map(({ amount, fee }) => amount.plus(fee ?? 0))));
  }

  /** It is empty: a loan is paid out, and a deposit paid in, by `post`. */
  openAccount(opening: Opening): Account {
    const isCard = opening.kind === 'card';
    const account: Account = {
      id: this.newId(),
      number: isCard ? this.cardNumber('4') : this.newNumber(),
      relationship: this.relationships[0],
      limit: new Big(0),
      status: 'active',
      points: 0,
      ordered: new Map(),
      ...(isCard && { pin: cardPrint.pin }),
      ...opening,
    };
    this.opened.push(account);
    return account;
  }

  /** Purchases in that currency stand on a side of their own. Everything else is the card's. */
  openSecondSide(card: Account, currency: string, limit: Big): Account {
    const side: Account = Object.assign(Object.create(card) as Account, { currency, limit, points: 0 });
    card.secondSide = side;
    return side;
  }

  /** It comes by post, and has to be activated. */
  issueDebitCard(issue: Pick<DebitCard, 'account'> & Partial<Omit<DebitCard, 'id'>>): DebitCard {
    const id = this.newId();
    const number = this.cardNumber('5');
    const card: DebitCard = {
      id,
      number,
      issuedOn: today(),
      status: 'inactive',
      pin: cardPrint.pin,
      ...issue,
    };
    this.issued.push(card);
    return card;
  }

  /** Goes with the id that was given last. */
  private newNumber(): string {
    return `${this.customerNumber}${digits(this.lastId * 1373, 4)}`;
  }

  private cardNumber(first: '4' | '5'): string {
    return first + this.newNumber().padStart(15, '0');
  }

  /** Books the sides that are the customer's, and gives the reference. */
  post(transfer: Transfer): string {
    const {
      from,
      to,
      amount: sent,
      received,
      description,
      isPending = false,
      isCharge = false,
      cheque,
      points,
      date = today(),
    } = transfer;
    const sides = [from, to].filter((party) => typeof party !== 'string');
    const [first] = sides;
    if (!first || from === to) throw new Refusal('SAME_ACCOUNT', 'Please choose two different accounts.');
    const amount = amountOf(sent, first.currency);
    if (from === first && !isCharge) this.checkFunds(from, amount);
    const closed = sides.find(({ status }) => status === 'closed');
    if (closed) throw new Refusal('ACCOUNT_CLOSED', `“${closed.name}” is closed.`);

    const reference = `${this.customerNumber}${digits(this.journal.length + 1, 5)}`;
    for (const account of sides) {
      const [signed, other] = account === from ? [amount.neg(), to] : [amount, from];
      const posting: Posting = {
        reference,
        account,
        date,
        amount: (account === to && received) || exchange(signed, first.currency, account.currency),
        description,
        counterpart: typeof other === 'string' ? other : other.name,
        isPending,
        cheque,
        points,
      };
      this.journal.push(posting);
      for (const follow of this.followers) follow(posting);
    }
    return reference;
  }

  /** Buys or sells at today's price, and gives the reference of the payment. */
  trade(order: Trade): string {
    const { side, code, quantity: sent, account, cash, amount, principal, isPending, date = today() } = order;
    if (account.kind !== 'investment')
      throw new Refusal('NO_INVESTMENT_ACCOUNT', 'This account cannot hold securities.');
    const { name, currency } = security(code);
    const quantity = plainDecimal(sent, 4);
    if (side === 'sell' && quantity.gt(this.held(account, code)))
      throw new Refusal('NOT_HELD', 'You hold less than you want to sell.');

    const paid = amount ?? priceOf(code, quantity, cash.currency);
    const { description = `${side === 'buy' ? 'Purchase' : 'Sale'} of ${name}` } = order;
    const reference = this.post({
      ...(side === 'buy' ? { from: cash, to: name } : { from: name, to: cash }),
      amount: paid,
      description,
      date,
      isPending,
    });
    this.traded.push({
      account,
      code,
      date,
      reference,
      quantity: side === 'buy' ? quantity : quantity.neg(),
      paid: principal ?? exchange(paid, cash.currency, currency),
    });
    return reference;
  }

  /** Refuses what can't be paid from there. `post` asks by itself. */
  checkFunds(account: Account, amount: Big): void {
    if (account.status !== 'active')
      throw new Refusal('NOT_ACTIVE', 'Nothing can be paid with this card or account at present.');
    if (amount.lte(this.available(account))) return;
    throw account.limit.gt(0)
      ? new Refusal('OVER_LIMIT', 'This is more than your limit allows.')
      : new Refusal('INSUFFICIENT_FUNDS', 'There is not enough money in this account.');
  }
}

/** How receipts and letters name what has this id. */
export const referenceFrom = (letter: string, id: string): string => id.replace('id-', letter);

/** While its holder has locked a card, nobody can pay with it. All else goes on. */
export const isInUse = ({ status }: Pick<Card, 'status'>): boolean =>
  status === 'active' || status === 'locked';

/** A card has an account in each of its currencies. */
export const sidesOf = (account: Account): readonly Account[] =>
  account.secondSide ? [account, account.secondSide] : [account];

/** He may have ended it elsewhere since he saw it last. */
export const notYours = () =>
  new Refusal('NOT_YOURS', 'This no longer exists. It may have been changed or removed meanwhile.', {
    status: 403,
  });

/** The one that a request names, if it is among these. */
export function oneOf<T extends { readonly id: string }>(all: readonly T[], id: unknown): T {
  const found = all.find((one) => one.id === id);
  if (!found) throw notYours();
  return found;
}

/** The last so many. */
const digits = (count: number, length: number) => String(count).padStart(length, '0').slice(-length);
