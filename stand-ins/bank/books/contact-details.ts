/** How the bank reaches its customers. Phone, e-mail and postal code stand with them, where all else finds them. */
import type { Answer, EntryOf } from '#bank/calls';
import { addDays, type Day, today } from '#base/days';
import type { Call } from '../answer';
import { type Country, countryOf, type Market, postcodeIn } from '../markets';
import { remember } from '../sessions';
import type { Customer } from './customers';

type Told = Answer<'addressFormat/addressFormat'>;

/** All parts beside each other, whatever lies in what. */
export type Address = Omit<Told, 'countrySpecificAddress'> & NonNullable<Told['countrySpecificAddress']>;
export type AddressKind = 'residential' | 'work' | 'register' | 'legal' | 'emergency' | 'mailing';
/**
 * Any kind may be missing, so whoever reads one needs something to fall back on.
 */
type Addresses = Readonly<Partial<Record<AddressKind, Address>>>;

type PhoneNumber = Omit<
  EntryOf<Answer<'getProfileDetails/contactDetails'>['contactNumber']>,
  'contactId' | 'contactType'
>;

export interface ContactNumber extends PhoneNumber {
  readonly contactId: string;
  readonly contactType: 'Mobile' | 'Home' | 'Office' | 'Other';
}

/**
 * contactDetailsOf gives out the kept object itself, so a change to its fields or to the map
 * `numbers` lasts for the customer.
 */
interface Details {
  secondaryEmail: string;
  /** By `contactId`. */
  readonly numbers: Map<string, ContactNumber>;
  /** Those with which he has come to the bank. */
  readonly firstNumbers: readonly ContactNumber[];
  addresses: Addresses;
  /**
   * Nothing makes sure that `addresses` has this kind. letterboxOf takes the residential one if it
   * hasn't.
   */
  mailTo: AddressKind;
  /** When the customer last said that all this is right. */
  confirmedOn: Day;
}

/** How numbers and addresses look in each market. `own` is the customer's phone as the bank has always known it. */
const habits: Readonly<
  Record<
    Country,
    {
      /**
       * Builds whole numbers from the customer's phone, which lacks the leading digits of the
       * market: "5550123" becomes "95550123" in HK. The first is his main one, and more may
       * follow.
       */
      readonly mobiles: (own: string) => readonly PhoneNumber[];
      readonly home: PhoneNumber;
      readonly address: Address;
      readonly others?: Addresses;
    }
  >
> = {
  RU: {
    // The area code has its own field here, while the other markets write such digits into
    // `phoneNumber`. isMobileTaken compares the parts one by one, so moving digits from one field
    // to the other would change what it finds.
    mobiles: (own) => [{ phoneCountryCode: '7', areaCode: '917', phoneNumber: own }],
    home: { phoneCountryCode: '7', areaCode: '495', phoneNumber: '5550199' },
    address: {
      unitNumber: '48',
      blockNumber: '12',
      streetName: 'Sadovaya Street',
      town: 'Moscow',
      provinceCode: 'Moscow',
      countryName: 'Russia',
      kladrCode: '7700000100000020003',
    },
    others: {
      register: {
        unitNumber: '7',
        streetName: 'Volga Embankment',
        town: 'Tver',
        provinceCode: 'Tver Region',
      },
    },
  },
  HK: {
    mobiles: (own) => [{ phoneCountryCode: '852', phoneNumber: `9${own}` }],
    home: { phoneCountryCode: '852', phoneNumber: '25550199' },
    address: {
      addressline1: 'Flat 8B, Tower 2',
      addressline2: 'Harbour Heights',
      addressline3: '18 Pier Road',
      town: 'Quarry Bay',
      state: 'Hong Kong Island',
      countryName: 'Hong Kong',
    },
  },
  SG: {
    // With "5550123" the first is "95550123" and the second "80123555": the last four digits have
    // moved to the front, so one ends in 0123 and the other in 3555.
    mobiles: (own) => [
      { phoneCountryCode: '65', phoneNumber: `9${own}` },
      // Its last digits are all that he reads of it, so they are not those of the first.
      { phoneCountryCode: '65', phoneNumber: `8${own.slice(-4)}${own.slice(0, -4)}` },
    ],
    home: { phoneCountryCode: '65', phoneNumber: '65550199' },
    address: {
      addressline1: '12 Orchid Lane',
      addressline2: '#08-15',
      countryName: 'Singapore',
    },
  },
  PH: {
    mobiles: (own) => [{ phoneCountryCode: '63', phoneNumber: `917${own}` }],
    home: { phoneCountryCode: '63', phoneNumber: '285550199' },
    address: {
      addressline1: '7 Mabini Street',
      addressline2: 'Makati',
      countryName: 'Philippines',
    },
  },
  TW: {
    mobiles: (own) => [{ phoneCountryCode: '886', phoneNumber: `91${own}` }],
    home: { phoneCountryCode: '886', phoneNumber: '225550199' },
    address: {
      // Written before there was a limit.
      floorNumber: '12 front',
      unitNumber: '36',
      lane: '218',
      streetName: 'Ai 3rd Road',
      town: "Ren'ai District",
      provinceCode: 'Keelung City',
      countryName: 'Taiwan',
    },
    others: {
      legal: {
        unitNumber: '5',
        streetName: 'Beining Road',
        town: 'Zhongzheng District',
        provinceCode: 'Keelung City',
        countryName: 'Taiwan',
        postalCode: '202',
      },
    },
  },
  AE: {
    mobiles: (own) => [{ phoneCountryCode: '971', phoneNumber: `50${own}` }],
    home: { phoneCountryCode: '971', phoneNumber: '45550199' },
    address: {
      addressline1: 'Villa 14, Palm Street',
      addressline2: 'Dubai',
      countryName: 'United Arab Emirates',
    },
  },
  ID: {
    mobiles: (own) => [{ phoneCountryCode: '62', phoneNumber: `812${own}` }],
    home: { phoneCountryCode: '62', phoneNumber: '2125550199' },
    address: { addressline1: 'Jalan Melati 21', addressline2: 'Jakarta', countryName: 'Indonesia' },
  },
  MY: {
    mobiles: (own) => [{ phoneCountryCode: '60', phoneNumber: `12${own}` }],
    home: { phoneCountryCode: '60', phoneNumber: '325550199' },
    address: { addressline1: '5 Jalan Kenanga', addressline2: 'Kuala Lumpur', countryName: 'Malaysia' },
  },
  TH: {
    mobiles: (own) => [{ phoneCountryCode: '66', phoneNumber: `81${own}` }],
    home: { phoneCountryCode: '66', phoneNumber: '25550199' },
    address: { addressline1: '88 Lotus Road', addressline2: 'Bangkok', countryName: 'Thailand' },
  },
  UK: {
    mobiles: (own) => [{ phoneCountryCode: '44', phoneNumber: `750${own}` }],
    home: { phoneCountryCode: '44', phoneNumber: '2075550199' },
    address: {
      addressline1: '3 Mill Row',
      town: 'Leeds',
      countryName: 'United Kingdom',
    },
  },
  AU: {
    mobiles: (own) => [{ phoneCountryCode: '61', phoneNumber: `41${own}` }],
    home: { phoneCountryCode: '61', phoneNumber: '255501990' },
    address: {
      addressline1: '27 Banksia Road',
      town: 'Newtown',
      state: 'New South Wales',
      countryName: 'Australia',
    },
  },
};

/**
 * Ids must differ, because they are the keys of `numbers`: the first is "Mobile", the second
 * "Mobile2". The type is "Mobile" for both, and by that isMobileTaken finds them.
 */
const mobileOf = (number: PhoneNumber, index: number): ContactNumber => ({
  contactId: index > 0 ? `Mobile${index + 1}` : 'Mobile',
  contactType: 'Mobile',
  ...number,
});

/**
 * Starts as an empty holder, because the details also depend on the market, which isn't known
 * here. It lets contactDetailsOf fill them in later and enterDetails replace them as a whole.
 */
const kept = remember((_: Customer): { details?: Details } => ({}));

/**
 * Fills in the details from the habits of the market at the first call and gives the same object
 * ever after. A later change of `customer.contact.phone` doesn't reach the numbers that are
 * already kept.
 */
export function contactDetailsOf(customer: Customer, market: Market): Details {
  const { mobiles, home, address, others } = habits[countryOf(market)];
  const { phone } = customer.contact;
  const numbers: readonly ContactNumber[] = [
    ...mobiles(phone).map(mobileOf),
    { contactId: 'Home', contactType: 'Home', ...home },
  ];
  // `??=` keeps what is there, be it changed by the customer or entered by enterDetails. The list
  // of numbers built above is then simply dropped. The map and `firstNumbers` start with the same
  // entries, but taking one out of the map leaves it in `firstNumbers`.
  return (kept(customer).details ??= {
    secondaryEmail: '',
    numbers: new Map(numbers.map((number) => [number.contactId, number])),
    firstNumbers: numbers,
    addresses: { residential: { ...address, postalCode: postcodeIn(market) }, ...others },
    mailTo: 'residential',
    confirmedOn: addDays(today(), -400),
  });
}

/** Of somebody who has just become a customer, the bank knows what he has told, and no more. */
export function enterDetails(customer: Customer, market: Market, residential: Address): void {
  // Of the habits only the country code and the name of the country are used. The sample address,
  // the home number and the further addresses would be things that he never told.
  const { home, address } = habits[countryOf(market)];
  const { phone: phoneNumber } = customer.contact;
  // The phone goes in as it is, without the leading digits that `mobiles` would put before it. The
  // country code comes from the home number, as it is the same for both.
  const mobile = mobileOf({ phoneCountryCode: home.phoneCountryCode, phoneNumber }, 0);
  // Replaces whatever was kept before, so it belongs at the start: called later, it would undo the
  // customer's changes. The country is written over the one in `residential`, so this address
  // never counts as abroad in its own market.
  kept(customer).details = {
    secondaryEmail: '',
    numbers: new Map([[mobile.contactId, mobile]]),
    firstNumbers: [mobile],
    addresses: { residential: { ...residential, countryName: address.countryName } },
    mailTo: 'residential',
    confirmedOn: today(),
  };
}

/** Codes go to mobile numbers, so no two customers may share one. Only the parts that are given count. */
export const isMobileTaken = (
  { customer, customers, market }: Pick<Call, 'customer' | 'customers' | 'market'>,
  number: PhoneNumber,
): boolean =>
  customers
    .filter((other) => other !== customer)
    .flatMap((other) => [...contactDetailsOf(other, market).numbers.values()])
    .filter(({ contactType }) => contactType === 'Mobile')
    .some((one) =>
      (['phoneCountryCode', 'areaCode', 'phoneNumber'] as const).every(
        (part) => number[part] === undefined || number[part] === one[part],
      ),
    );

/** Where the customer gets his post. */
export function letterboxOf(customer: Customer, market: Market) {
  // Tries the chosen kind, then the residential address, then an empty one, so the result always
  // has an `address`, though perhaps with nothing in it.
  const { addresses, mailTo } = contactDetailsOf(customer, market);
  const address = addresses[mailTo] ?? addresses.residential ?? {};
  const { countryName } = habits[countryOf(market)].address;
  // An address that names no country counts as one at home. The RU address of kind "register" has
  // none, so post sent there isn't abroad.
  return { address, isAbroad: (address.countryName ?? countryName) !== countryName };
}

/** As the bank tells of it: what lies in what stands apart. */
export function addressView({
  addressline1,
  addressline2,
  addressline3,
  addressline4,
  state,
  countryName,
  postalCode,
  ...countrySpecificAddress
}: Address): Told {
  // These lines, state, country and postal code are named one by one; whatever else an address has
  // falls into `countrySpecificAddress`. For RU that is unit, block, street, town, province and
  // `kladrCode`. A new part of an address goes there too unless it is named here.
  const lines = { addressline1, addressline2, addressline3, addressline4 };
  return { ...lines, state, countryName, postalCode, countrySpecificAddress };
}
