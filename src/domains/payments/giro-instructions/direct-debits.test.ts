/*
 * Checks how a failed request for direct debits ends: the code for a customer who has none turns
 * into an empty list, and another failure reaches the caller with its own code.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import type { CallFailure } from '#core/calls/failure';
import { startApp } from '#core/testing/screen';
import { DirectDebits } from './direct-debits';

it.each([
  ['noRecordFound', { authorizationList: [] }],
  ['serverUnavailable', 'serverUnavailable'],
])('takes the refusal "%s" for what it is when it lists direct debits', async (code, expected) => {
  startApp({
    services: {
      'eddaServices/retrieveDirectDebitFulfillmentArrangementAuthorizationList': new Error(code),
    },
  });
  // Both ways out are folded into one value, so one comparison serves the list and the code alike.
  const reply = firstValueFrom(TestBed.inject(DirectDebits).getDirectDebitList('DD'));
  expect(
    await reply.then(
      (one): unknown => one,
      ({ customCode }: CallFailure) => customCode,
    ),
  ).toEqual(expected);
});
