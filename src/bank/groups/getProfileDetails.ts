import { flag, loose, text } from '../fields';
import { addressParts, addressType, contactNumber } from '../records/contact-details';
import type { ServiceRows } from '../rows';

export const getProfileDetails = {
  /** The customer's profile as it is now, for his phone alone to read: JSON, once it is opened. */
  'getProfileDetails/getCustomerProfile': { reply: { encryptedValue: text } },

  /** How the bank reaches him. */
  'getProfileDetails/contactDetails': {
    reply: {
      customerParticulars: {
        /** "LOCAL_NAME": as he writes it himself. */
        names: [{ nameType: text, firstName: text, lastName: text }],
        customerType: text,
        segment: text,
      },
      /** "ALTERNATE": the secondary one. */
      emails: [{ emailType: text, emailAddress: text }],
      contactNumber: [contactNumber],
      /** With a word about the address, as what else goes there. One for letters can be the same as the one at home. */
      addressDetails: [{ addressType, disclaimerTxt1: text, sameAsResidential: loose, ...addressParts }],
      /** Which of the addresses gets the bank's letters. */
      mailTo: addressType,
      /** Only false forbids it. */
      addressUpdateAllowedFlag: flag,
      phoneNumberUpdateAllowedFlag: loose,
      /** A year has gone by since he last said that all this is right. */
      isConfirmationDue: flag,
    },
  },
} as const satisfies ServiceRows;
