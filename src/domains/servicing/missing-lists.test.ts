import { TestBed } from '@angular/core/testing';
import { firstValueFrom, map, type Observable } from 'rxjs';
import { expect, it } from 'vitest';
import { RelationshipApi } from '#business/api/relationship-api';
import { rsData } from '#core/calls/reply';
import { startApp } from '#core/testing/screen';
import { DataSharing } from './data-sharing/consents';

const consents = () => TestBed.inject(DataSharing).getIadsConsentList('active', []).pipe(map(rsData));
const events = () => TestBed.inject(RelationshipApi).getSeminarBookings().pipe(map(rsData));

it.each<[string, string, () => Observable<unknown>, unknown]>([
  ['consents', 'iadsConsentDashboard/consentList', consents, {}],
  // Nobody can tell whether he is going.
  ['events', 'networkEvent/bookings', events, { seminars: [{ seminarId: 'S' }] }],
])('never takes a customer for one without %s where the bank does not tell them', async (...row) => {
  const [, service, question, answer] = row;
  startApp({ services: { [service]: answer } });
  await expect(firstValueFrom(question())).rejects.toThrow();
});
