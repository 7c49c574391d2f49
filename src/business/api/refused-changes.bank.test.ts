import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { endAfterNo, startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { seatsOf } from '#stand-ins/bank/books/events';
import { RelationshipApi } from './relationship-api';

it('believes that there are no seats left only while the customer has got none', async () => {
  const bank = startAppAt(await startBankBeside());
  const book = (bookingStatus: 'IB' | 'IC') =>
    endAfterNo(
      bank,
      'networkEvent/update',
      TestBed.inject(RelationshipApi).updateSeminarBooking({
        seminarId: 'S-301',
        seatsCount: '2',
        seminarStatus: 'EXPLORE',
        bookingStatus,
        version: 1,
      }),
    );
  expect([await book('IB'), await book('IC')]).toEqual(['refused', 'unknown']);
  seatsOf(bank.customer()).set('S-301', { count: 2, version: 2, guests: [] });
  expect([await book('IB'), await book('IC')]).toEqual(['unknown', 'refused']);
});
