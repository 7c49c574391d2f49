import { expect, it } from 'vitest';
import { isNickname } from './proxies';
import { proxiesIn } from './readers';

const regex = '^[a-z ]{2,5}$';

it.each([
  ['robin', true, true],
  ['robin ', true, true],
  ['robin sample', false, false],
  [' ', true, false],
])('takes the nickname "%s": %s, and %s where there must be one', (nickname, isFree, isMandate) => {
  expect(isNickname(nickname, { regex })).toBe(isFree);
  expect(isNickname(nickname, { regex, isMandate: true })).toBe(isMandate);
});

it('links a number to any account in use where the bank lists none', () => {
  const account = (cloakedAccountNo: string, balanceCurrency: string, more = {}) => ({
    cloakedAccountNo,
    balInfo: [{ balanceCurrency }],
    ...more,
  });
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
