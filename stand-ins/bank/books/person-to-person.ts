/** The service by which customers send money to people of whom they need know no more than an e-mail address. */
import type Big from 'big.js';
import { addDays, type Day } from '#base/days';
import { remember } from '../sessions';
import { ownBank } from './banks';
import { oneOf } from './books';
import { type Customer, isNewcomer } from './customers';
import type { Account } from './records';

export interface ContactAccount {
  readonly accountNumber: string;
  readonly routingNumber: string;
  readonly accountType: string;
}

export interface Contact {
  readonly id: string;
  firstName: string;
  lastName: string;
  nickName: string;
  emails: readonly string[];
  accounts: readonly ContactAccount[];
}

/** "restrictiveHold": the customer can't take anybody off his list, either. */
type Hold = 'transactionHold' | 'restrictiveHold';

interface Speed {
  readonly code: string;
  readonly name: string;
  readonly days: number;
  /** At the first market's prices. */
  readonly fee: number;
}

export const speeds = [
  { code: 'standard', name: 'Standard, 3 days', days: 3, fee: 0 },
  { code: 'nextDay', name: 'Next day', days: 1, fee: 45 },
] as const satisfies readonly Speed[];

/** Money to a person, once the bank has understood it. */
export interface PersonPayment {
  readonly from: Account;
  /** As he was called then. */
  readonly recipient: string;
  readonly contactId: string;
  /** His e-mail address, or the number of his account. */
  readonly target: string;
  readonly isToAccount: boolean;
  readonly amount: Big;
  readonly fee: Big;
  readonly date: Day;
  readonly speed: Speed;
  /** The sender's, where the recipient may want to ask who it is. */
  readonly phone?: string;
  readonly letter?: { readonly to: string; readonly subject: string; readonly text: string };
}

interface Membership {
  isEnrolled: boolean;
  hold?: Hold;
  readonly contacts: Contact[];
  /** By the reference of the posting, or the id of the payment that is still to come. */
  readonly payments: Map<string, PersonPayment>;
}

const holds: Readonly<Partial<Record<string, Hold>>> = {
  'demo-services': 'transactionHold',
  'demo-in-use': 'restrictiveHold',
};

const address = (firstName: string, lastName: string) => `${firstName}.${lastName}@example.com`.toLowerCase();

/** Others have used the service for a while. */
export const membership = remember((customer: Customer): Membership => {
  const { userId, books } = customer;
  const isEnrolled = userId !== 'demo' && !isNewcomer(customer);
  const contact = (firstName: string, lastName: string, more: Partial<Contact> = {}): Contact => ({
    id: books.newId(),
    firstName,
    lastName,
    nickName: firstName,
    emails: [address(firstName, lastName)],
    accounts: [],
    ...more,
  });
  const kim = contact('Kim', 'Harper', {
    emails: [address('Kim', 'Harper'), 'kim@harper.example.com'],
    accounts: [
      { accountNumber: '40817220451', routingNumber: ownBank.branch, accountType: 'Checking' },
      { accountNumber: '40817220469', routingNumber: ownBank.branch, accountType: 'Savings' },
    ],
  });
  const contacts = isEnrolled ? [kim, contact('Yusuf', 'Demir'), contact('Ines', 'Duarte')] : [];
  const dinners = books
    .accounts('current')
    .flatMap((account) => books.postings(account))
    .filter(({ counterpart }) => isEnrolled && counterpart === 'Kim Harper');
  return {
    isEnrolled,
    hold: holds[userId],
    contacts,
    payments: new Map(
      dinners.map(({ reference, account, amount, date, description }) => [
        reference,
        {
          from: account,
          recipient: 'Kim Harper',
          contactId: kim.id,
          target: kim.emails[0] ?? '',
          isToAccount: false,
          amount: amount.neg(),
          fee: amount.times(0),
          date,
          speed: speeds[0],
          letter: { to: kim.emails[0] ?? '', subject: description, text: 'Thank you for the evening!' },
        },
      ]),
    ),
  };
});

export const arrivalOf = ({ date, speed }: PersonPayment): Day => addDays(date, speed.days);

export const nameOf = ({ firstName, lastName }: Contact): string => `${firstName} ${lastName}`;

export const contactIn = (customer: Customer, id: string | undefined): Contact =>
  oneOf(membership(customer).contacts, id);

/** As the form flows list them, by name. Nobody goes while money is planned for him. */
export function listContacts(customer: Customer) {
  const { contacts, payments } = membership(customer);
  const isAwaited = ({ id }: Contact) =>
    customer.books.scheduled.some((plan) => payments.get(plan.id)?.contactId === id);
  return contacts
    .toSorted((one, other) => nameOf(one).localeCompare(nameOf(other)))
    .map((contact) => ({
      contactId: contact.id,
      firstName: contact.firstName,
      lastName: contact.lastName,
      nickName: contact.nickName,
      emailList: contact.emails.map((emailId, index) => ({ emailKey: String(index), emailId })),
      accountList: contact.accounts,
      isDeletable: !isAwaited(contact),
    }));
}
