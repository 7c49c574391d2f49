import { TestBed } from '@angular/core/testing';
import { firstValueFrom, map } from 'rxjs';
import { expect, it } from 'vitest';
import { RelationshipApi } from '#business/api/relationship-api';
import { rsData } from '#core/calls/reply';
import { startApp } from '#core/testing/screen';
import { DataSharing } from './data-sharing/consents';

it('never takes a customer for one without events where the bank does not tell whether he is going', async () => {
  startApp({ services: { 'networkEvent/bookings': { seminars: [{ seminarId: 'S' }] } } });
  const events = TestBed.inject(RelationshipApi).getSeminarBookings().pipe(map(rsData));
  await expect(firstValueFrom(events)).rejects.toThrow();
});

it('takes a customer for whom the bank has no list of consents for one without any', async () => {
  startApp({ services: { 'iadsConsentDashboard/consentList': null } });
  const consents = TestBed.inject(DataSharing).getIadsConsentList('active', []).pipe(map(rsData));
  expect(await firstValueFrom(consents)).toEqual([]);
});
