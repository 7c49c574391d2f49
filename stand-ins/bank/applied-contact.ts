/** Phone number and addresses in an application for an account: as its form has them, and as the bank keeps them. */
import type { Call } from './answer';
import { listsOf } from './application-lists';
import { type Address, contactDetailsOf } from './books/contact-details';

type Owner = Pick<Call, 'customer' | 'market'>;
type Fields = Readonly<Record<string, string>>;
type Options = readonly { readonly key: string; readonly title: string }[];

/**
 * A missing or unknown key gives undefined, and keyOf does the same for titles, so callers can put
 * their own fallback behind it.
 */
const titleOf = (options: Options, key?: string) => options.find((one) => one.key === key)?.title;
const keyOf = (options: Options, title?: string) => options.find((one) => one.title === title)?.key;

/**
 * Stands in where a country is missing or not in the list. It is also the one country whose
 * addresses show a province in the form.
 */
const ownCountry = 'PH';

/** The form asks the same of the office as of the home. */
const ofOffice = (name: string) => `ofc${name.charAt(0).toUpperCase()}${name.slice(1)}`;

/** Where the address names no province, its postal code does. */
function fieldsOf(address: Address, { countries, provinces, cities }: ReturnType<typeof listsOf>): Fields {
  // The lines hold street, city and the province's title, in this order. takeContact writes them
  // the same way, so a change to one needs the same change in the other.
  const { addressline1, addressline2, addressline3, countryName, postalCode } = address;
  const country = keyOf(countries, countryName) ?? ownCountry;
  // The first match is enough, although two cities share 1630: both lie in NCR, and only the
  // province is taken from here.
  const city = cities.find((one) => one.postalCode === postalCode);
  // A province title in the third line wins. Without one, the postal code 6000 leads to Cebu City
  // and so to CEB.
  const province = keyOf(provinces, addressline3) ?? city?.provinceCode;
  return {
    countryOfBirth: country,
    postalCode: postalCode ?? '',
    cityName: addressline2 ?? '',
    provinceCode: country === ownCountry ? (province ?? '') : '',
    street: addressline1 ?? '',
  };
}

/** With what the bank knows of him. */
export function knownContact({ customer, market }: Owner): Fields {
  const lists = listsOf(market);
  const { numbers, addresses, mailTo } = contactDetailsOf(customer, market);
  const { phoneCountryCode, phoneNumber = '' } = numbers.get('Mobile') ?? {};
  const phoneCountry = keyOf(lists.phoneCodes, `+${phoneCountryCode}`) ?? ownCountry;
  // An office address that gets no post stays out of the form, even if the bank has one.
  const office: Fields = mailTo === 'work' && addresses.work ? fieldsOf(addresses.work, lists) : {};
  // The number 9185550177 is shown as "918 5550177"; mobileIn takes the space out again.
  const fields: Fields = {
    phoneCountryCode: phoneCountry,
    phoneNumber:
      phoneCountry === ownCountry ? `${phoneNumber.slice(0, 3)} ${phoneNumber.slice(3)}` : phoneNumber,
    ...fieldsOf(addresses.residential ?? {}, lists),
    mailingAddress: mailTo === 'work' ? 'Office' : 'Home',
    ...Object.fromEntries(Object.entries(office).map(([name, value]) => [ofOffice(name), value])),
  };
  // What is unknown is left out instead of being sent as an empty text.
  return Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== ''));
}

export const mobileIn = (fields: Fields): string => (fields['phoneNumber'] ?? '').replaceAll(' ', '');

/** From now on the bank calls him there, and sends there what comes by post. */
export function takeContact({ customer, market }: Owner, fields: Fields): void {
  const { countries, phoneCodes, provinces } = listsOf(market);
  const details = contactDetailsOf(customer, market);
  const phoneNumber = mobileIn(fields);
  // Turns PH into "+63" and then "63", since knownContact puts the plus sign back when it looks
  // for the country.
  const phoneCountryCode = titleOf(phoneCodes, fields['phoneCountryCode'])?.slice(1);
  details.numbers.set('Mobile', {
    contactId: 'Mobile',
    contactType: 'Mobile',
    phoneCountryCode,
    phoneNumber,
  });
  // The number is kept in two places, and both have to change together. This one has no country
  // code.
  customer.contact.phone = phoneNumber;

  // Takes a reader instead of the fields, so that one mapping serves both addresses: for the
  // office, "street" is read from "ofcStreet".
  const addressBy = (read: (name: string) => string | undefined): Address => ({
    addressline1: read('street'),
    addressline2: read('cityName'),
    addressline3: titleOf(provinces, read('provinceCode')),
    countryName: titleOf(countries, read('countryOfBirth')),
    postalCode: read('postalCode'),
  });
  const residential = addressBy((name) => fields[name]);
  // Spreading the old addresses keeps an office address that is already there.
  details.addresses = { ...details.addresses, residential };
  // Set before the office is considered, so that someone who had his post sent to work and now
  // chooses his home gets it there.
  details.mailTo = 'residential';
  // An empty postal code leaves the customer's earlier one in place.
  if (residential.postalCode) customer.contact.postcode = residential.postalCode;
  if (fields['mailingAddress'] !== 'Office') return;
  const work = addressBy((name) => fields[ofOffice(name)]);
  details.addresses = { ...details.addresses, work };
  details.mailTo = 'work';
}
