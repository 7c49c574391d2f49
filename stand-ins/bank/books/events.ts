/** Seminars to which the bank invites its customers, and the seats that they have taken. */
import { addDays, type Day, today } from '#base/days';
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import { type Customer, isNewcomer } from './customers';

export interface BankEvent {
  readonly id: string;
  readonly name: string;
  readonly about: string;
  readonly speaker: string;
  /** Without one it takes place online. */
  readonly venue?: string;
  readonly passcode?: string;
  readonly date: Day;
  /** How many one customer can have. */
  readonly seats: number;
  /** All who banked here when the bank started have been there, or are going to. */
  readonly isBooked?: true;
  readonly isRecorded?: true;
}

interface Guest {
  /** As it is dialled: "+65". */
  readonly countryCode: string;
  readonly mobileNumber: string;
}

export interface Seats {
  readonly count: number;
  /** Grows with every change, so that none is made to what the customer has not seen. */
  readonly version: number;
  /** Who comes with the customer. */
  readonly guests: readonly Guest[];
}

/** The next ones first, then those that are over. */
export const events: readonly BankEvent[] = [
  {
    id: 'S-303',
    name: 'A home abroad',
    about: 'Loans, taxes and paperwork in the countries that our customers ask about most.',
    speaker: 'Tomas Reyle, Mortgages',
    passcode: '118 204',
    date: addDays(today(), 1),
    seats: 1,
    isBooked: true,
  },
  {
    id: 'S-301',
    name: 'Markets in the year ahead',
    about: 'What moves shares, bonds and currencies, and what that means for your plans.',
    speaker: 'Ines Calder, Head of Research',
    venue: 'Harbour House, 2 Pier Road',
    date: addDays(today(), 12),
    seats: 4,
  },
  {
    id: 'S-302',
    name: 'Passing on what you own',
    about: 'How families agree in time on who gets what.',
    speaker: 'Noel Farrow, Notary',
    passcode: '730 416',
    date: addDays(today(), 33),
    seats: 1,
  },
  {
    id: 'S-298',
    name: 'Art as an investment',
    about: 'What collectors look for, and what it costs to keep.',
    speaker: 'Mara Quist, Gallery owner',
    venue: 'Harbour House, 2 Pier Road',
    date: addDays(today(), -24),
    seats: 2,
    isBooked: true,
    isRecorded: true,
  },
  {
    id: 'S-295',
    name: 'An evening with our economists',
    about: 'Your questions, and their answers.',
    speaker: 'Ines Calder, Head of Research',
    venue: 'The Old Mint',
    date: addDays(today(), -61),
    seats: 2,
    isBooked: true,
  },
];

/** Days before the event from which on a booking stays as it is. */
const notice = 2;

export const seatsOf = remember(
  (customer: Customer) =>
    new Map<string, Seats>(
      events.map(({ id, isBooked }) => [
        id,
        { count: isBooked && !isNewcomer(customer) ? 1 : 0, version: 1, guests: [] },
      ]),
    ),
);

/** Without seats the booking is cancelled. */
export function takeSeats(
  customer: Customer,
  id: string,
  { count, version, guests }: Omit<Seats, 'version'> & { readonly version: unknown },
): void {
  const event = events.find((one) => one.id === id);
  const seats = seatsOf(customer).get(id);
  if (!event || !seats) throw new Refusal('NO_SUCH_EVENT', 'There is no such event.');
  if (version !== seats.version)
    throw new Refusal('CHANGED_SINCE', 'You have changed this reservation elsewhere.');
  if (event.date < today()) throw new Refusal('EVENT_OVER', 'This event is over.');
  if (seats.count > 0 && today() > addDays(event.date, -notice))
    throw new Refusal('TOO_LATE', 'The event is too near to change your reservation.');
  if (!Number.isInteger(count) || count < 0 || count > event.seats)
    throw new Refusal('NO_SEATS', 'There are not that many seats left.');
  if (guests.length !== Math.max(count - 1, 0))
    throw new Refusal('GUESTS_MISSING', 'Please say who takes each seat.');
  seatsOf(customer).set(id, { count, version: seats.version + 1, guests });
}
