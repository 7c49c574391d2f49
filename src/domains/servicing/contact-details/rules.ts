/** What a market lets its customers change, and what it takes for a phone number, an e-mail or an address. */
import type { Document } from '#core/market/documents';
import type { ContactType } from './records';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The second set of rules holds. */
    enableWithNewDemoContactAddressUpdate: boolean;
    /**
     * The contact details have design-system pages. They ask for one proof of all changes, and addresses are written
     * by hand or from lists there: markets with a code for each change, or a search, have the container's screens.
     */
    isLumoraDemoUpdateEnabled: boolean;
  }
}

type PhonePart = 'Number' | 'Area' | 'Ext';
type PhoneRule<Property extends string> = `demographic_${ContactType}${PhonePart}${Property}`;

type PhoneRules = Partial<
  Record<PhoneRule<'Required' | 'Mandatory'>, boolean> &
    Record<PhoneRule<'Min' | 'Max'>, number> &
    /** Beginnings, with commas between them. */
    Record<PhoneRule<'DoNotStart' | 'Start'>, string>
>;

/** An absent flag is off, an absent length no limit. */
export interface DemographicRules extends Readonly<PhoneRules> {
  /** The newer of the two sets of rules holds. */
  readonly enableWithNewContactAddressUpdate?: boolean;
  /** The customer has cards only, in a market that has rules of their own for them. */
  readonly isPersonalInfoForCard?: boolean;
  /** What the profile shows is masked. */
  readonly isMasking?: boolean;
  /** Changes are made on the screen that asks a code for each. Only true counts. */
  readonly demographic_RouteTo201?: boolean;

  /** The address is shown on the form, and can be changed there. */
  readonly demographic_PrimaryEmailReq?: boolean;
  readonly demographic_SecondaryEmailReq?: boolean;
  readonly demographic_EnablePrimaryEmail?: boolean;
  readonly demographic_EnableSecondaryEmail?: boolean;
  readonly demographic_PrimaryEmailMandatory?: boolean;
  readonly demographic_EmailValidRegExp?: string;
  /** What the first matches is taken away, and the rest must not match the second. */
  readonly demographic_ExceptCharNumRegex?: string;
  readonly demographic_EmailSameCharValid?: string;

  /** The market's own dialling code. */
  readonly demographic_PhoneNumberCountryCode?: string;
  /** The phone number's country can be chosen, and foreign numbers changed. */
  readonly demographic_useContactComponent?: boolean;
  /**
   * On the screen that asks codes, what is wrong with a part of a number shows once the customer has left that part, as
   * it always does in Australia. Else it waits until he has left the whole number.
   */
  readonly demographic_EnableInlineValidationErrors?: boolean;
  /** The market: "AU". */
  readonly demographic_CountryCode?: string;
  readonly demographic_disableAddOfficeAndHomeNumber?: boolean;
  /** With the newer set of rules: foreign numbers are like any others. */
  readonly demographic_EditForeignPhoneNumbers?: boolean;
  readonly demographic_enableSanctionCountryAPIForContacts?: boolean;
  /** Design-system pages leave sanctioned countries out of all their lists. */
  readonly demographic_excludeSanctionCountry?: boolean;
  /** Numbers can't be changed before the bank has an e-mail address. */
  readonly demographic_disableEditNumberWithoutEmail?: boolean;

  /** The profile is laid out in the second way, in which the flags down to `demographic_UAEEnabled` count. */
  readonly demographic_UpdateAddressInformation?: boolean;
  /** Numbers stand there as they are dialled from abroad, and else as the customer has written them. */
  readonly demographic_showcontactNumberFormatted?: boolean;
  /** The addresses themselves show, and else only a way to change them. */
  readonly demographic_ShowAddress?: boolean;
  /** The registered address has its name above it, and so have the others where they stand in blocks. */
  readonly demographic_showRegisteredAddressTitle?: boolean;
  readonly demographic_showUpdateAddressTitle?: boolean;
  /** The postal code stands before the town. */
  readonly demographic_ShowPLAddress?: boolean;
  /** Says what the e-mail address is for, unless the form does. */
  readonly demographic_UAEEnabled?: boolean;
  readonly demographic_showDisclaimerOnEdit?: boolean;

  /** The number to call about an address is plain text: at home, at work, where he is registered, for letters. */
  readonly residentialAddress_notDisplayHiperlink?: boolean;
  readonly officeAddress_notDisplayHiperlink?: boolean;
  readonly registeredAddress_notDisplayHiperlink?: boolean;
  readonly demographic_notDisplayHiperlink?: boolean;
  /** In this app, false in the second hides where letters go. */
  readonly isKordaneApp?: boolean;
  readonly demographic_showMailingAddress?: boolean;

  /** What has changed names mobile numbers first. */
  readonly demographic_ContactNumberSequence?: boolean;
  /** It also says in full that letters go to another address. */
  readonly demographic_showResidentialAddressBlock?: boolean;

  readonly demographic_CountryName?: string;
  readonly demographic_AddressinformationReq?: boolean;
  readonly demographic_AddressinformationReqLumora?: boolean;
  /** What can't be changed here is told in a box that scrolls. */
  readonly demographic_CNEnabled?: boolean;
  readonly demographic_enableDisclaimerScroll?: boolean;
  /** Letters may go to an address of their own. */
  readonly demographic_showSecondaryAddress?: boolean;
  readonly demographic_EditForeignAddress?: boolean;
  readonly demographic_CityRequired?: boolean;
  readonly demographic_EnableCityFreeTxt?: boolean;
  readonly demographic_StateProvinceRegionRequired?: boolean;
  readonly demographic_StateProvinceRegionFreeText?: boolean;
  readonly demographic_SecondaryStateProvinceRegionFreeText?: boolean;
  readonly demographic_Addressline1MaxLength?: number;
  readonly demographic_Addressline2MaxLength?: number;
  readonly demographic_Addressline3MaxLength?: number;
  readonly demographic_Addressline4MaxLength?: number;
  readonly demographic_Addressline1SecMaxLength?: number;
  readonly demographic_Addressline2SecMaxLength?: number;
  readonly demographic_Addressline3SecMaxLength?: number;
  readonly demographic_CityMaxLength?: number;
  readonly demographic_StateProvinceRegionMaxLength?: number;
  readonly demographic_PostalCodeMaxLength?: number;
  /** No address is without a postal code: in the form's first block, and in its second. */
  readonly demographic_FirstSectionPostalCodeMandatory?: boolean;
  readonly demographic_SecondSectionPostalCodeMandatory?: boolean;

  /** Addresses stand in blocks that the customer folds and unfolds ... */
  readonly isdemographicGroupingEnabled?: boolean;
  /** ... and writes himself. Else he picks them from the state's classifier. */
  readonly demographic_EnableEditAddress?: boolean;
  readonly demographic_StateProvinceRegionMinLength?: number;
  readonly demographic_ApartmentNumberMaxLength?: number;
  readonly demographic_BlockMaxLength?: number;
  readonly demographic_HouseLength?: number;
  readonly demographic_StreetMaxLength?: number;
  readonly demographic_LaneMaxLength?: number;
  readonly demographic_AlleyMaxLength?: number;
  readonly demographic_NoMaxLength?: number;
  readonly demographic_FloorMaxLength?: number;
  readonly demographic_RoomMaxLength?: number;
  /** The heading over them has nothing to explain. */
  readonly hideHelpIcon?: boolean;
  /** Says how addresses are written. Only true counts. */
  readonly demographic_showToolTip?: boolean;
  /** Letters typed until the classifier is searched. */
  readonly minSearchLengthForKladr?: number;

  /** The customer can search for his address ... */
  readonly demographic_residentialAddressSearch?: boolean;
  /** ... which the bank then looks up: in several countries, or in Australia. */
  readonly UKBEnabled?: boolean;
  readonly sensisJwtApproach?: boolean;
  /** Or the app asks a partner itself, whose address this is, in Base64. */
  readonly request_address?: string;
}

type RuleSets = Partial<
  Record<
    'demographicRule' | 'demographicRuleV2' | 'demographicRuleForCard',
    { readonly rules?: readonly DemographicRules[] }
  >
>;

/** The one set of rules in the market's document that holds. Those for customers with cards only come on top. */
export function demoRulesIn(
  document: Document,
  {
    isNew,
    isPersonalInfoForCard = false,
  }: { readonly isNew: boolean; readonly isPersonalInfoForCard?: boolean },
): DemographicRules {
  const { demographicRule, demographicRuleV2, demographicRuleForCard } = document as RuleSets;
  if (isPersonalInfoForCard)
    return withDigits({
      ...demographicRule?.rules?.[0],
      ...demographicRuleForCard?.rules?.[0],
      isPersonalInfoForCard,
    });
  return withDigits(
    isNew
      ? { ...demographicRuleV2?.rules?.[0], enableWithNewContactAddressUpdate: true }
      : (demographicRule?.rules?.[0] ?? {}),
  );
}

/** A market may write a dialling code, or the digits that a number begins with, as a number. */
const withDigits = (rules: DemographicRules): DemographicRules =>
  Object.fromEntries(
    Object.entries(rules).map(([name, rule]: [string, unknown]) => [
      name,
      typeof rule === 'number' && /(CountryCode|Start)$/.test(name) ? String(rule) : rule,
    ]),
  );
