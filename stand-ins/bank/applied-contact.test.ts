// @vitest-environment node
import { expect, it } from 'vitest';
import { knownContact, takeContact } from './applied-contact';
import { contactDetailsOf, letterboxOf } from './books/contact-details';
import { type Customer, openCustomers } from './books/customers';
import { marketNamed } from './markets';

it("keeps an applicant's new number and home, and writes to his office if he wants that", () => {
  const market = marketNamed('PH');
  const customer = openCustomers(market)[0] as Customer;
  // Starting from what is known keeps fields that the test does not change, such as the country of
  // the phone number. The space after three digits is how the form gets a Philippine number back.
  const home = {
    ...knownContact({ customer, market }),
    phoneNumber: '918 5550177',
    street: '4 Luna Street',
    postalCode: '6000',
    cityName: 'Cebu City',
    provinceCode: 'CEB',
  };
  // No province is given, and none comes back: outside the Philippines it is left empty and then
  // dropped.
  const office = {
    mailingAddress: 'Office',
    ofcStreet: '1 Marina Road',
    ofcPostalCode: '018956',
    ofcCityName: 'Singapore',
    ofcCountryOfBirth: 'SG',
  };
  takeContact({ customer, market }, { ...home, ...office });
  expect(knownContact({ customer, market })).toEqual({ ...home, ...office });
  expect(letterboxOf(customer, market)).toMatchObject({
    address: { addressline1: '1 Marina Road', postalCode: '018956' },
    isAbroad: true,
  });
});

// 8000 is a listed city's code, 4999 is not, so the latter leaves no province field at all.
it.each([
  ['8000', 'DAS'],
  ['4999', undefined],
])('takes the province from the postal code %s', (postalCode, provinceCode) => {
  const market = marketNamed('PH');
  const customer = openCustomers(market)[0] as Customer;
  // With no country the address counts as Philippine, and with no province line the postal code
  // has to decide.
  contactDetailsOf(customer, market).addresses = { residential: { postalCode } };
  expect(knownContact({ customer, market })['provinceCode']).toBe(provinceCode);
});
