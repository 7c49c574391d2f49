/*
 * Shows a customer's contact details and changes them part by part. changeDetails cuts an update
 * into parts, each with its own change, and runs them in order; a refused part doesn't hold back
 * the others. Where the market asks for codes, a part has to be confirmed beforehand for the same
 * name and value; elsewhere a new main e-mail address has to be proven by a link. The main phone
 * number and the home postcode are held on customer.contact as well, so a change writes to both
 * places.
 */
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import { addMonths, today } from '#base/days';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import {
  type Address,
  type AddressKind,
  addressView,
  contactDetailsOf,
  type ContactNumber,
  isMobileTaken,
} from '#stand-ins/bank/books/contact-details';
import { type Customer, writeTo } from '#stand-ins/bank/books/customers';
import { isConfirmed, sendCode, sendCodeTo, takeCode } from '#stand-ins/bank/change-codes';
import { isClassified } from '#stand-ins/bank/classifier';
import { maskPhone } from '#stand-ins/bank/code-by-message';
import { asksCodes, contactRules } from '#stand-ins/bank/contact-rules';
import { countryOf } from '#stand-ins/bank/markets';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

const text = v.optional(v.pipe(v.string(), v.maxLength(60)));
/**
 * The pattern lets empty text through, so it is the least length that refuses it. numeral(4) takes
 * '1234' and refuses '123' and '+1234'.
 */
const numeral = (least: number) => v.pipe(v.string(), v.regex(/^\d*$/), v.minLength(least), v.maxLength(15));
/** How the books name each type of address. */
const kinds = {
  HOME_ADDRESS: 'residential',
  OFFICE_ADDRESS: 'work',
  REGISTERED_ADDRESS: 'register',
  LEGAL_ADDRESS: 'legal',
  ENGLISH_ADDRESS: 'emergency',
  COLLECTIONS_ADDRESS: 'mailing',
} as const satisfies Readonly<Record<string, AddressKind>>;
type AddressType = keyof typeof kinds;
const addressTypes = Object.keys(kinds) as AddressType[];
/**
 * The way back from the books to the app: 'mailing' gives COLLECTIONS_ADDRESS.
 */
const typeOf = (kind: AddressKind) => addressTypes.find((type) => kinds[type] === kind);

const addressType = v.picklist(addressTypes);
/** Without a word in it, the bank forgets it. */
const address = v.strictObject({
  addressType,
  addressline1: text,
  addressline2: text,
  addressline3: text,
  addressline4: text,
  state: text,
  countryName: text,
  postalCode: text,
  countrySpecificAddress: v.optional(
    v.strictObject({
      provinceCode: text,
      town: text,
      streetName: text,
      houseNumber: text,
      blockNumber: text,
      unitNumber: text,
      floorNumber: text,
      room: text,
      lane: text,
      alleyName: text,
      kladrCode: text,
    }),
  ),
});
/** People have all kinds of names, with an apostrophe or in letters of their own. */
const emailAddress = v.pipe(v.string(), v.regex(/^.+@[^\s@]+$/));
/**
 * The objects are strict, so one unknown field refuses the whole update before anything is
 * changed. Empty text is allowed for the secondary e-mail address, where it clears it, but not for
 * the primary one.
 */
const update = v.strictObject({
  emailDetails: v.strictObject({
    primary: v.optional(emailAddress),
    secondary: v.optional(v.union([v.literal(''), emailAddress])),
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
  addressDetails: v.array(address),
  mailTo: v.optional(addressType),
});

/**
 * Sending a code and checking it parse the same shape, since a code belongs to a part and its
 * value together. Other fields, such as otp, are dropped by v.object.
 */
const newValue = v.object({
  profileUpdatePart: v.pipe(v.string(), v.nonEmpty()),
  value: v.union([v.string(), v.record(v.string(), v.unknown())]),
});
const withNumber = v.object({ contactType: v.literal('Mobile'), phoneNumber: v.string() });

/** The e-mail addresses that a customer has been asked to prove, and how often the app has asked whether he has. */
const proving = remember((_: Customer) => new Map<string, number>());

/** Customers open the link in a letter between the first and the second question. */
const isProven = (customer: Customer, email: string) => (proving(customer).get(email) ?? 0) > 1;

function showDetails({ customer, market }: ServiceCall): Answer<'getProfileDetails/contactDetails'> {
  const { secondaryEmail, numbers, addresses, mailTo, confirmedOn } = contactDetailsOf(customer, market);
  // Confirming falls due on the very day twelve months after confirmedOn, as the comparison
  // includes that day. The remark on new cards goes only with the address that letters go to, and
  // only in HK.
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
    addressDetails: Object.entries(addresses).map(([kind, one]) => ({
      addressType: typeOf(kind as AddressKind),
      disclaimerTxt1:
        countryOf(market) === 'HK' && kind === mailTo
          ? 'We send new cards where your letters go.'
          : undefined,
      ...addressView(one),
    })),
    mailTo: typeOf(mailTo),
    addressUpdateAllowedFlag: true,
    phoneNumberUpdateAllowedFlag: true,
    isConfirmationDue: addMonths(confirmedOn, 12) <= today(),
  };
}

/** What speaks against a part of an update, if anything, and how it is done. */
interface Part {
  /**
   * Goes back to the app as profileUpdatePart and, together with value, says which confirmation is
   * looked for.
   */
  readonly name: string;
  readonly value: string | object;
  /**
   * Undefined or false means that nothing speaks against it. It is a function because the answer
   * can depend on what the parts before it have changed.
   */
  readonly refusal?: () => string | false | undefined;
  readonly change: () => void;
}

/** Each part is changed or refused by itself. */
function changeDetails(call: ServiceCall): Answer<'profileUpdate/updateProfile'> {
  const { emailDetails, contactDetails, addressDetails, mailTo } = v.parse(update, call.body);
  const { customer } = call;
  const details = contactDetailsOf(customer, call.market);
  const { primary, secondary } = emailDetails;
  const parts: Part[] = [];
  if (primary !== undefined)
    parts.push({
      name: 'primary',
      value: primary,
      // Where codes are asked for, the code is the proof and the link isn't needed.
      refusal: () => !asksCodes(call.market) && !isProven(customer, primary) && 'EMAIL_NOT_VERIFIED_FAILURE',
      change: () => (customer.contact.email = primary),
    });
  // Compared with undefined, as empty text is a real value here and must not be skipped.
  if (secondary !== undefined)
    parts.push({ name: 'secondary', value: secondary, change: () => (details.secondaryEmail = secondary) });
  for (const number of contactDetails) parts.push(numberPart(call, number));
  // The kind chosen in this request counts before the stored one, so faultOf measures the
  // addresses against the new choice.
  const letterbox = mailTo ? kinds[mailTo] : details.mailTo;
  for (const written of addressDetails) {
    const kind = kinds[written.addressType];
    const whole = flat(written);
    parts.push({
      name: written.addressType,
      value: written,
      refusal: () => faultOf(kind, whole, letterbox),
      change() {
        const { [kind]: _, ...others } = details.addresses;
        // An address is replaced as a whole: lines missing from the request are gone, not kept
        // from the old one.
        details.addresses = isBlank(whole) ? others : { ...others, [kind]: whole };
        // The postcode on the customer follows the home address; without a new one the old one
        // stays.
        if (kind === 'residential' && whole.postalCode) customer.contact.postcode = whole.postalCode;
      },
    });
  }
  // After the addresses: perhaps one of them has only just come in.
  if (mailTo)
    parts.push({
      name: 'mailTo',
      value: mailTo,
      refusal: () => !(letterbox in details.addresses) && 'NO_ADDRESS_FAILURE',
      change: () => (details.mailTo = letterbox),
    });
  if (parts.length === 0) throw new Refusal('NO_CHANGE', 'There is nothing to change.');
  // The code for a new address is good for the letters that go there, too.
  const hasCode = ({ name, value }: Part) =>
    !asksCodes(call.market) ||
    (name === 'mailTo' && addressDetails.some((one) => one.addressType === mailTo)) ||
    isConfirmed(call, { profileUpdatePart: name, value });
  return {
    profileUpdateStatus: parts.map((part) => {
      // Confirmation is looked at first, so the refusal of an unconfirmed part isn't even asked
      // for.
      const refusal = hasCode(part) ? part.refusal?.() : 'NOT_CONFIRMED_FAILURE';
      // Done at once, before the next part is examined, which is how mailTo can find an address
      // from the same update.
      if (!refusal) part.change();
      return { profileUpdatePart: part.name, profileUpdateStatusCode: refusal || 'SUCCESS' };
    }),
  };
}

/** All parts beside each other. */
const flat = ({
  addressType: _,
  countrySpecificAddress,
  ...lines
}: v.InferOutput<typeof address>): Address => ({ ...lines, ...countrySpecificAddress });

/**
 * A field that wasn't sent has no key, so a request with just the addressType is blank. An
 * addressline1 of '' does have one, so it goes on to the street check in faultOf instead of
 * deleting the address.
 */
const isBlank = (written: Address) => Object.keys(written).length === 0;

/** Letters have to arrive, and the state knows all addresses of its country. */
function faultOf(kind: AddressKind, written: Address, mailTo: AddressKind): string | false {
  // Comes before the check for blank, so this address can't be emptied either.
  if (kind === 'register') return 'REGISTERED_BY_THE_STATE_FAILURE';
  // Blank means delete, which is allowed except for the address that letters go to.
  if (isBlank(written)) return kind === mailTo && 'ADDRESS_REQUIRED_FAILURE';
  if (!written.addressline1 && !written.streetName) return 'STREET_REQUIRED_FAILURE';
  return written.countryName === 'Russia' && !isClassified(written) && 'UNKNOWN_ADDRESS_FAILURE';
}

/** A new number or e-mail address is confirmed there, all else at the number that the bank has. */
function sendOwnCode(call: ServiceCall) {
  const { customer } = call;
  const change = v.parse(newValue, call.body);
  const { profileUpdatePart: part, value } = change;
  if (part === 'primary' || part === 'secondary') {
    // Clearing the secondary address leaves nothing to write to, so the code for that goes to the
    // main address.
    const to = typeof value === 'string' && value ? value : customer.contact.email;
    sendCodeTo(call, to, change);
    return { sentTo: to };
  }
  sendCode(call, change);
  // Matches only a mobile entry that carries a number. For the removal of one, or for a new postal
  // address, the answer names the number that the customer has now.
  const { phoneNumber } = v.is(withNumber, value) ? value : { phoneNumber: customer.contact.phone };
  return { sentTo: maskPhone(phoneNumber) };
}

/** Codes go to a mobile number, so there must be one. */
function numberPart(call: ServiceCall, number: ContactNumber): Part {
  const { customer, market } = call;
  const { contactId, contactType, phoneNumber } = number;
  const { numbers } = contactDetailsOf(customer, market);
  return {
    name: contactId,
    value: number,
    // contactId says which entry it is, contactType of what sort. A further mobile number may be
    // removed, the entry called 'Mobile' may not, and the check for a number in use covers both.
    refusal: () =>
      (contactId === 'Mobile' && !phoneNumber && 'NUMBER_REQUIRED_FAILURE') ||
      (contactType === 'Mobile' && phoneNumber && isMobileTaken(call, number) && 'NUMBER_IN_USE_FAILURE'),
    change() {
      // An entry without a number is a request to delete it.
      if (!phoneNumber) return void numbers.delete(contactId);
      numbers.set(contactId, number);
      // Only this entry is the phone on the customer, which sendOwnCode names for changes without
      // a new mobile number.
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
    'demoUpdateOtpVerification/generateOtpByFunction': sendOwnCode,
    'demoUpdateOtpVerification/validateOtpByFunction': (call) => {
      takeCode(call, v.parse(newValue, call.body), String(call.body['otp']));
      return {};
    },
    'emailUpdate/sendVerification': ({ customer, body }) => {
      const email = v.parse(emailAddress, body['emailAddress']);
      // Goes back to 0 when another letter is asked for, so earlier questions no longer count.
      proving(customer).set(email, 0);
      writeTo(customer, email, 'EMAIL_VERIFICATION');
      return {};
    },
    'emailUpdate/verificationStatus': ({ customer, body }) => {
      const email = String(body['emailAddress']);
      const asked = proving(customer).get(email);
      if (asked === undefined) throw new Refusal('NOT_ASKED', 'Nobody has written to this address.');
      // Counted before isProven looks: the first question makes 1 and answers false, the second
      // makes 2 and answers true.
      proving(customer).set(email, asked + 1);
      return { isVerified: isProven(customer, email) };
    },
  },
};
