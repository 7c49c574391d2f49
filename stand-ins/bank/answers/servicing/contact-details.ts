import { addMonths, today } from '#base/days';
import type { ContactNumber, ProfileReply } from '#domains/servicing/contact-details/records';
import type { UpdateReply } from '#domains/servicing/contact-details/update-reply';
import * as v from 'valibot';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { contactDetailsOf } from '#stand-ins/bank/books/contact-details';
import type { Customer } from '#stand-ins/bank/books/customers';
import { contactRules } from '#stand-ins/bank/contact-rules';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

const text = v.optional(v.pipe(v.string(), v.maxLength(60)));
const numeral = (least: number) => v.pipe(v.string(), v.regex(/^\d*$/), v.minLength(least), v.maxLength(15));
const address = v.strictObject({
  addressline1: v.pipe(v.string(), v.nonEmpty(), v.maxLength(60)),
  addressline2: text,
  addressline3: text,
  addressline4: text,
  town: text,
  state: text,
  postalCode: text,
  countryName: text,
});
const addressKind = v.picklist(['residential', 'work', 'register', 'legal', 'emergency', 'mailing']);
const update = v.strictObject({
  emailDetails: v.strictObject({
    primary: v.optional(v.pipe(v.string(), v.email())),
    secondary: v.optional(v.union([v.literal(''), v.pipe(v.string(), v.email())])),
  }),
  contactDetails: v.array(
    v.strictObject({
      contactId: v.pipe(v.string(), v.nonEmpty()),
      contactType: v.picklist(['Mobile', 'Home', 'Office', 'Other']),
      phoneCountryCode: v.optional(numeral(1)),
      areaCode: v.optional(numeral(1)),
      /** Without it the bank forgets the number. */
      phoneNumber: v.optional(numeral(4)),
      extension: v.optional(numeral(1)),
    }),
  ),
  addressDetails: v.record(addressKind, address),
  mailTo: v.optional(addressKind),
});

/** The e-mail addresses that a customer has been asked to prove, and how often the app has asked whether he has. */
const proving = remember((_: Customer) => new Map<string, number>());

/** Customers open the link in a letter between the first and the second question. */
const isProven = (customer: Customer, email: string) => (proving(customer).get(email) ?? 0) > 1;

function showDetails({ customer, market }: ServiceCall): ProfileReply {
  const { secondaryEmail, numbers, addresses, mailTo, confirmedOn } = contactDetailsOf(customer, market);
  return {
    customerParticulars: {
      names: [{ nameType: 'LOCAL_NAME', firstName: customer.firstName, lastName: customer.lastName }],
      customerType: 'INDIVIDUAL',
      segment: customer.segment,
    },
    emails: [
      { emailType: 'PERSONAL', emailAddress: customer.contact.email },
      { emailType: 'ALTERNATE', emailAddress: secondaryEmail },
    ],
    contactNumber: [...numbers.values()],
    addressDetails: addresses,
    mailTo,
    addressUpdateAllowedFlag: true,
    phoneNumberUpdateAllowedFlag: true,
    isConfirmationDue: addMonths(confirmedOn, 12) <= today(),
  };
}

/** What speaks against a part of an update, if anything, and how it is done. */
interface Part {
  readonly name: string;
  readonly refusal?: string | false;
  readonly change: () => void;
}

/** Each part is changed or refused by itself. */
function changeDetails(call: ServiceCall): UpdateReply {
  const { emailDetails, contactDetails, addressDetails, mailTo } = v.parse(update, call.body);
  const { customer } = call;
  const details = contactDetailsOf(customer, call.market);
  const { primary, secondary } = emailDetails;
  const parts: Part[] = [];
  if (primary !== undefined)
    parts.push({
      name: 'primary',
      refusal: !isProven(customer, primary) && 'EMAIL_NOT_VERIFIED_FAILURE',
      change: () => (customer.contact.email = primary),
    });
  if (secondary !== undefined)
    parts.push({ name: 'secondary', change: () => (details.secondaryEmail = secondary) });
  for (const number of contactDetails) parts.push(numberPart(call, number));
  for (const [kind, written] of Object.entries(addressDetails))
    parts.push({
      name: kind,
      change() {
        details.addresses = { ...details.addresses, [kind]: written };
        if (kind === 'residential' && written.postalCode) customer.contact.postcode = written.postalCode;
      },
    });
  if (mailTo) {
    const isKnown = mailTo in { ...details.addresses, ...addressDetails };
    parts.push({
      name: 'mailTo',
      refusal: !isKnown && 'NO_ADDRESS_FAILURE',
      change: () => (details.mailTo = mailTo),
    });
  }
  if (parts.length === 0) throw new Refusal('NO_CHANGE', 'There is nothing to change.');
  return {
    profileUpdateStatus: parts.map(({ name, refusal, change }) => {
      if (!refusal) change();
      return { profileUpdatePart: name, profileUpdateStatusCode: refusal || 'SUCCESS' };
    }),
  };
}

/** Codes go to a mobile number, so there must be one, and no two customers may share it. */
function numberPart({ customer, customers, market }: ServiceCall, number: ContactNumber): Part {
  const { contactId, contactType, phoneNumber } = number;
  const { numbers } = contactDetailsOf(customer, market);
  const isTaken = customers
    .filter((other) => other !== customer)
    .flatMap((other) => [...contactDetailsOf(other, market).numbers.values()])
    .some((one) => one.contactType === 'Mobile' && one.phoneNumber === phoneNumber);
  return {
    name: contactId,
    refusal:
      (contactId === 'Mobile' && !phoneNumber && 'NUMBER_REQUIRED_FAILURE') ||
      (contactType === 'Mobile' && phoneNumber && isTaken && 'NUMBER_IN_USE_FAILURE'),
    change() {
      if (!phoneNumber) return void numbers.delete(contactId);
      numbers.set(contactId, number);
      if (contactId === 'Mobile') customer.contact.phone = phoneNumber;
    },
  };
}

/** How the bank reaches its customers, who can look at it and change it. */
export const contactDetails: Answers = {
  ways: [{ group: 'Services', label: 'Contact details', key: 'CONTACTDETAILS', shows: 'Contact details' }],
  markets: contactRules,
  services: {
    'getProfileDetails/contactDetails': showDetails,
    'profileUpdate/confirmProfile': ({ customer, market }) => {
      contactDetailsOf(customer, market).confirmedOn = today();
      return {};
    },
    'profileUpdate/updateProfile': protect('authentication/DemoUpdate200', changeDetails),
    'profileUpdate/sanctionCountryList': () => ({
      sanctionCountry: ['CU', 'IR', 'KP', 'SY'].map((countryCode) => ({ countryCode })),
    }),
    'emailUpdate/sendVerification': ({ customer, body }) => {
      const email = v.parse(v.pipe(v.string(), v.email()), body['emailAddress']);
      proving(customer).set(email, 0);
      customer.letters.push({
        code: 'EMAIL_VERIFICATION',
        to: email,
        language: customer.language,
        notes: {},
      });
      return {};
    },
    'emailUpdate/verificationStatus': ({ customer, body }) => {
      const email = String(body['emailAddress']);
      const asked = proving(customer).get(email);
      if (asked === undefined) throw new Refusal('NOT_ASKED', 'Nobody has written to this address.');
      proving(customer).set(email, asked + 1);
      return { isVerified: isProven(customer, email) };
    },
  },
};
