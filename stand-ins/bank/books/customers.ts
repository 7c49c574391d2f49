/** The customers, each with his books, and how they are found. */
import { randomUUID } from 'node:crypto';
import { type Market, postcodeIn } from '../markets';
import { Books } from './books';
import { writePast } from './past';
import { demoPassword, everybody, people } from './people';

/** An e-mail that the bank has sent. */
interface Letter {
  /** Of its template. */
  readonly code: string;
  readonly to: string;
  readonly language: string;
  /** What the template was filled in with. */
  readonly notes: Readonly<Record<string, string>>;
}

/** How a child's account is tied to a parent's. */
interface Childhood {
  /** The parent's user id. */
  readonly parent: string;
  /** The parent alone settles what the child's card can do. */
  isUnderControl: boolean;
}

export interface Customer {
  /** Of the bank whose customer he is. */
  readonly market: Market;
  /** Of the first ones, those in `people`. */
  readonly userId: string;
  /** Stands for the user id in markets that ask for a number first. */
  readonly number: string;
  readonly firstName: string;
  readonly lastName: string;
  readonly name: string;
  readonly segment: string;
  /** What he earns and has is this many times what `demo` does. */
  readonly means: number;
  readonly bornOn: string;
  readonly taxNumber: string;
  securityWord: string;
  /** Reminds him of that word. */
  securityHint: string;
  readonly contact: { phone: string; email: string; postcode: string };
  readonly books: Books;
  readonly letters: Letter[];
  /** When he has signed on last, and when before. */
  signOns: readonly [last?: Date, before?: Date];
  /** In which the bank writes to him. */
  language: string;
  /** What he wants to be protected from, as he has told the bank. */
  needs?: {
    readonly codes: string;
    readonly maritalStatus: string;
    readonly benefitPeriod?: string;
    readonly paymentPeriod?: string;
  };
  /** The user id that he has chosen for himself. */
  chosenId?: string;
  /** Of a child, until he has an account of his own right. */
  childhood?: Childhood;
  /** Has chosen how to sign on. */
  isRegistered: boolean;
  password: string;
}

/** The bank writes in the customer's language, unless he has asked for another. */
export const writeTo = (
  customer: Customer,
  to: string,
  code: string,
  notes: Letter['notes'] = {},
  language = customer.language,
): void => void customer.letters.push({ code, to, language, notes });

/** Whoever gets money hears of it where the customer has asked for that. */
export function tellPayee(customer: Customer, email: string | undefined, payment: string): void {
  if (email) writeTo(customer, email, 'PAYMENT_SENT', { payer: customer.name, payment });
}

const yesterday = new Date(new Date().setHours(-5, 42));

/** Of everybody, until he chooses a word of his own. */
export const usualHint = 'Where ships are safe';

/** By his place among the customers: no two have a number in common. */
function enter(place: number, firstName: string, lastName: string) {
  const number = `${100 + place}2026`;
  const name = `${firstName} ${lastName}`;
  return {
    number,
    firstName,
    lastName,
    name,
    taxNumber: String(1_234_567 + place),
    securityWord: 'harbour',
    securityHint: usualHint,
    books: new Books(number, name),
    letters: [],
  };
}

/** Everybody with his books, in the market's currency. No two have a birthday in common. */
export const openCustomers = (market: Market): readonly Customer[] =>
  everybody.map(([userId, person], place) => {
    const { firstName, lastName, segment = 'GOLD', products, means, isNew, age, parent } = person;
    const bornIn = age === undefined ? 1985 - place : new Date().getFullYear() - age;
    const entry = enter(place, firstName, lastName);
    writePast(entry.books, {
      products,
      place,
      currency: market.currency,
      scale: means * market.priceLevel,
      scaleAbroad: means * Math.min(market.priceLevel, 1),
      isPremium: market.name === 'HKP',
      // The phone's own dashboard would not show it.
      hasDollarCard: market.hosting.endsWith('_HYBRID'),
    });
    return {
      ...entry,
      market,
      userId,
      segment,
      means,
      bornOn: `${bornIn}-04-12`,
      contact: {
        phone: String(5_550_142 + place),
        email: `${firstName}.${lastName}@example.com`.toLowerCase(),
        postcode: postcodeIn(market) ?? '',
      },
      signOns: isNew ? [] : [yesterday, yesterday],
      language: market.locales[0],
      ...(parent && { childhood: { parent, isUnderControl: true } }),
      isRegistered: !isNew,
      password: isNew ? randomUUID() : demoPassword,
    };
  });

type Newcomer = Pick<Customer, 'market' | 'firstName' | 'lastName' | 'segment' | 'bornOn' | 'contact'> &
  Partial<Pick<Customer, 'chosenId' | 'password'>>;

/** Somebody has become a customer, and has nothing yet. Without a password he registers with his card. */
export function welcome(customers: readonly Customer[], newcomer: Newcomer): Customer {
  const entry = enter(customers.length, newcomer.firstName, newcomer.lastName);
  const customer: Customer = {
    ...entry,
    userId: entry.number,
    means: 1,
    signOns: [],
    language: 'en',
    isRegistered: newcomer.password !== undefined,
    password: randomUUID(),
    ...newcomer,
  };
  // The one list that all answers read.
  (customers as Customer[]).push(customer);
  return customer;
}

/** He has come since the bank started, and did nothing here before. */
export const isNewcomer = ({ userId }: Customer): boolean => !Object.hasOwn(people, userId);

/** The user id that he reads and signs on with: his own choice, if he has made one. */
export const userIdOf = ({ chosenId, userId }: Customer): string => chosenId ?? userId;

/** Whoever signs on by this name, in whichever letter case. */
export function customerNamed(customers: readonly Customer[], name: string): Customer | undefined {
  const wanted = name.toLowerCase();
  return customers.find(({ userId, number, chosenId }) =>
    [userId, number, chosenId].some((known) => known?.toLowerCase() === wanted),
  );
}

/** His credit or debit card of this number. */
export const cardOf = ({ books }: Customer, cardNumber?: string) =>
  [...books.accounts('card'), ...books.debitCards].find(({ number }) => number === cardNumber);

/** Whose card has this number. */
export const holderOf = (customers: readonly Customer[], cardNumber?: string): Customer | undefined =>
  customers.find((customer) => cardOf(customer, cardNumber));
