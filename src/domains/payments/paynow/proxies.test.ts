/*
 * Checks which typed nicknames are taken, and which accounts are offered where the bank's reply
 * lists none.
 */
import { expect, it } from 'vitest';
import { nicknameIn } from './proxies';
import { proxiesIn } from './readers';

// The blank is cut off before the pattern counts, so "robin " fits with five letters; the second
// is too long, and the third has nothing left.
it.each([
  ['robin ', 'robin'],
  ['robin sample', undefined],
  [' ', undefined],
])('takes the nickname "%s" as %s', (typed, nickname) => {
  expect(nicknameIn(typed, { regex: '^[a-z ]{2,5}$' })).toBe(nickname);
});

it('links a number to any account in use where the bank lists none', () => {
  const account = (cloakedAccountNo: string, balanceCurrency: string, more = {}) => ({
    cloakedAccountNo,
    balInfo: [{ balanceCurrency }],
    ...more,
  });
  // Only the first passes: the others fail by currency, status and product type.
  const objAccountInfoTab = [
    account('Everyday', 'SGD'),
    account('Dollars', 'USD'),
    account('Asleep', 'SGD', { productAccountStatusCode: 'DORMANT' }),
    account('Deposit', 'SGD', { productType: 'TIME_DEPOSIT' }),
  ];
  const profile = { accountClusters: [{ catagoryCode: '1', objAccountInfoTab }] };
  const { sourceAccounts } = proxiesIn({ accountProxyDetails: [{ proxyId: '1' }] }, profile, 'SGD');
  expect(sourceAccounts).toMatchObject([{ accId: 'Everyday' }]);
});
