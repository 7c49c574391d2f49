/** Contact details as the bank writes them, and as the app does. */
import type { BodyOf, EntryOf, Reply } from '#bank/calls';
import { isSet, listedOrNone } from '#base/told';
import type { Change, Changes } from './draft';
import {
  type Address,
  type AddressKind,
  type ContactNumber,
  contactTypes,
  DemoAddressKind,
  type ProfileReply,
} from './records';

type Told = Reply<'getProfileDetails/contactDetails'>;

export type AddressTypes = Readonly<Record<AddressKind, string>>;

/** What the bank calls each kind of address. */
const addressTypes: AddressTypes = {
  [DemoAddressKind.residential]: 'HOME_ADDRESS',
  [DemoAddressKind.work]: 'OFFICE_ADDRESS',
  [DemoAddressKind.register]: 'REGISTERED_ADDRESS',
  [DemoAddressKind.legal]: 'LEGAL_ADDRESS',
  [DemoAddressKind.english]: 'ENGLISH_ADDRESS',
  [DemoAddressKind.mailing]: 'COLLECTIONS_ADDRESS',
};

/** Other names that it has for them. */
const otherTypes: Readonly<Record<string, AddressKind>> = {
  CORRESPONDENCE_ADDRESS: DemoAddressKind.register,
  DUPLICATE_STATEMENT_ADDRESS: DemoAddressKind.mailing,
};

/** Nothing for a kind that the app doesn't know. */
export const kindOf = (addressType: string | undefined): AddressKind | undefined =>
  Object.values<AddressKind>(DemoAddressKind).find((kind) => addressTypes[kind] === addressType) ??
  otherTypes[addressType ?? ''];

/**
 * The customer sees and changes one address of each kind. Somebody else may get copies of his statements: where the bank
 * holds several, the one that gets his letters counts, else the one by the usual name.
 */
function addressesIn({ addressDetails = [], mailTo }: Told) {
  const all = listedOrNone('addressType', addressDetails);
  return Object.values<AddressKind>(DemoAddressKind).flatMap((kind) => {
    const named = (name?: string) => all.find(({ addressType }) => addressType === name);
    const letterbox = kindOf(mailTo) === kind ? named(mailTo) : undefined;
    const held =
      letterbox ?? named(addressTypes[kind]) ?? all.find(({ addressType }) => kindOf(addressType) === kind);
    return held ? [{ kind, held }] : [];
  });
}

/** What it calls those that it holds. A change by another name would go to another address. */
export const typesIn = (told: Told): AddressTypes => ({
  ...addressTypes,
  ...Object.fromEntries(addressesIn(told).map(({ kind, held }) => [kind, held.addressType])),
});

/** A list that is missing is empty: the customer can add what the market asks for. */
export function detailsIn(told: Told): ProfileReply {
  const {
    customerParticulars: { names = [], customerType, segment } = {},
    emails = [],
    contactNumber = [],
    addressDetails: _,
    mailTo,
    phoneNumberUpdateAllowedFlag: forNumbers = '',
    ...flags
  } = told;
  const { residential, mailing } = DemoAddressKind;
  const all = addressesIn(told);
  const has = (wanted: AddressKind) => all.some(({ kind }) => kind === wanted);
  // A copy of the home address would stay behind when he moves.
  const copy = has(residential)
    ? all.find(({ kind, held }) => kind === mailing && isSet(held.sameAsResidential))
    : undefined;
  // Of the others, only the bank knows which gets its letters.
  const letterbox = kindOf(mailTo) ?? (has(mailing) ? mailing : undefined);
  const known = all
    .filter((one) => one !== copy)
    .map(
      ({
        kind,
        held: { addressType: _type, disclaimerTxt1: note, sameAsResidential: _same, ...address },
      }) => ({ kind, note, address: addressIn(address) }),
    );
  return {
    ...flags,
    customerParticulars: { names, customerType, segment },
    emails,
    hasUntoldEmail: emails.length > 0 && emails.every(({ emailAddress }) => emailAddress === undefined),
    contactNumber: numbersIn(contactNumber),
    hasUntoldAddress: told.addressDetails?.some(({ addressType }) => !addressType),
    addressDetails: Object.fromEntries(known.map(({ kind, address }) => [kind, address])),
    addressNotes: Object.fromEntries(known.flatMap(({ kind, note }) => (note ? [[kind, note]] : []))),
    mailTo: copy && letterbox === mailing ? residential : letterbox,
    // Empty says as little as missing.
    phoneNumberUpdateAllowedFlag: forNumbers === '' ? undefined : isSet(forNumbers),
  };
}

/** Where the bank has no id for a number, its place among those of its kind is one. A star is no number. */
const numbersIn = (numbers: readonly EntryOf<Told['contactNumber']>[]): readonly ContactNumber[] =>
  contactTypes.flatMap((contactType) =>
    listedOrNone('contactType', numbers)
      .filter((number) => number.contactType === contactType)
      .map((number, index) => ({
        ...number,
        phoneNumber: number.phoneNumber === '*' ? undefined : number.phoneNumber,
        areaCode: number.areaCode || undefined,
        extension: number.extension || undefined,
        contactType,
        contactId: number.contactId ?? `${contactType}${index > 0 ? index + 1 : ''}`,
      })),
  );

/** The bank keeps apart what lies in what. What is empty isn't there. */
export const addressIn = ({
  countrySpecificAddress,
  ...address
}: Reply<'addressFormat/addressFormat'>): Address =>
  Object.fromEntries(Object.entries({ ...address, ...countrySpecificAddress }).filter(([, part]) => part));

function addressFor(
  addressType: string,
  {
    addressline1,
    addressline2,
    addressline3,
    addressline4,
    state,
    countryName,
    postalCode,
    ...countrySpecificAddress
  }: Address,
) {
  return {
    addressType,
    addressline1,
    addressline2,
    addressline3,
    addressline4,
    state,
    countryName,
    postalCode,
    countrySpecificAddress,
  };
}

export const changesFor = (
  { addressDetails, mailTo, ...changes }: Changes,
  types = addressTypes,
): BodyOf<'profileUpdate/updateProfile'> => ({
  ...changes,
  addressDetails: Object.entries(addressDetails).map(([kind, address]) =>
    addressFor(types[kind as AddressKind], address),
  ),
  ...(mailTo && { mailTo: types[mailTo] }),
});

/** A change of one part, as the bank takes it. */
export function changeFor({ profileUpdatePart: part, value }: Change, types = addressTypes): Change {
  if (part === 'mailTo') return { profileUpdatePart: part, value: types[value as AddressKind] };
  const kind = Object.values<string>(DemoAddressKind).includes(part) ? (part as AddressKind) : undefined;
  return kind
    ? { profileUpdatePart: types[kind], value: addressFor(types[kind], value as Address) }
    : { profileUpdatePart: part, value };
}
