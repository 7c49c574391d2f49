import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { session } from '#base/session';
import { Submission } from '#core/step-up/submission';
import { startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { DemographicUpdateService } from './demographic-update-service';

// The proof is spent by the first request, and the second may find nothing left to change.
const spent = { success: false, errorData: { code: 'STEP_UP_REQUIRED' } };
const failed = {
  success: true,
  rsData: { profileUpdateStatus: [{ profileUpdatePart: 'primary', profileUpdateStatusCode: 'FAILURE' }] },
};

it.each([
  [403, spent, 'refused'],
  [200, failed, 'done'],
])('never calls details unchanged that the bank has changed, with status %s', async (status, rs, kind) => {
  const bank = startAppAt(await startBankBeside());
  const service = TestBed.inject(DemographicUpdateService);
  await firstValueFrom(service.getProfileDetails());
  vi.stubGlobal('fetch', (address: string, request?: RequestInit) =>
    address.includes('updateProfile')
      ? Promise.resolve(Response.json({ rs }, { status }))
      : bank.fetch(address, request),
  );
  const changes = { emailDetails: { primary: 'new@example.com' }, contactDetails: [], addressDetails: {} };
  const send = () =>
    firstValueFrom(new Submission(session.scope).send(service.updateProfile(changes, { isProven: true })));
  expect(await send()).toMatchObject({ kind });
  bank.customer().contact.email = 'new@example.com';
  expect(await send()).toMatchObject({ kind: 'unknown' });
});

it.each([
  [{ provinceCode: 'Tver Region', town: 'Tver' }, ['Sovetskaya Street', 'Volga Embankment']],
  [
    { provinceCode: 'Moscow', town: 'Moscow', kladrCode: '6900000100000' },
    ['Sovetskaya Street', 'Volga Embankment'],
  ],
])('offers the streets of the town in %j', async (address, streets) => {
  startAppAt(await startBankBeside());
  const found = TestBed.inject(DemographicUpdateService).findKladr('Street', address, '');
  expect((await firstValueFrom(found)).map(({ label }) => label)).toEqual(streets);
});
