/** Makes of the bank's reply what screens show and change. */
import { joined } from '#base/text';
import { contactTypes, type ProfileDetails, type ProfileReply } from './records';
import type { DemographicRules } from './rules';

/** What the customer may see and change now, and how. */
export interface Held {
  readonly profile: ProfileDetails;
  readonly rules: DemographicRules;
}

/** What the customer may still add stands among his numbers as one without digits. */
export function profileOf(
  { customerParticulars, emails, contactNumber, ...profile }: ProfileReply,
  rules: DemographicRules,
): ProfileDetails {
  const name = customerParticulars.names.findLast(({ nameType }) => nameType === 'LOCAL_NAME');
  const emailOf = (isAlternate: boolean) =>
    emails.find(({ emailType, emailAddress }) => emailAddress && (emailType === 'ALTERNATE') === isAlternate)
      ?.emailAddress ?? '';
  return {
    ...profile,
    customerName: joined(' ', name?.firstName, name?.lastName),
    email: { primary: emailOf(false), secondary: emailOf(true) },
    contactNumber: contactTypes.flatMap((contactType) => {
      const known = contactNumber.filter((number) => number.contactType === contactType);
      const isWanted = known.length === 0 && rules[`demographic_${contactType}NumberRequired`];
      const phoneCountryCode = rules.demographic_PhoneNumberCountryCode;
      return isWanted ? [{ contactId: contactType, contactType, phoneCountryCode }] : known;
    }),
  };
}

/** In Taiwan it depends on who the customer is. The rules of others stay as they are. */
export function checkForTWSegmentation(
  reply: ProfileReply,
  rules: DemographicRules,
): readonly [ProfileReply, DemographicRules] {
  const { customerType, segment } = reply.customerParticulars;
  const isCompany = customerType !== undefined && customerType.toLowerCase() !== 'individual';
  if (!isCompany && segment?.toUpperCase() !== 'OBU') return [reply, rules];
  const withoutAddresses = { ...reply, addressUpdateAllowedFlag: false };
  if (!isCompany) return [withoutAddresses, rules];
  return [
    withoutAddresses,
    {
      ...rules,
      demographic_HomeNumberRequired: false,
      demographic_OfficeNumberRequired: false,
      demographic_OtherNumberRequired: false,
    },
  ];
}
