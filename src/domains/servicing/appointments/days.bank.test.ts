/*
 * Runs the real service against replies with almost nothing in them, to hold fast what it fills in
 * by itself: the range of days, the name and the missing office.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { addMonths, today } from '#base/days';
import { startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { RmAppointmentAppService } from './rm-appointment-app-service';

const inAYear = { rangeMinDate: today(), rangeMaxDate: addMonths(today(), 12) };

it.each([
  ['lets customers choose among the days of a year', { rmDetails: { rmName: 'Alex Reed' } }, inAYear],
  ['knows of somebody to meet', { topics: [{ topic: 'Savings' }] }, { rmDetails: { rmName: 'Sam Lee' } }],
  ['knows of nobody to meet', {}, null],
])('%s where the bank says only %j', async (_, rsData, expected) => {
  startAppAt(await startBankBeside());
  // Stubbed after the app has started, so this reply answers only the calls made from here on.
  vi.stubGlobal('fetch', () => Promise.resolve(Response.json({ rs: { success: true, rsData } })));
  const office = await firstValueFrom(TestBed.inject(RmAppointmentAppService).getOffice([], 'Sam Lee'));
  // Compares only the fields that the row names; the others may be anything.
  if (expected) expect(office).toMatchObject(expected);
  else expect(office).toBeNull();
});
