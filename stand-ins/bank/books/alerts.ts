/** What customers are told of by push message, and on which phone. */
import Big from 'big.js';
import { addDays, addMonths, type Day, showDay, today } from '#base/days';
import { cardStatementsOf } from '../card-ledger';
import type { Market } from '../markets';
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import { moneyText } from './amounts';
import { type Books, oneOf } from './books';
import { offersOn } from './card-offers';
import type { Customer } from './customers';
import { fromFirstDay } from './first-day';
import { isPurchase } from './points';
import { exchange } from './prices';
import type { Account, AccountKind, Posting } from './records';

export interface AlertType {
  readonly code: string;
  readonly name: string;
  readonly help: string;
  /** The accounts that it can watch. Without any, it is about the customer himself. */
  readonly kinds: readonly AccountKind[];
  /** What the customer has to decide besides. */
  readonly asks: readonly (keyof Choices)[];
  /** Whether he is told of this posting on a watched account. */
  readonly tellsOf?: (posting: Posting, alert: Alert, books: Books) => boolean;
  /** What he hears today of a day to come. */
  readonly reminders?: (account: Account, alert: Alert, books: Books, market: Market) => readonly string[];
}

/** What the customer has decided, where the alert's type asks for it. */
interface Choices {
  readonly frequency?: string;
  readonly daysBefore?: string;
  readonly amount?: Big;
  readonly cheques?: Cheques;
}

/** One, or all that are cleared from now on. */
interface Cheques {
  readonly number?: string;
  readonly isForFifteenDays: boolean;
}

export interface AlertDetails extends Choices {
  readonly accounts: readonly Account[];
  /** Of the amount. Without it, that of the account. */
  readonly currency?: string;
}

export interface Alert extends AlertDetails {
  readonly id: string;
  readonly type: AlertType;
  /** Its last day. Without one it goes on until the customer deletes it. */
  readonly endsOn?: Day;
}

/** What the customer was told. */
export interface Message {
  /** The larger, the newer. */
  readonly id: number;
  readonly type: AlertType;
  readonly account: Account;
  readonly date: string;
  /** What was posted, or the words of a reminder. */
  readonly news: Posted | string;
}

export interface Posted {
  readonly posting: Posting;
  /** On the account, right after it. */
  readonly balance: Big;
  /** What he could still spend from it. */
  readonly left: Big;
}

export const frequencies: Readonly<Record<string, string>> = {
  D: 'Every day',
  W: 'Every week',
  M: 'Every month',
};

/** From which day on he can be told again. */
const nextAfter = (day: Day, frequency: string): Day =>
  frequency === 'M' ? addMonths(day, 1) : addDays(day, frequency === 'W' ? 7 : 1);

export const daysBefore: readonly string[] = ['3', '5', '7'];

export const usualAmount = new Big(1000);

const cash = ['current', 'savings'] as const;

/** In the money in which the customer has said from when on he wants to be told. */
const worth = (amount: Big, { currency }: Account, alert: Alert): Big =>
  exchange(amount, currency, alert.currency ?? currency);

const types: readonly AlertType[] = [
  {
    code: 'DepositReceived',
    name: 'Money received',
    help: 'When your chosen amount or more comes in.',
    kinds: cash,
    asks: ['amount'],
    tellsOf: ({ amount, account }, alert) => worth(amount, account, alert).gte(alert.amount ?? 0),
  },
  {
    code: 'LowBalance',
    name: 'Low balance',
    help: 'When less than your chosen amount is left.',
    kinds: cash,
    asks: ['amount'],
    tellsOf: ({ amount, account }, alert, books) =>
      amount.lt(0) && worth(books.available(account), account, alert).lt(alert.amount ?? 0),
  },
  {
    code: 'MiniStatement',
    name: 'Balance update',
    help: 'Your balance and latest transactions, as often as you like.',
    kinds: cash,
    asks: ['frequency'],
    tellsOf: () => true,
  },
  {
    code: 'CheckCleard',
    name: 'Cheque cleared',
    help: 'When a cheque of yours is paid.',
    kinds: ['current'],
    asks: ['cheques'],
    tellsOf: ({ cheque }, { cheques }) =>
      cheque !== undefined && [cheque, undefined].includes(cheques?.number),
  },
  {
    code: 'CardTransaction',
    name: 'Card purchase',
    help: 'When you pay your chosen amount or more.',
    kinds: ['card'],
    asks: ['amount'],
    tellsOf: (posting, alert) => isPurchase(posting) && posting.amount.neg().gte(alert.amount ?? 0),
  },
  {
    code: 'CCBalanceExceeds',
    name: 'High card balance',
    help: 'When you owe more than your chosen amount.',
    kinds: ['card'],
    asks: ['frequency', 'amount'],
    tellsOf: ({ amount, account }, alert, books) =>
      amount.lt(0) &&
      books
        .balance(account)
        .neg()
        .gt(alert.amount ?? 0),
  },
  {
    code: 'CCPaymentDue',
    name: 'Card payment due',
    help: 'A few days before your payment is due.',
    kinds: ['card'],
    asks: ['daysBefore'],
    reminders: (card, { daysBefore }, books, market) =>
      cardStatementsOf(books, card, market)
        .filter(({ paymentDueDate }) => paymentDueDate === addDays(today(), Number(daysBefore)))
        .filter(({ minimumDueAmount }) => Number(minimumDueAmount) > 0)
        .map(({ paymentDueDate, minimumDueAmount }) => {
          const amount = moneyText(minimumDueAmount, card.currency, market);
          return `At least ${amount} is due on your ${card.name} by ${showDay(paymentDueDate)}.`;
        }),
  },
  {
    code: 'CCNearLimit',
    name: 'Card limit nearly used',
    help: 'When 95% of your limit is used.',
    kinds: ['card'],
    asks: [],
    tellsOf: ({ amount, account }, _, books) =>
      amount.lt(0) && books.available(account).lt(account.limit.times(0.05)),
  },
  {
    code: 'OnlinePayment',
    name: 'Online payment',
    help: 'Whenever a payment or transfer is made in the app.',
    kinds: [],
    asks: [],
    tellsOf: ({ amount }) => amount.lt(0),
  },
  {
    code: 'copsOffer01',
    name: 'Offers for your cards',
    help: 'A week before an offer on your card ends.',
    kinds: ['card'],
    asks: [],
    reminders: (card) =>
      offersOn(card)
        .filter(({ days }) => fromFirstDay(days) === addDays(today(), 7))
        .map(
          ({ merchant, deal, days }) =>
            `${merchant}: ${deal} with your ${card.name}, until ${showDay(fromFirstDay(days))}.`,
        ),
  },
];

/** Days for which he can still read what he was told before the bank started. */
const memory = 30;

/** A customer who wants it has nothing to decide, or can leave that to the bank. */
export const isSimple = ({ asks }: AlertType): boolean => asks.every((choice) => choice === 'amount');

interface Phone {
  readonly token: string;
  /** Empty: the customer wants none. Without it he has still to be asked. */
  nickname?: string;
}

class Alerts {
  /** The one that gets the messages. */
  phone?: Phone;
  /** Off: no alert is sent, and all stay as they were set up. */
  isOn = true;
  /** News and offers come, too. */
  hasOffers = false;
  /** The alerts also come as text messages, as they did before there was a phone to push them to. */
  hasTextMessages = true;
  private all: readonly Alert[] = [];
  private told: readonly Omit<Message, 'id'>[] = [];

  constructor(private readonly books: Books) {
    for (const code of ['DepositReceived', 'CardTransaction']) {
      const accounts = this.watchable(this.type(code)).slice(0, 1);
      if (accounts.length > 0) this.add(code, { accounts, amount: usualAmount });
    }
    const start = addDays(today(), -memory);
    books
      .accounts()
      .flatMap((account) => books.postings(account))
      .filter(({ date }) => date >= start)
      .sort((one, other) => one.date.localeCompare(other.date))
      .forEach((posting) => this.tellOf(posting));
    books.followers.push((posting) => this.tellOf(posting));
  }

  /** Without those whose time is over. */
  get list(): readonly Alert[] {
    return this.all.filter(({ endsOn }) => !endsOn || endsOn >= today());
  }

  /** The latest first. While the customer was away, one thing was done after another, whatever its day. */
  get messages(): readonly Message[] {
    return this.told
      .toSorted((one, other) => other.date.localeCompare(one.date))
      .map((one, place, { length }) => ({ ...one, id: length - place }));
  }

  /** A phone that is known already keeps its name. */
  register(token?: string): void {
    if (!token)
      throw new Refusal(
        'NO_PUSH_MESSAGES',
        "This phone can't get push messages. Please allow them in its settings and try again.",
      );
    if (token !== this.phone?.token) this.phone = { token };
  }

  nameDevice(nickname: string): void {
    if (!this.phone) throw new Refusal('NO_PHONE', 'Please register your phone first.');
    if (nickname.length > 30) throw new Refusal('LONG_NAME', 'Please choose a shorter name.');
    this.phone.nickname = nickname;
  }

  /** Those that have something to watch. */
  types(): readonly AlertType[] {
    return types.filter((type) => type.kinds.length === 0 || this.watchable(type).length > 0);
  }

  type(code?: string): AlertType {
    const type = types.find((one) => one.code === code);
    if (!type) throw new Refusal('NO_SUCH_ALERT', 'The bank has no such alert.');
    return type;
  }

  watchable({ kinds }: AlertType): readonly Account[] {
    return kinds.length > 0 ? this.books.accounts(...kinds) : [];
  }

  find(id?: string): Alert {
    return oneOf(this.list, id);
  }

  add(code: string | undefined, details: AlertDetails): void {
    const type = this.type(code);
    this.check(type, details, this.list);
    const endsOn = details.cheques?.isForFifteenDays ? addDays(today(), 15) : undefined;
    this.all = [...this.list, { ...details, id: this.books.newId(), type, endsOn }];
  }

  change(id: string | undefined, details: AlertDetails): void {
    const old = this.find(id);
    const others = this.list.filter((alert) => alert !== old);
    this.check(old.type, details, others);
    this.all = this.list.map((alert) => (alert === old ? { ...old, ...details } : alert));
  }

  remove(id?: string): void {
    const old = this.find(id);
    this.all = this.list.filter((alert) => alert !== old);
  }

  /** It has been closed. What has watched nothing else goes with it. */
  forget(account: Account): void {
    this.all = this.list.flatMap((alert) => {
      if (!alert.accounts.includes(account)) return [alert];
      const accounts = alert.accounts.filter((one) => one !== account);
      return accounts.length > 0 ? [{ ...alert, accounts }] : [];
    });
  }

  isSubscribed({ code }: AlertType): boolean {
    return this.list.some(({ type }) => type.code === code);
  }

  /** For customers who want to be told, or not, whichever account it is about. */
  subscribe(type: AlertType, isWanted: boolean, currency?: string): void {
    if (isWanted === this.isSubscribed(type)) return;
    const amount = type.asks.includes('amount') ? usualAmount : undefined;
    if (isWanted) this.add(type.code, { accounts: this.watchable(type), amount, currency });
    else this.all = this.list.filter((alert) => alert.type !== type);
  }

  /** From which amount he is told, or would be. */
  amountOf(type: AlertType): Big | undefined {
    if (!type.asks.includes('amount')) return undefined;
    return this.list.find((alert) => alert.type === type)?.amount ?? usualAmount;
  }

  /** One amount for all accounts that the alert watches. */
  tellFrom(type: AlertType, amount: Big): void {
    this.all = this.list.map((alert) => (alert.type === type ? { ...alert, amount } : alert));
  }

  /** Once a day. */
  remind(market: Market): void {
    if (!this.isHeard) return;
    for (const alert of this.list)
      for (const account of alert.accounts)
        for (const news of alert.type.reminders?.(account, alert, this.books, market) ?? [])
          this.told = [{ type: alert.type, account, date: today(), news }, ...this.told];
  }

  private get isHeard(): boolean {
    return this.isOn && (this.phone !== undefined || this.hasTextMessages);
  }

  private tellOf(posting: Posting): void {
    if (!this.isHeard) return;
    const { books } = this;
    const due = this.list.filter(
      (alert) =>
        (alert.accounts.length === 0 || alert.accounts.includes(posting.account)) &&
        alert.type.tellsOf?.(posting, alert, books) &&
        !this.isTooSoon(alert, posting),
    );
    if (due.length === 0) return;
    const { account, date } = posting;
    const news = { posting, balance: books.balance(account), left: books.available(account) };
    for (const { type } of due) this.told = [{ type, account, date, news }, ...this.told];
  }

  /** The customer wants to hear of this account only so often. */
  private isTooSoon({ type, frequency }: Alert, { account, date }: Posting): boolean {
    const last = this.told.find((one) => one.type === type && one.account === account);
    return last !== undefined && frequency !== undefined && date < nextAfter(last.date, frequency);
  }

  private check(type: AlertType, details: AlertDetails, others: readonly Alert[]): void {
    const { accounts, frequency, daysBefore: days } = details;
    const allowed = this.watchable(type);
    const isComplete =
      accounts.length > 0 === allowed.length > 0 &&
      accounts.every((account) => allowed.includes(account)) &&
      type.asks.every((choice) => details[choice] !== undefined) &&
      (frequency === undefined || Object.hasOwn(frequencies, frequency)) &&
      (days === undefined || daysBefore.includes(days)) &&
      /^(\d{6,12})?$/.test(details.cheques?.number ?? '');
    if (!isComplete) throw new Refusal('BAD_ALERT', 'The bank offers no such alert.');
    if (others.some((other) => other.type === type && isSame(other, details)))
      throw new Refusal('DUPLICATE_ALERT', 'You have this alert already.', {
        details: { transID: 'duplicateAlert' },
      });
  }
}

/** An account is watched once for the same thing. */
const isSame = (one: AlertDetails, other: AlertDetails): boolean =>
  one.cheques?.number === other.cheques?.number &&
  (one.accounts.length === 0 || one.accounts.some((account) => other.accounts.includes(account)));

export const alertsOf = remember(({ books }: Customer) => new Alerts(books));
