/*
 * Checks the rules of the form on plain objects, without a provider or a road: ages, cards that
 * can be shared, fields asked for, entries allowed and names as embossed. The tables pair an input
 * with its outcome, mostly on either side of a limit.
 */
import { expect, it } from 'vitest';
import { categories } from '#core/stores/customer-profile';
import { baseCardsIn } from './base-cards';
import { ageIn, askedFields, embossed, isAllowed, valueFor } from './form';
import type { AosField } from './records';

// Today is passed in, so the ages don't shift. A birthday on that day counts as 18, one a day
// later as 17. 2007 had no 29 February, 2027 is still to come, and the last has no day: none gives
// an age.
it.each([
  ['27 / 12 / 2008', 18],
  ['28 / 12 / 2008', 17],
  ['29 / 02 / 2007', undefined],
  ['01 / 01 / 2027', undefined],
  ['12 / 2008', undefined],
])('knows how old one born on %s is', (dateOfBirth, age) => {
  expect(ageIn({ dateOfBirth }, '2026-12-27')).toBe(age);
});

// A profile that says nothing about status or holder does not rule a card out.
it.each([
  [{}, 1],
  [{ productAccountStatusCode: 'ACT', primarySupplementaryIndicator: 'P' }, 1],
  [{ productAccountStatusCode: 'LOCK' }, 0],
  [{ primarySupplementaryIndicator: 'S' }, 0],
])('lets others have one on a card of which the profile says %j', (told, count) => {
  const objAccountInfoTab = [{ cloakedAccountNo: '1', ...told }];
  const accountClusters = [{ catagoryCode: categories.cards, objAccountInfoTab }];
  expect(baseCardsIn({ accountClusters })).toHaveLength(count);
});

const field = (fieldKey: string, more: Partial<AosField> = {}): AosField => ({
  fieldKey,
  fieldLabel: fieldKey,
  ...more,
});

it('asks for what follows from a choice and from the age', () => {
  const fields = [
    field('papers', {
      options: [
        { key: 'ID', value: 'Identity card', fieldList: [field('number')] },
        { key: 'PASS', value: 'Passport', fieldList: [field('country')] },
      ],
    }),
    field('school', { untilAge: 17 }),
    field('work', { fromAge: 18 }),
  ];
  const asked = (values: Parameters<typeof askedFields>[1]) =>
    askedFields(fields, values).map(({ fieldKey }) => fieldKey);
  // Without a birthday neither school nor work is asked for, as both hang on an age.
  expect(asked({})).toEqual(['papers']);
  expect(asked({ papers: 'PASS', dateOfBirth: '01 / 01 / 1990' })).toEqual(['papers', 'country', 'work']);
});

it('wants as many digits of a mobile number as it has in its country', () => {
  const number = field('mobileNumber', {
    validation: [{ key: 'MinLength', value: '8' }],
    lengths: { 86: '11' },
  });
  // The number has 9 digits: enough for the general least of 8, too few for the 11 under 86.
  const takes = (values: Parameters<typeof askedFields>[1]) =>
    askedFields([number], values).every((one) => isAllowed(one, '612345678'));
  expect([takes({}), takes({ mobileCountryCode: '86' })]).toEqual([true, false]);
});

// The first two rows fail if amounts are compared as texts, where '10000' comes before '9000.00'.
// The last shows that an empty entry is refused even without rules.
it.each([
  [{ fieldDispType: 'AMOUNT', validation: [{ key: 'Max', value: '9000.00' }] }, '10000', false],
  [{ fieldDispType: 'AMOUNT', validation: [{ key: 'Max', value: '10000.00' }] }, '9000', true],
  [{ validation: [{ key: 'ValidChars', value: "\\p{L} .'’-" }] }, 'Zoë O’Hara', true],
  [{ validation: [{ key: 'ValidChars', value: '0-9' }] }, '12 34', false],
  [{}, '', false],
] as const)('holds an entry against %j', (rules, value, isTaken) => {
  expect(isAllowed(field('entry', rules), value)).toBe(isTaken);
});

// The first name is cut after 19 characters. In the second the sign goes without leaving a double
// space.
it('writes names as cards bear them', () => {
  expect(embossed({ givenName: 'Zoë Maximiliane', surname: 'Lindqvist' })).toBe('ZOE MAXIMILIANE LIN');
  expect(embossed({ fullName: 'Tan Mei @ Mary' })).toBe('TAN MEI MARY');
  expect(
    valueFor(field('name', { validation: [{ key: 'UpperCase', value: 'true' }] }), ' zo ', () => ''),
  ).toBe('ZO');
});
