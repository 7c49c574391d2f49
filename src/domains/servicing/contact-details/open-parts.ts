import { layoutOf } from './addresses/layout';
import { isForeign } from './phone-number';
import type { ContactNumber, EmailKind, ProfileDetails } from './records';
import type { DemographicRules } from './rules';

/** He has to give the bank an e-mail address before he can change a number. */
export const lacksEmail = ({ email }: ProfileDetails, rules: DemographicRules): boolean =>
  rules.demographic_disableEditNumberWithoutEmail === true && !email.primary;

/** What this customer can change in the app. For the rest he calls the bank. */
export function openParts(profile: ProfileDetails, rules: DemographicRules) {
  const emails: readonly (readonly [EmailKind, boolean | undefined])[] = [
    ['primary', rules.demographic_PrimaryEmailReq && rules.demographic_EnablePrimaryEmail],
    ['secondary', rules.demographic_SecondaryEmailReq && rules.demographic_EnableSecondaryEmail],
  ];
  return {
    emails: emails.filter(([, isOpen]) => isOpen).map(([kind]) => kind),
    numbers: lacksEmail(profile, rules)
      ? []
      : profile.contactNumber.filter((number) => isNumberOpen(number, profile, rules)),
    addresses: layoutOf(profile, rules),
  };
}

export type OpenParts = ReturnType<typeof openParts>;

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
