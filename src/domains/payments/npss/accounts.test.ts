/*
 * Checks which account becomes the default after a change, how eligible accounts are gathered page
 * by page, and how a registration is read from the bank's answer. The first table runs on plain
 * data. The paging tests replace the API's page request with prepared answers, and the
 * registration tests start the app with faked service replies.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of, throwError } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { startApp } from '#core/testing/screen';
import { type AccountChange, activeAfter, defaultAmong, NpssApi } from './accounts';
import { ManageNpssFdm } from './provider';

const account = (accId: string) => ({ accId, accountName: accId, displayAccountNumber: '' });
const linked = [
  { ...account('main'), isDefault: true, isSuspended: false },
  { ...account('other'), isDefault: false, isSuspended: false },
  { ...account('third'), isDefault: false, isSuspended: false },
  { ...account('asleep'), isDefault: false, isSuspended: true },
];

// The chosen ids carry no flags, so what is active or default comes from the linked accounts.
// Removing "main" leaves "other" and "third", neither of them default, hence undefined; blocking
// "main" and "third" leaves "other" alone, which wins as the only one.
it.each<[AccountChange, string[], string | undefined]>([
  ['ADD', ['new'], 'main'],
  ['UNBLOCK', ['asleep'], 'main'],
  ['BLOCK', ['other'], 'main'],
  ['REMOVE', ['main'], undefined],
  ['BLOCK', ['main', 'third'], 'other'],
])('after %s of %j the default account is %s', (change, ids, expected) => {
  expect(defaultAmong(activeAfter(change, linked, ids.map(account)), linked)?.accId).toBe(expected);
});

const page = (accId: string, nextStartIndex?: string) =>
  of({ accountProxyEligibility: [account(accId)], nextStartIndex });
const failure = throwError(() => new Error('no line'));

// In the last row the second page names start index "1" again, and gathering must end there
// instead of asking for it twice.
it.each([
  ['all pages, in their order', [page('a', '1'), page('b', '2'), page('c')], ['a', 'b', 'c']],
  ['what came before a failure', [page('a', '1'), failure], ['a']],
  ['each page once', [page('a', '1'), page('b', '1')], ['a', 'b']],
])('gathers %s', async (_, pages, expected) => {
  const api = TestBed.inject(NpssApi);
  const ask = vi.spyOn(api, 'getNPSSEligibility');
  for (const one of pages) ask.mockReturnValueOnce(one);
  const accounts = await firstValueFrom(api.getSOFRecursively());
  expect(accounts.map(({ accId }) => accId)).toEqual(expected);
});

it('lets the customer end his registration where the bank leaves out its accounts', async () => {
  startApp({ services: { 'manageNPSS/getNPSSDetails': { status: 'REGISTERED' } } });
  const npss = TestBed.runInInjectionContext(() => new ManageNpssFdm());
  expect(await firstValueFrom(npss.getRegistration())).toBe('LANDING');
  expect(npss.getManageNPSSDetailsList().map(({ payload }) => payload)).toEqual(['DEREGISTER']);
});

// "SUSPENDED" is none of the known statuses, so the one account decides for REGISTERED. A missing
// flag and "N" both read as not suspended.
it.each([
  [{ status: 'ACTIVE', accounts: [{ accId: '1', isSuspended: 'N' }] }, 'REGISTERED'],
  [{ accounts: [] }, 'NOT_REGISTERED'],
  [{ status: 'SUSPENDED', accounts: [{ accId: '1' }] }, 'REGISTERED'],
  [{ status: 'NOT_RESGISTERED' }, 'NOT_REGISTERED'],
])('reads from %j that the customer is %s', async (answer, status) => {
  startApp({ services: { 'manageNPSS/getNPSSDetails': answer } });
  const { accounts, ...told } = await firstValueFrom(TestBed.inject(NpssApi).getNPSSDetails());
  expect([told.status, accounts.some(({ isSuspended }) => isSuspended)]).toEqual([status, false]);
});

// Only later pages fall back to an empty one; the error of the first reaches the caller.
it('fails when the first page fails', async () => {
  const api = TestBed.inject(NpssApi);
  vi.spyOn(api, 'getNPSSEligibility').mockReturnValueOnce(failure);
  await expect(firstValueFrom(api.getSOFRecursively())).rejects.toThrow('no line');
});
