import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { addMonths, today } from '#base/days';
import { startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { RmAppointmentAppService } from './rm-appointment-app-service';

it('lets customers choose among the days of a year where the bank names none', async () => {
  startAppAt(await startBankBeside());
  const rsData = { rmDetails: { rmName: 'Alex Reed' } };
  vi.stubGlobal('fetch', () => Promise.resolve(Response.json({ rs: { success: true, rsData } })));
  const office = await firstValueFrom(TestBed.inject(RmAppointmentAppService).getOffice([]));
  expect(office).toMatchObject({ rangeMinDate: today(), rangeMaxDate: addMonths(today(), 12) });
});
