/** Seminars to which the bank invites its customers, and the seats that they have taken. */
import { addDays, today } from '#base/days';
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import type { Customer } from './customers';

interface Seats {
  count: number;
  /** Grows with every change, so that none is made to what the customer has not seen. */
  version: number;
}

export const events = [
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
    venue: undefined,
    date: addDays(today(), 33),
    seats: 2,
  },
] as const;

export const seatsOf = remember(
  (_: Customer) => new Map<string, Seats>(events.map(({ id }) => [id, { count: 0, version: 1 }])),
);

export function takeSeats(customer: Customer, id: string, count: number, version: unknown): void {
  const event = events.find((one) => one.id === id);
  const seats = seatsOf(customer).get(id);
  if (!event || !seats) throw new Refusal('NO_SUCH_EVENT', 'There is no such event.');
  if (version !== seats.version) throw new Refusal('CHANGED_SINCE', 'Your booking has changed meanwhile.');
  if (!Number.isInteger(count) || count < 0 || count > event.seats)
    throw new Refusal('NO_SEATS', 'There are not so many seats.');
  seats.count = count;
  seats.version++;
}
