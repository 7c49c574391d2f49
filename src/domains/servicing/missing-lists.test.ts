/*
 * Pins down what a gap in the bank's reply means, which differs from service to service: for
 * consents and partners no list is an empty list, while an event without a booking status is an
 * error.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { Seminars } from './lounge/bookings';
import { startApp } from '#core/testing/screen';
import { DataSharing } from './data-sharing/consents';
import { ThirdParties } from './open-banking/third-parties';

// The event has an id but no bookingStatus. Dropping it quietly would look like having no events,
// so the whole list fails instead.
it('never takes a customer for one without events where the bank does not tell whether he is going', async () => {
  startApp({ services: { 'networkEvent/bookings': { seminars: [{ seminarId: 'S' }] } } });
  const events = TestBed.inject(Seminars).getSeminarBookings();
  await expect(firstValueFrom(events)).rejects.toThrow();
});

// The reply is null as a whole, not an object with an empty list, and must not end in an error.
it('takes a customer for whom the bank has no list of consents for one without any', async () => {
  startApp({ services: { 'iadsConsentDashboard/consentList': null } });
  const consents = TestBed.inject(DataSharing).getIadsConsentList('active', []);
  expect(await firstValueFrom(consents)).toEqual([]);
});

// Here too null becomes an empty list, which lets the page say that there is nobody instead of
// showing a failure.
it('lets a customer who shares his data with nobody any more know that, also where the bank then sends no list', async () => {
  startApp({ services: { 'openBanking/authorizedPartners': null } });
  const partners = TestBed.inject(ThirdParties).apiGetBankDetail();
  expect(await firstValueFrom(partners)).toEqual([]);
});
