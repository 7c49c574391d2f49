/*
 * Checks how replies build up the stored profile and how accounts are then read from it. Both
 * tests load a record and store a profile through `updateCProfile` before they read, since the
 * readers take it from session storage.
 */
import { lifeOfPage } from '#base/scope';
import { expect, it, vi } from 'vitest';
import { extendRecord, KT } from '../../record/record';
import { loadRecord } from '../../testing/record';
import { Sandbox } from '../page/hub';
import { appModes, setAppMode } from '../session/mode';
import {
  accountBy,
  accountsOf,
  accountsOr,
  payingAccounts,
  profileChanged,
  record,
  updateCProfile,
} from './profile';

it('keeps one profile for all who read it, without what belongs to the flow', async () => {
  loadRecord();
  extendRecord(record);
  // The refresh below drops its reply unless somebody is signed on.
  setAppMode(appModes.signedOn);
  const hear = vi.fn();
  new Sandbox().startListening(lifeOfPage, { [profileChanged]: hear });
  const reply = { status: 'success', errorCode: '0000', fek: 'key', appMode: '3' } as const;

  updateCProfile({ ...reply, customerID: 'C-1', accountClusters: [] }, 'signon');
  // This reply has no customer id, so C-1 must outlast it while the clusters are replaced.
  const accountClusters = [{ catagoryCode: '4' }];
  vi.stubGlobal('fetch', () => Promise.resolve(Response.json({ ...reply, accountClusters })));
  await KT.util?.asAdaCommonRefreshCall?.();
  updateCProfile({ status: 'error', errorCode: 'E1', customerID: 'C-2' }, 'refresh');

  expect(KT.angCustProfile).toEqual({ customerID: 'C-1', accountClusters });
  expect(JSON.parse(sessionStorage.getItem('cProfile') ?? '')).toEqual(KT.angCustProfile);
  // Sign-on and refresh; the refused reply neither stores C-2 nor publishes.
  expect(hear).toHaveBeenCalledTimes(2);

  // Without clusters the record's getter gives nothing, even though a profile is stored.
  sessionStorage.setItem('cProfile', '{}');
  expect(KT.angCustProfile).toBeUndefined();
});

it('knows an account that a reply names by one of its ids alone, and leaves out what has none', () => {
  loadRecord();
  const known = { UUID: 'A-1', cloakedAccountNo: 'C-1', accountName: 'Everyday', accountNumber: '•• 4021' };
  const accountClusters = [{ catagoryCode: '1', objAccountInfoTab: [known] }];
  updateCProfile({ status: 'success', accountClusters }, 'signon');
  // The reply's own name wins over 'Everyday'; the number comes from the profile.
  const listed = [{ accountId: 'A-1', accountName: 'Holidays' }, { accountName: 'Nobody' }];
  expect(accountsOf(listed)).toEqual([
    { ...known, accountId: 'A-1', accountName: 'Holidays', categoryCode: '1' },
  ]);
  expect([accountBy('C-1')?.accountName, accountBy('')]).toEqual(['Everyday', undefined]);

  // Only an empty list counts as the bank's answer of none. No list, or one without ids, falls
  // back to the one paying account.
  expect([undefined, [{}, {}], [], listed].map((told) => accountsOr(told, payingAccounts).length)).toEqual([
    1, 1, 0, 1,
  ]);
});
