/** How phone numbers are written and checked, for every screen and page that shows or changes one. */
import type { ContactNumber, ContactType, PhoneNumber } from './records';
import type { DemographicRules } from './rules';

/** The separator stands before the extension, which would join the number without it. */
export function phoneNumberFormatter(
  { phoneCountryCode, areaCode, phoneNumber, extension }: PhoneNumber,
  separator: string,
): string {
  return [
    phoneCountryCode && `+${phoneCountryCode}`,
    areaCode && ` (${areaCode}) `,
    // A star stands for a number that the bank doesn't have.
    phoneNumber && phoneNumber !== '*' && ` ${phoneNumber}`,
    extension && separator + extension,
  ]
    .filter(Boolean)
    .join('');
}

interface PhonePartRules {
  /** It is asked for ... */
  readonly required: boolean;
  /** ... and can't be left out. */
  readonly mandatory: boolean;
  readonly minLength: number;
  readonly maxLength: number;
  readonly doNotStartWith: readonly string[];
  readonly startWith: readonly string[];
}

const beginnings = (text = '') => text.split(',').filter(Boolean);

/** What the market wants of its own numbers. */
function getPhoneValidationsRules(kind: ContactType, rules: DemographicRules) {
  const rulesOf = (part: 'Number' | 'Area' | 'Ext'): PhonePartRules => ({
    required: rules[`demographic_${kind}${part}Required`] === true,
    mandatory: rules[`demographic_${kind}${part}Mandatory`] === true,
    minLength: rules[`demographic_${kind}${part}Min`] ?? 0,
    maxLength: rules[`demographic_${kind}${part}Max`] ?? longestNumber,
    doNotStartWith: beginnings(rules[`demographic_${kind}${part}DoNotStart`]),
    startWith: beginnings(rules[`demographic_${kind}${part}Start`]),
  });
  return { number: rulesOf('Number'), area: rulesOf('Area'), extension: rulesOf('Ext') };
}

/** Digits in any number of the world. */
const longestNumber = 15;

const notAsked: PhonePartRules = {
  required: false,
  mandatory: false,
  minLength: 0,
  maxLength: longestNumber,
  doNotStartWith: [],
  startWith: [],
};

export const isForeign = (
  { phoneCountryCode }: PhoneNumber,
  { demographic_PhoneNumberCountryCode }: DemographicRules,
): boolean => Boolean(phoneCountryCode) && phoneCountryCode !== demographic_PhoneNumberCountryCode;

/**
 * A foreign number is only known to be one. What the bank holds beside it stands there, too: it would stay with another
 * number, and lead to somebody else.
 */
export function phoneParts(number: ContactNumber, rules: DemographicRules) {
  const own = getPhoneValidationsRules(number.contactType, rules);
  const parts = isForeign(number, rules)
    ? {
        phoneNumber: { ...notAsked, mandatory: own.number.mandatory, minLength: 4 },
        areaCode: notAsked,
        extension: notAsked,
      }
    : { phoneNumber: own.number, areaCode: own.area, extension: own.extension };
  const shown = (part: 'areaCode' | 'extension') =>
    number[part] === undefined || parts[part].required ? parts[part] : { ...notAsked, required: true };
  return { ...parts, areaCode: shown('areaCode'), extension: shown('extension') };
}

/** Another country has other parts. */
export function movedTo(number: ContactNumber, phoneCountryCode: string): ContactNumber {
  if (phoneCountryCode === number.phoneCountryCode) return number;
  const { areaCode: _area, extension: _extension, ...others } = number;
  return { ...others, phoneCountryCode };
}

export const isWritten = ({ phoneNumber, areaCode, extension }: PhoneNumber): boolean =>
  Boolean(phoneNumber || areaCode || extension);

export type PhonePart = keyof ReturnType<typeof phoneParts>;
type PhoneFault = 'Empty' | 'Length' | 'Start';

function faultOf(text: string, part: PhonePartRules, isWanted: boolean): PhoneFault | undefined {
  if (!text) return isWanted ? 'Empty' : undefined;
  if (text.length < part.minLength || text.length > part.maxLength) return 'Length';
  const begins = (start: string) => text.startsWith(start);
  const isRight = part.startWith.length === 0 || part.startWith.some(begins);
  return isRight && !part.doNotStartWith.some(begins) ? undefined : 'Start';
}

/**
 * What is wrong with a number, by its part. One that may be missing can be emptied, but only as a whole. Of several
 * of one kind, the first can't be missing.
 */
export function phoneFaults(
  number: ContactNumber,
  rules: DemographicRules,
): Readonly<Partial<Record<PhonePart, PhoneFault>>> {
  const parts = phoneParts(number, rules);
  const isGiven = isWritten(number);
  const isFirst = number.contactId === number.contactType;
  const check = (part: PhonePart, isWanted: boolean) => faultOf(number[part] ?? '', parts[part], isWanted);
  const faults = {
    phoneNumber: check('phoneNumber', isGiven || (isFirst && parts.phoneNumber.mandatory)),
    areaCode: check('areaCode', isGiven && parts.areaCode.mandatory),
    extension: check('extension', isGiven && parts.extension.mandatory),
  };
  return Object.fromEntries(Object.entries(faults).filter(([, fault]) => fault));
}

/**
 * What is wrong with a part of a number shows once the customer has left that part, and else once he has left the whole
 * number. The screen that asks codes has rules of its own for it.
 */
export const judgesParts = (rules: DemographicRules, asksCodes: boolean): boolean =>
  asksCodes
    ? rules.demographic_EnableInlineValidationErrors === true || rules.demographic_CountryCode === 'AU'
    : rules.demographic_useContactComponent === true;

/** Of several of one kind, each goes by its place, too. */
export function nameOfNumber(
  { contactId, contactType }: ContactNumber,
  all: readonly ContactNumber[],
  names: Readonly<Record<ContactType, string>>,
): string {
  const alike = all.filter((one) => one.contactType === contactType);
  const place = alike.findIndex((one) => one.contactId === contactId) + 1;
  return alike.length > 1 ? `${names[contactType]} ${place}` : names[contactType];
}
