import { id, maybe, text } from '../fields';
import { addressParts, addressType, contactNumber } from '../records/contact-details';
import type { ServiceRows } from '../rows';

/** Each part is changed, or left as it was, by itself. A code with "FAILURE" in it says that it was left. */
const profileUpdateStatus = [
  {
    /** "primary" or "secondary" for an e-mail address, the type of an address, or the id of a number. */
    profileUpdatePart: text,
    profileUpdateStatusCode: text,
  },
] as const;

export const profileUpdate = {
  /** The customer says that all is still right. */
  'profileUpdate/confirmProfile': {},

  /**
   * Changes contact details, of which only what changes goes along. An e-mail address without letters, a number without
   * digits and an address without a word are ones to forget.
   */
  'profileUpdate/updateProfile': {
    body: {
      emailDetails: { primary: maybe(text), secondary: maybe(text) },
      contactDetails: [contactNumber],
      addressDetails: [{ addressType, ...addressParts }],
      mailTo: maybe(addressType),
    },
    reply: { profileUpdateStatus, CustomerProfileUpdateResponse: { profileUpdateStatus } },
    refuses: ['STEP_UP_REQUIRED'],
  },

  /** Countries that no customer may be in. */
  'profileUpdate/sanctionCountryList': { reply: { sanctionCountry: [{ countryCode: id }] } },
} as const satisfies ServiceRows;
