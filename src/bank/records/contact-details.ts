/** How the bank reaches its customers. */
import { maybe, text, word } from '../fields';

/** What is empty isn't there. */
const part = maybe(text);

export const contactNumber = {
  /** Of this one among the customer's: he may have two mobile numbers. */
  contactId: text,
  contactType: word('Mobile', 'Home', 'Office', 'Other'),
  /** Without the plus sign. */
  phoneCountryCode: part,
  areaCode: part,
  /** "*" stands for one that the bank doesn't have. */
  phoneNumber: part,
  extension: part,
};

/** By its lines, or by what lies in what. */
export const addressParts = {
  addressline1: part,
  addressline2: part,
  addressline3: part,
  addressline4: part,
  state: part,
  countryName: part,
  postalCode: part,
  countrySpecificAddress: maybe({
    provinceCode: part,
    town: part,
    streetName: part,
    houseNumber: part,
    blockNumber: part,
    unitNumber: part,
    floorNumber: part,
    room: part,
    lane: part,
    alleyName: part,
    /** Of its place in the state's classifier. */
    kladrCode: part,
  }),
};

/**
 * "HOME_ADDRESS", "OFFICE_ADDRESS", "LEGAL_ADDRESS", "ENGLISH_ADDRESS"; for the one that the state knows
 * "REGISTERED_ADDRESS" or "CORRESPONDENCE_ADDRESS"; for one that only letters go to "COLLECTIONS_ADDRESS" or
 * "DUPLICATE_STATEMENT_ADDRESS".
 */
export const addressType = text;
