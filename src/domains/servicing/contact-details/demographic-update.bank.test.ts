import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { session } from '#base/session';
import { Submission } from '#core/step-up/submission';
import { startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { DemographicUpdateService } from './demographic-update-service';

it('never calls contact details unchanged that the bank has changed, and whose repetition it refuses', async () => {
  const bank = startAppAt(await startBankBeside());
  const service = TestBed.inject(DemographicUpdateService);
  await firstValueFrom(service.getProfileDetails());
  // The proof is spent by the first request.
  const refusal = { rs: { success: false, errorData: { code: 'STEP_UP_REQUIRED' } } };
  vi.stubGlobal('fetch', (address: string, request?: RequestInit) =>
    address.includes('updateProfile')
      ? Promise.resolve(Response.json(refusal, { status: 403 }))
      : bank.fetch(address, request),
  );
  const changes = { emailDetails: { primary: 'new@example.com' }, contactDetails: [], addressDetails: {} };
  const send = () =>
    firstValueFrom(new Submission(session.scope).send(service.updateProfile(changes, { isProven: true })));
  expect(await send()).toMatchObject({ kind: 'refused' });
  bank.customer().contact.email = 'new@example.com';
  expect(await send()).toMatchObject({ kind: 'unknown' });
});
