/*
 * Checks where payersIn takes the currency from if the bank's reply leaves it out, and that the
 * customer's own accounts step in for a missing list.
 */
import { expect, it } from 'vitest';
import { updateCProfile } from '#legacy/runtime/profile/profile';
import { loadRecord } from '#legacy/testing/record';
import { payersIn } from './payers';

it('has what an account can spend in its own currency where the bank names none', () => {
  loadRecord();
  const balInfo = [{ balanceCurrency: 'USD' }];
  const accountClusters = [{ catagoryCode: '1', objAccountInfoTab: [{ accountId: 'Dollars', balInfo }] }];
  updateCProfile({ status: 'success', errorCode: '0000', accountClusters }, 'test');
  // The balance entry names no currency, so USD can only come from the profile's account with the
  // same id.
  const settlementAccountList = [{ acctUuid: 'Dollars', balInfo: [{}] }];
  expect(payersIn({ settlementAccountList })[0]).toMatchObject({ currency: 'USD' });
  // Whoever can't say what pays can't trade at all.
  expect(payersIn({})).toMatchObject([{ acctUuid: 'Dollars', currency: 'USD' }]);
});
