/*
 * Checks that a masked number shared by two accounts yields no account at all, rather than the
 * first one that fits.
 */
import { expect, it } from 'vitest';
import { accountOfCard } from './own-accounts';

const own = { cloakedAccountNo: 'A', accountNumber: '•• 1' };

it('takes none for the account of a card where several have its masked number', () => {
  const objAccountInfoTab = [own, { ...own, cloakedAccountNo: 'J' }];
  const profile = { accountClusters: [{ catagoryCode: '1', objAccountInfoTab }] };
  expect(accountOfCard(profile, { accountNo: '•• 1' })).toBeUndefined();
});
