// @vitest-environment node
import { expect, it } from 'vitest';
import type { Answers } from './answer';
import { domains } from './domains';
import { allMarkets, marketNamed, usualMarket } from './markets';
import { rulesOf } from './rules';
import { waysOf } from './ways';

/**
 * Slips are off for the domain and on for RU, so the tests can tell which layer has won.
 */
const payments: Answers = {
  rules: { functionsEligible: { payments: { bills: true, slips: false } }, legacy: { noOfDays: 7 } },
  markets: {
    RU: { functionsEligible: { payments: { slips: true } }, files: { 'pay/bills/Rules': { most: 5 } } },
  },
};

it("lays a market's rules over a domain's, for every generation", () => {
  // HK has no entry in this domain and keeps its false for slips. RU keeps bills, though its own
  // entry doesn't mention them, since trees merge name by name.
  const [RU, HK] = ['RU', 'HK'].map((name) => rulesOf(marketNamed(name), [payments]));
  const functionsEligible = { payments: { bills: true, slips: true } };
  expect(RU?.common).toMatchObject({ functionsEligible, lumora: { functionsEligible } });
  expect(RU?.files.get('pay/bills/Rules')).toEqual({ most: 5 });
  expect(HK?.common).toMatchObject({
    functionsEligible: { payments: { slips: false } },
    globalConfig: { isQJVFlow: true },
  });
  // The first two come from the market, noOfDays from the domain, and docRoot from the legacy
  // document underneath.
  expect(HK?.legacy).toMatchObject({
    currentBusinessId: 'HKJQW',
    siteCurrencyCode: 'HKD',
    noOfDays: 7,
    docRoot: 'QVRWEB',
  });
});

it('gives a variant the rules of its model, and the money of its country', () => {
  // This market exists only in the table given here. It takes slips from RU through its lineage,
  // but its code and currency are its own.
  const UK = marketNamed('UK', { RU: usualMarket, UK: { like: 'RU', bizCode: 'UKMBK' } });
  expect(rulesOf(UK, [payments])).toMatchObject({
    common: { functionsEligible: { payments: { slips: true } } },
    legacy: { currentBusinessId: 'UKMBK', siteCurrencyCode: 'GBP' },
  });
});

it('opens first accounts only where the forms are written for the country', () => {
  // The link comes from the ways and the switch from the rules, so both have to name the same
  // market.
  const offering = allMarkets.filter((market) =>
    waysOf(market).some(({ key }) => key === 'LUMORA_OPENACCOUNT'),
  );
  const allowing = allMarkets.filter(
    (market) => rulesOf(market, domains).common.featureRules?.['isAccountApplicationEnabled'] === true,
  );
  expect([offering, allowing].map((found) => found.map(({ name }) => name))).toEqual([['PH'], ['PH']]);
});

it.each([
  ['LUMORA_ADDONCARD', 'HK SG HKP'],
  ['LUMORA_PAYNOW', 'SG'],
  ['LUMORA_OPENBANKING', 'SG'],
  ['LUMORA_TRAILINGDOCUMENT', 'SG'],
  ['LUMORA_BLIKLIMITS', 'RU'],
  ['TRAVELCOVER', 'SG'],
])('offers %s in %s only, not in markets that are like them', (link, only) => {
  const offering = allMarkets.filter((market) => waysOf(market).some(({ key }) => key === link));
  // The names are joined in the order of allMarkets, so moving a market there changes this text.
  expect(offering.map(({ name }) => name).join(' ')).toBe(only);
});

it('refuses a rule that two domains set, and a market that there is not', () => {
  // Within one domain RU's 9 would simply replace the 7. From a second domain it is a clash.
  expect(() => rulesOf(usualMarket, [payments, { markets: { RU: { legacy: { noOfDays: 9 } } } }])).toThrow(
    'noOfDays',
  );
  expect(() => marketNamed('XX')).toThrow('Choose RU, HK, SG');
});
