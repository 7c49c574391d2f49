import { layoutOf } from './addresses/layout';
import { isForeign } from './phone-number';
import type { Held } from './profile';
import type { ContactNumber, EmailKind, ProfileDetails } from './records';
import type { DemographicRules } from './rules';

/** He has to give the bank an e-mail address before he can change a number. */
export const lacksEmail = ({ profile, rules }: Held): boolean =>
  rules.demographic_disableEditNumberWithoutEmail === true && !profile.email.primary;

/** What this customer can change in the app. For the rest he calls the bank. */
export function openParts(held: Held) {
  const { profile, rules } = held;
  const emails: readonly (readonly [EmailKind, boolean | undefined])[] = [
    ['primary', rules.demographic_PrimaryEmailReq && rules.demographic_EnablePrimaryEmail],
    ['secondary', rules.demographic_SecondaryEmailReq && rules.demographic_EnableSecondaryEmail],
  ];
  return {
    emails: emails.filter(([, isOpen]) => isOpen).map(([kind]) => kind),
    numbers: lacksEmail(held)
      ? []
      : profile.contactNumber.filter((number) => isNumberOpen(number, profile, rules)),
    addresses: layoutOf(profile, rules),
  };
}

export type OpenParts = ReturnType<typeof openParts>;

export function isAnyOpen(held: Held): boolean {
  const { emails, numbers, addresses } = openParts(held);
  return emails.length + numbers.length + addresses.blocks.length > 0;
}

/** What the form shows: what can be changed there, and what the customer can only read. */
export function shownParts({ profile: { email, contactNumber }, rules }: Held, open: OpenParts) {
  const isAskedFor = {
    primary: rules.demographic_PrimaryEmailReq,
    secondary: rules.demographic_SecondaryEmailReq,
  };
  const emails = (['primary', 'secondary'] as const).filter((kind) => isAskedFor[kind]);
  return {
    emails: emails.filter((kind) => email[kind] || open.emails.includes(kind)),
    numbers: contactNumber.filter(
      (number) => open.numbers.includes(number) || (number.phoneNumber && isReadThere(number, rules)),
    ),
  };
}

/** Foreign numbers show only where their country does, and Russian mobile numbers only where they can be changed. */
const isReadThere = (number: ContactNumber, rules: DemographicRules): boolean =>
  isForeign(number, rules)
    ? rules.demographic_useContactComponent === true
    : rules.demographic_CountryName !== 'Russia' || number.contactType !== 'Mobile';

function isNumberOpen(
  number: ContactNumber,
  { phoneNumberUpdateAllowedFlag: isAllowed }: ProfileDetails,
  rules: DemographicRules,
): boolean {
  if (!rules[`demographic_${number.contactType}NumberRequired`]) return false;
  if (!number.phoneNumber && rules.demographic_disableAddOfficeAndHomeNumber) return false;
  // Else only who can choose a country can write a foreign number.
  const isLikeAnyOther = rules.enableWithNewContactAddressUpdate && rules.demographic_EditForeignPhoneNumbers;
  if (isForeign(number, rules) && !rules.demographic_useContactComponent && !isLikeAnyOther) return false;
  // Russian banks may change a mobile number only where they are told so.
  if (rules.demographic_CountryName === 'Russia')
    return number.contactType !== 'Mobile' || isAllowed === true;
  return isAllowed !== false;
}
