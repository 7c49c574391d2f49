/*
 * Checks which accounts are proposed to pay for funds, which of them are linked, and in what order
 * they are handed on. The rules come from termsIn or from the fund itself; the functions that
 * build links apply them, and linkedIn then picks the linked accounts. The cases share one list of
 * accounts, whose order matters because ties go to the earlier one.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import type { LinkableAccount } from './fund-records';
import { linkedIn, linksFor, linksForFund, linksInDigitalWealth, termsIn } from './fund-account-opening';

const account = (accountId: string, currencyCode: string, balance = '0', productCode = 'CURRENT') =>
  ({
    accountId,
    currencyCode,
    productCode,
    availableBalance: balance as Decimal,
    isUmbrella: false,
    accountName: accountId,
    displayAccountNumber: '1234',
  }) satisfies LinkableAccount;

/**
 * Two HKD accounts tie at 800 and both euro accounts at 5, so the first of equals has to win. The
 * first in HKD is not the richest, and the only HYSA is the poorest, so each way of proposing
 * picks another.
 */
const accounts = [
  account('euros', 'EUR', '5'),
  account('everyday', 'HKD', '500'),
  account('household', 'HKD', '800'),
  account('holiday', 'HKD', '800'),
  account('savings', 'HKD', '90', 'HYSA'),
  account('more euros', 'EUR', '5'),
];

// Without linksAll only the HKD account is linked. No euro account is a HYSA, so there the savings
// rule falls back to the richest.
it.each([
  ['HK', false, ['household linked', 'euros']],
  ['HK', true, ['household linked', 'euros']],
  ['HK', true, ['savings linked', 'euros linked'], true],
  ['SG', false, ['everyday linked', 'euros']],
  ['PH', true, ['household linked', 'euros']],
])('proposes in %s (KRQ: %s) to pay from %j', (country, isKrqFlow, proposed, linksAll = false) => {
  const links = linksFor(accounts, 'HKD', termsIn(country, isKrqFlow, linksAll));
  expect(links.map(({ chosen, isLinked }) => chosen.accountId + (isLinked ? ' linked' : ''))).toEqual(
    proposed,
  );
});

it('begins with the account in the fund’s currency, and links one for several currencies alone', () => {
  const links = linksFor(accounts, 'HKD', { proposes: 'richest', linksAll: true });
  const idsOf = (...of: Parameters<typeof linkedIn>) => linkedIn(...of).map(({ accountId }) => accountId);
  expect(idsOf(links)).toEqual(['household', 'euros']);
  expect(idsOf(links, 'EUR')).toEqual(['euros', 'household']);
  const umbrella = links.map((link) => ({ ...link, chosen: { ...link.chosen, isUmbrella: true } }));
  expect(idsOf(umbrella)).toEqual(['household']);
});

it.each([
  ['HKD', false, 'household', 'household manager'],
  ['HKD', true, 'savings manager', 'savings manager'],
  ['USD', false, 'manager', 'manager household'],
  ['USD', true, 'manager savings', 'manager savings'],
])(
  'links for a fund in %s (all: %s) %s in digital wealth, and %s if he wants both',
  (fundCurrency, linksAll, alone, both) => {
    const manager = { ...account('manager', 'USD'), isUmbrella: true };
    const terms = termsIn('HK', true, linksAll);
    const links = linksInDigitalWealth([...accounts, manager], 'HKD', fundCurrency, terms);
    const linked = () =>
      linkedIn(links, fundCurrency)
        .map(({ accountId }) => accountId)
        .join(' ');
    expect(linked()).toBe(alone);
    // Changes the links in place, as if he had ticked the optional one, and linked reads them
    // again.
    for (const link of links) link.isLinked = true;
    expect(linked()).toBe(both);
    // Only HKD accounts are left. Even for a fund in USD the empty group drops out, and the HKD
    // one moves up to the first place, which is linked in any case.
    const withoutManager = linksInDigitalWealth(accounts.slice(1, 5), 'HKD', fundCurrency, terms);
    expect(withoutManager).toHaveLength(1);
  },
);

// An umbrella account in HKD counts as a manager and suffices without a plain HKD account. Plain
// dollars stand in for a manager only if the fund is in USD, and never without an account in HKD
// or a manager.
it.each([
  ['USD', 'a currency manager alone', [{ ...account('manager', 'HKD'), isUmbrella: true }], 'manager'],
  ['HKD', 'no currency manager', [account('dollars', 'USD'), account('savings', 'HKD')], 'savings'],
  ['USD', 'no currency manager', [account('savings', 'HKD'), account('dollars', 'USD')], 'dollars savings'],
  ['USD', 'nothing in the market’s own currency', [account('dollars', 'USD')], ''],
])('pays in digital wealth for a fund in %s with %s', (fundCurrency, _, all, expected) => {
  const links = linksInDigitalWealth(all, 'HKD', fundCurrency, termsIn('HK', true, true));
  expect(links.map(({ chosen }) => chosen.accountId).join(' ')).toBe(expected);
});

// For JPY he has no account in the needed currency. The euros are found as the further account,
// but that link isn't fixed, and without a fixed one in front nothing is proposed.
it.each([
  ['OMNIBUS', 'HKD', ['household HKD']],
  ['OFFSHORE', 'EUR', ['euros EUR', 'dollars USD']],
  ['OFFSHORE', 'JPY', []],
] as const)(
  'pays for a fund that is held %s, in %s, from %j',
  (fundIndicator, fundCurrencyCode, proposed) => {
    const all = [...accounts, account('dollars', 'USD')];
    const links = linksForFund(all, 'HKD', { fundIndicator, fundCurrencyCode });
    expect(links.map(({ chosen, currencyCode }) => `${chosen.accountId} ${currencyCode}`)).toEqual(proposed);
  },
);

it('links nothing without an account in the market’s own currency', () => {
  expect(linksFor(accounts, 'SGD', termsIn('SG', false))).toEqual([]);
});
