/*
 * Checks the rules of the forms without a page or a provider: which dates and phone numbers are
 * taken, what one entry changes in other fields, what is asked after which answers, and where an
 * application goes on. The functions get plain values and the lists of the test bank's Philippine
 * market, so the cities and postal codes expected here have to be in those lists. Ages are
 * reckoned from a fixed day, so the results don't shift with time.
 */
import { expect, it } from 'vitest';
import { listsOf } from '#stand-ins/bank/application-lists';
import { marketNamed } from '#stand-ins/bank/markets';
import type { Application } from './application';
import { isComplete, standingOf } from './edit-forms';
import { forms, isDateOutOfRange, isFieldSetValid, normalisePhoneForCountry, withEntry } from './forms';

/**
 * Shared by the tests and not changed by them: the one that needs empty lists spreads it into a
 * copy.
 */
const lists = listsOf(marketNamed('PH'));

it.each([
  ['05 / 02 / 2008', false],
  ['05 / 03 / 2008', true],
  ['05 / 02 / 1960', false],
  ['05 / 01 / 1960', false],
  ['05 / 02 / 1959', true],
  ['05 / 03 / 2026', true],
  ['02 / 30 / 1990', true],
  ['', true],
])('finds a birth on "%s" out of range: %s', (typed, isOut) => {
  // Both limits are included. Whoever was born on 05 / 02 / 2008 turns 18 on this very day, and a
  // day later he would still be 17. The birth in 1960 makes 66, the one in 1959 makes 67. The last
  // three are a day to come, a day that doesn't exist and no day at all.
  expect(isDateOutOfRange({ minYear: 18, maxYear: 66 }, typed, '2026-05-02')).toBe(isOut);
});

// Ten figures in a row get a blank after the third; a Philippine number written in another way is
// left as it is.
it.each([
  ['PH', '9175550142', '917 5550142'],
  ['PH', '917 5550142', '917 5550142'],
  ['PH', '917-5550142', '917-5550142'],
  ['DE', '30 123 4567', '30123 4567'],
  [undefined, '30 1234567', '301234567'],
])('writes a number of %s, "%s", as "%s"', (country, typed, written) => {
  expect(normalisePhoneForCountry(country, typed)).toBe(written);
});

it('finds the city of a postal code, or lets the customer choose among those that share it', () => {
  const home = { countryOfBirth: 'PH', cityName: 'Makati', postalCode: '1226' };
  const enter = (code: string, values: object = home) =>
    withEntry('Homeaddress', { ...values }, 'postalCode', code, lists);
  const cityOf = (values: ReturnType<typeof enter>) =>
    forms.Homeaddress(values, lists).find(({ id }) => id === 'cityName');

  // A whole code with a single city fills in both the city and its province.
  expect(enter('6000')).toMatchObject({ cityName: 'Cebu City', provinceCode: 'CEB' });
  // Three figures are no whole code yet, and the city was typed rather than chosen, so it stays
  // while he types.
  expect(enter('600')['cityName']).toBe('Makati');
  // Whole, but not on the list: the city and province of the code before must not stay.
  expect(enter('6999', { ...home, provinceCode: 'NCR' })).toMatchObject({
    cityName: undefined,
    provinceCode: undefined,
  });
  // Two cities share this code, so none is filled in and the field turns into a choice.
  expect(enter('1630')['cityName']).toBeUndefined();
  expect(cityOf(enter('1630'))?.options?.map(({ title }) => title)).toEqual(['Pateros', 'Taguig']);
  // The city is a key here, 'TAG', from the choice that 1630 offered. Without that choice it would
  // stand in a text field as if it were a name, so it goes although the new code isn't whole.
  expect(enter('163', { ...home, postalCode: '1630', cityName: 'TAG' })['cityName']).toBeUndefined();
  // The same code outside the Philippines finds no cities, so the typed name stays and the field
  // remains one to type in.
  const abroad = enter('1630', { countryOfBirth: 'DE', cityName: 'Bonn' });
  expect([abroad['cityName'], cityOf(abroad)?.type]).toEqual(['Bonn', 'input']);
});

it('asks for no postal code where there are none', () => {
  const asked = (countryOfBirth: string) => forms.Homeaddress({ countryOfBirth }, lists).map(({ id }) => id);
  expect(asked('DE')).toContain('postalCode');
  expect(asked('HK')).not.toContain('postalCode');
});

it('forgets what belongs to the country before, and what it has written of the number', () => {
  const home = { countryOfBirth: 'PH', provinceCode: 'NCR', cityName: 'Makati', phoneNumber: '9175550142' };
  expect(withEntry('Homeaddress', home, 'countryOfBirth', 'SG', lists)).toMatchObject({
    provinceCode: undefined,
    cityName: undefined,
  });
  // Choosing the country alone is enough to have the number rewritten.
  expect(withEntry('Homeaddress', home, 'phoneCountryCode', 'PH', lists)['phoneNumber']).toBe('917 5550142');
});

// Those who don't work are asked for another source at once, the employed only after 'no'.
// Inheritance and support ask no income, so their own questions come last; otherwise the income
// slider follows.
it.each([
  [{ employmentStatus: 'EMPLOYED', primarySource: 'yes' }, 'annualIncomeRange'],
  [{ employmentStatus: 'STUDENT', sourceOfWealth: 'INHERITANCE' }, 'sourceOfWealth'],
  [{ employmentStatus: 'STUDENT' }, 'annualIncomeRange'],
  [{ employmentStatus: 'RETIRED', pension: 'yes' }, 'annualPensionRange'],
  [
    {
      employmentStatus: 'SELF_EMPLOYED',
      primarySource: 'no',
      sourceOfWealth: 'SPOUSE_OR_PARENTAL_OR_PARTNER_SUPPORT',
    },
    'sourceOfWealthType',
  ],
])('of someone with %o asks last for %s, and for all of it', (values, last) => {
  const fields = forms.SowPage(values, lists);
  expect(fields.at(-1)?.id).toBe(last);
  // The fields follow from `values` but are checked against no answers at all, which must not
  // pass.
  expect(isFieldSetValid(fields, {})).toBe(false);
});

it('knows a Philippine number also where the bank writes it without a blank', () => {
  const address = { countryOfBirth: 'PH', postalCode: '6000', cityName: 'Cebu City', provinceCode: 'CEB' };
  const phone = { phoneCountryCode: 'PH', phoneNumber: '9175550142' };
  // With 'Home' as the mailing address no office fields are asked, so these entries are all it
  // takes.
  const Homeaddress = { ...address, ...phone, street: '7 Mabini Street', mailingAddress: 'Home' };
  const details = { PersonalInfo: {}, Homeaddress, SowPage: {} };
  // Has just what `isComplete` reads; the cast spares the rest.
  const application = { lists, details } as Partial<Application> as Application;
  expect(isComplete(application, 'Homeaddress')).toBe(true);
});

it.each([
  ['NEW', 'offered'],
  ['DRAFT', 'begun'],
  ['', 'begun'],
  ['PENDING_BY_NAME', 'submitted'],
])('goes on with an application that is "%s" where it is %s', (applicationStatus, standing) => {
  // 'PENDING_BY_NAME' has no rule of its own and shows where other statuses end up.
  expect(standingOf({ applicationStatus })).toBe(standing);
});

it('asks nothing for which the bank has nothing to choose from', () => {
  const asked = forms.SowPage(
    { employmentStatus: 'EMPLOYED' },
    { ...lists, jobTitles: [], incomeRanges: [] },
  );
  // The job title and the income slider are gone, since their lists are empty; with income ranges,
  // `annualIncomeRange` would come last.
  expect(asked.map(({ id }) => id)).toEqual([
    'employmentStatus',
    'occupationCode',
    'industryClassificationCode',
    'primarySource',
  ]);
});
