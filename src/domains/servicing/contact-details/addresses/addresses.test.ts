/*
 * Checks the address rules, from classifier codes and required fields to where letters go and what
 * is sent after an edit. Small functions are called directly; the longer cases run through a
 * Draft, whose `changes` and `canBeSent` show what would reach the bank. The home address, profile
 * and rules below are shared, so cases spread them into new objects and don't alter them.
 */
import { expect, it } from 'vitest';
import { Draft, eachOf } from '../draft';
import { fieldsOf } from '../pages/form';
import type { Address, ProfileDetails } from '../records';
import type { DemographicRules } from '../rules';
import content from '../texts/postlogin.en.json';
import { getkladrCode, type KladrLevel } from './classifier';
import { country, fieldsFor, isInOrder, picked } from './fields';
import { layoutOf } from './layout';
import { isTurnedOn, switched, withAddress, withoutAddress } from './letters';

/**
 * With 19 digits it is as long as the postal code level takes, so that level returns it unchanged.
 */
const building = '6200000200000010003';

// Each level keeps some leading digits and pads with zeros. For Street, 11 digits give
// 62000002000, padded to 13 as 6200000200000. Region keeps none, which leaves only zeros, and
// those are replaced by the default place, as they are when there is no code at all.
it.each<[KladrLevel, string | undefined, string]>([
  ['Region', building, '6200000000000'],
  ['City', building, '6200000000000'],
  ['Street', building, '6200000200000'],
  ['Building', building, '62000002000000100'],
  ['PostalCode', building, building],
  ['City', '7700000000000', '7700000000000'],
  ['City', undefined, '6200000000000'],
])('looks for a %s near %s in %s', (level, lastCode, place) => {
  expect(getkladrCode(level, lastCode)).toBe(place);
});

const home: Address = {
  addressline1: '3 Mill Row',
  town: 'Leeds',
  countryName: 'United Kingdom',
  postalCode: 'LS1',
};
const profile: ProfileDetails = {
  customerName: 'Robin Sample',
  email: { primary: '', secondary: '' },
  contactNumber: [],
  addressDetails: { residential: home },
  mailTo: 'residential',
  isConfirmationDue: false,
};
const rules: DemographicRules = {
  demographic_CountryName: 'United Kingdom',
  demographic_AddressinformationReq: true,
  demographic_EditForeignAddress: true,
  isdemographicGroupingEnabled: true,
  demographic_EnableEditAddress: true,
  demographic_StateProvinceRegionMinLength: 2,
};

// The rules don't make the postal code mandatory, yet a British address fails without one; moved
// to Spain, the same address passes. The state is optional, but once written it needs two
// characters, so "W" is too short.
it.each<[Address, boolean]>([
  [{}, true],
  [{ postalCode: '' }, false],
  [{ postalCode: '', countryName: 'Spain' }, true],
  [{ state: 'W' }, false],
])('takes a British address with %j: %s', (change, isRight) => {
  const [block] = layoutOf(profile, rules).blocks;
  expect(isInOrder(block!, { ...home, ...change }, rules)).toBe(isRight);
});

// Each section has its own flag: First governs the residential block and Second the work block, so
// setting one must not affect the other. Spain is the market here because a British address would
// need the code regardless.
it.each([
  ['residential', {}, true],
  ['residential', { demographic_FirstSectionPostalCodeMandatory: true }, false],
  ['work', { demographic_FirstSectionPostalCodeMandatory: true }, true],
  ['work', { demographic_SecondSectionPostalCodeMandatory: true }, false],
] as const)('takes an address without a postal code, %s with %j: %s', (kind, further, isRight) => {
  const own = { demographic_CountryName: 'Spain', demographic_AddressinformationReq: true, ...further };
  const block = layoutOf({ ...profile, addressDetails: {} }, own).blocks.find((one) => one.kind === kind);
  expect(isInOrder(block!, { addressline1: '4 Calle del Mar' }, own)).toBe(isRight);
});

// At home the state is required and comes from the list of territories. In an address abroad it is
// typed and optional. Expecting an array of exactly one also proves that the field isn't offered
// twice.
it.each([
  ['Hong Kong', 'territories', false],
  ['United States', undefined, true],
])('lets the state of an address in %s be changed, too', (countryName, list, isOptional) => {
  const own = {
    demographic_CountryName: 'Hong Kong',
    demographic_AddressinformationReq: true,
    demographic_EditForeignAddress: true,
    demographic_showSecondaryAddress: true,
    demographic_StateProvinceRegionRequired: true,
  };
  const residential = { addressline1: '9 Pine Street', state: 'Ohio', countryName };
  const [block] = layoutOf({ ...profile, addressDetails: { residential } }, own).blocks;
  const states = fieldsFor(block!, residential, own).filter(({ api }) => api === 'state');
  expect(states.map((field) => [field.list, field.isOptional === true])).toEqual([[list, isOptional]]);
});

it('sends an address in English whole, not at all, or to be forgotten', () => {
  const draft = new Draft({ profile, rules });
  const write = (emergency: Address) => draft.update({ addressDetails: { residential: home, emergency } });
  // A country alone makes the optional block no longer blank, so its required fields count and
  // hold the draft back.
  write({ countryName: 'Spain' });
  expect(draft.canBeSent).toBe(false);
  // Complete without a postal code, since the address is abroad.
  write({ countryName: 'Spain', houseNumber: '4', streetName: 'Calle del Mar', town: 'Cadiz' });
  expect(draft.canBeSent).toBe(true);
  // The new address and the letters going to it are expected as one change, not two.
  draft.update({ mailTo: 'emergency' });
  expect(eachOf(draft.changes).map((change) => change.profileUpdatePart)).toEqual(['emergency']);

  // Letters then had nowhere to go.
  write({});
  expect(draft.canBeSent).toBe(false);
});

it('has letters come home once the office that got them is given up', () => {
  const addressDetails = { residential: home, work: { addressline1: '1 Pier Road' } };
  const { demographic_CountryName } = rules;
  const draft = new Draft({
    profile: { ...profile, addressDetails, mailTo: 'work' },
    rules: { demographic_CountryName, demographic_AddressinformationReq: true },
  });
  draft.update(withoutAddress(draft.details, 'work'));
  // A given-up address is sent as an empty object rather than left out, which tells it apart from
  // one that wasn't touched.
  expect(draft.changes).toMatchObject({ addressDetails: { work: {} }, mailTo: 'residential' });
  expect(draft.canBeSent).toBe(true);
});

// Letters to the office count as switched on, though the switch itself names only mailing and
// residential. Turning it off and on must bring back "work", not "mailing", and so leave nothing
// to send.
it.each(['mailing', 'work', 'residential'] as const)(
  'leaves letters that go to the %s address alone where the switch is turned back',
  (mailTo) => {
    const own = { addressline1: '1 Pier Road' };
    const mail = { on: 'mailing', off: 'residential' } as const;
    const held = { ...profile, addressDetails: { residential: home, mailing: own, work: own }, mailTo };
    const draft = new Draft({ profile: held, rules });
    const isOn = isTurnedOn(mail, held);
    expect(isOn).toBe(mailTo !== 'residential');
    for (const turn of [!isOn, isOn]) draft.update(switched(draft.details, mail, turn, held));
    expect(eachOf(draft.changes)).toEqual([]);
  },
);

it('lets letters that go to the office go to an address of their own', () => {
  const work = { addressline1: '1 Pier Road' };
  const held = { ...profile, addressDetails: { residential: home, work }, mailTo: 'work' } as const;
  const draft = new Draft({ profile: held, rules });
  // The draft shows the office address as the mailing address because letters go there. That alone
  // is no change; only a different mailing address moves the letters.
  expect(draft.details.addressDetails.mailing).toEqual(work);
  expect(draft.changes.addressDetails).toEqual({});
  const mailing = { addressline1: 'PO Box 9' };
  draft.update(withAddress(draft.details, 'mailing', mailing));
  expect(draft.changes).toMatchObject({ addressDetails: { mailing }, mailTo: 'mailing' });
});

// A missing country counts as the market's own, and capitals make no difference, so the first two
// cases stay at home and keep the town. Leaving the market or coming back to it drops the town.
it.each([
  [undefined, 'Hong Kong', 'Sha Tin'],
  ['HONG KONG', 'Hong Kong', 'Sha Tin'],
  [undefined, 'Spain', undefined],
  ['Spain', 'Hong Kong', undefined],
])('keeps the town of an address in %s only where it stays at home: %s', (countryName, to, town) => {
  const address = { countryName, town: 'Sha Tin' };
  const written = picked(address, country, to, { demographic_CountryName: 'Hong Kong' });
  // toEqual treats an undefined property like a missing one, so `town: undefined` also matches an
  // address without a town.
  expect(written).toEqual({ countryName: to, town });
});

/**
 * Stands in for every list and knows no entries, so the cases don't depend on any country's data.
 */
const none = () => [];
const noLists = {
  countries: none,
  states: none,
  territories: none,
  statesAnywhere: none,
  townsAnywhere: none,
  provinces: none,
  towns: none,
  streets: none,
  isSearched: () => false,
  phoneCountries: [],
};

// Each row gives the market, the office address held, the field to write and the address then
// expected. "Ipoh" is just a marker text, which is why it also turns up as a country and a unit
// number.
it.each<[string, DemographicRules, Address, string, Address]>([
  [
    'the state and the town, which the form has no fields for',
    { demographic_CountryName: 'Malaysia' },
    { addressline1: '5 Jalan Kenanga', town: 'George Town', state: 'Penang', postalCode: '10200' },
    'town',
    { addressline1: '5 Jalan Kenanga', town: 'Ipoh', state: 'Penang', postalCode: '10200' },
  ],
  [
    'the country of an office abroad',
    { demographic_CountryName: 'Malaysia' },
    { addressline1: '1 Pier Road', countryName: 'Singapore' },
    'countryName',
    { addressline1: '1 Pier Road', countryName: 'Ipoh' },
  ],
  [
    'what the bank also has by lines',
    { demographic_CountryName: 'Taiwan' },
    { addressline1: '36 Ai 3rd Road', streetName: 'Ai 3rd Road', unitNumber: '36' },
    'unitNumber',
    { streetName: 'Ai 3rd Road', unitNumber: 'Ipoh' },
  ],
])('lets nothing of the place before stay: %s', (_, market, work, name, changed) => {
  const own = { ...market, demographic_AddressinformationReq: true };
  const held = { ...profile, addressDetails: { work } };
  const draft = new Draft({ profile: held, rules: own });
  const write = (text: string) => {
    const { DemoUpdate_200: texts, names } = content.DemographicUpdate;
    const fields = fieldsOf({ section: 'address', kind: 'work' }, draft, { texts, names }, noLists);
    // If the form had no field of this name, nothing would be written and the next expectation
    // would fail. The case thus also checks that the field is offered.
    fields.find((field) => field.name === name)?.write(text);
  };
  write('Ipoh');
  expect(draft.changes.addressDetails).toEqual({ work: changed });
  // Putting the old text back has to cancel the change entirely. In the last row this also means
  // that the dropped address line returns.
  write(work[name as keyof Address] ?? '');
  expect(draft.changes.addressDetails).toEqual({});
});
