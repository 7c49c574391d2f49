import { TestBed } from '@angular/core/testing';
import { lastValueFrom, map } from 'rxjs';
import { expect, it } from 'vitest';
import { rsData } from '#core/calls/reply';
import { startApp } from '#core/testing/screen';
import { OwnAccountTransfers } from './own-account-transfers';

const creditorDetails = { bankName: 'Fernhill Bank', bankCode: 'C1' };

it.each([
  [{}, undefined],
  [{ me2meList: [] }, []],
  [{ me2meList: [{ creditorDetails }] }, ['C1']],
])('of the consents in %j knows %j, and never makes none of an unknown list', async (reply, ids) => {
  startApp({ services: { 'me2me/consents': reply } });
  const consents = TestBed.inject(OwnAccountTransfers).consents().pipe(map(rsData));
  const found = await lastValueFrom(consents).catch(() => undefined);
  expect(found?.me2meList.map(({ consentId }) => consentId)).toEqual(ids);
});
