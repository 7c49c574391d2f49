import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import type { LinkableAccount } from './fund-records';
import { linksFor, termsIn } from './fund-account-opening';

const account = (accountId: string, currencyCode: string, balance = '0', productCode = 'CURRENT') =>
  ({
    ...{ accountId, currencyCode, productCode, availableBalance: balance as Decimal },
    ...{ accountName: accountId, displayAccountNumber: '1234' },
  }) satisfies LinkableAccount;

const accounts = [
  account('euros', 'EUR', '5'),
  account('everyday', 'HKD', '500'),
  account('household', 'HKD', '800'),
  account('holiday', 'HKD', '800'),
  account('savings', 'HKD', '90', 'HYSA'),
  account('more euros', 'EUR', '5'),
];

it.each([
  ['HK', false, ['household linked', 'euros']],
  ['HK', true, ['savings linked', 'euros linked']],
  ['SG', false, ['everyday linked', 'euros']],
  ['PH', true, ['household linked', 'euros']],
])('proposes in %s (KRQ: %s) to pay from %j', (country, isKrqFlow, proposed) => {
  const links = linksFor(accounts, 'HKD', termsIn(country, isKrqFlow));
  expect(links.map(({ chosen, isLinked }) => chosen.accountId + (isLinked ? ' linked' : ''))).toEqual(
    proposed,
  );
});

it('links nothing without an account in the market’s own currency', () => {
  expect(linksFor(accounts, 'SGD', termsIn('SG', false))).toEqual([]);
});
