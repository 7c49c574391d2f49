/** The customers, each with his books, and how they are found. */
import { randomUUID } from 'node:crypto';
import type { Market } from '../markets';
import { Books } from './books';
import { writePast } from './past';
import { demoPassword, everybody, type UserId } from './people';

/** An e-mail that the bank has sent. */
export interface Letter {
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
  readonly userId: UserId;
  /** Stands for the user id in markets that ask for a number first. */
  readonly number: string;
  readonly firstName: string;
  readonly lastName: string;
  readonly name: string;
  readonly segment: string;
  readonly bornOn: string;
  readonly taxNumber: string;
  readonly securityWord: string;
  readonly contact: { phone: string; email: string; postcode: string };
  readonly books: Books;
  readonly letters: Letter[];
  /** When he has signed on last, and when before. */
  signOns: readonly [last: Date, before: Date];
  /** In which the bank writes to him. */
  language: string;
  /** What he wants to be protected from, as he has told the bank. */
  needs?: { readonly codes: string; readonly maritalStatus: string };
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

const yesterday = new Date(new Date().setHours(-5, 42));

/** Everybody with his books, in the market's currency. No two have a number or a birthday in common. */
export const openCustomers = (market: Market): readonly Customer[] =>
  everybody.map(([userId, person], place) => {
    const { firstName, lastName, segment = 'GOLD', products, means, isNew, age, parent } = person;
    const bornIn = age === undefined ? 1985 - place : new Date().getFullYear() - age;
    const number = `${100 + place}2026`;
    const name = `${firstName} ${lastName}`;
    const books = new Books(number, name);
    writePast(books, { products, place, currency: market.currency, scale: means * market.priceLevel });
    return {
      userId,
      number,
      firstName,
      lastName,
      name,
      segment,
      bornOn: `${bornIn}-04-12`,
      taxNumber: String(1_234_567 + place),
      securityWord: 'harbour',
      contact: {
        phone: String(5_550_142 + place),
        email: `${firstName}.${lastName}@example.com`.toLowerCase(),
        postcode: String(10_115 + place),
      },
      books,
      letters: [],
      signOns: [yesterday, yesterday],
      language: market.locales[0],
      ...(parent && { childhood: { parent, isUnderControl: true } }),
      isRegistered: !isNew,
      password: isNew ? randomUUID() : demoPassword,
    };
  });

/** His credit or debit card of this number. */
export const cardOf = ({ books }: Customer, cardNumber?: string) =>
  [...books.accounts('card'), ...books.debitCards].find(({ number }) => number === cardNumber);

/** Whose card has this number. */
export const holderOf = (customers: readonly Customer[], cardNumber?: string): Customer | undefined =>
  customers.find((customer) => cardOf(customer, cardNumber));
