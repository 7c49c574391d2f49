/** Which addresses the customer can change, and how his market writes them. */
import type { ProfileDetails } from '../records';
import type { DemographicRules } from '../rules';
import { type AddressLayout, isLocal } from './fields';
import { byClassifier, homeAndEnglish, homeWorkAndLegal } from './folded-layouts';
import { homeOrOffice, withMailingAddress } from './plain-layouts';

/** Nothing where addresses can't be changed in the app. */
export function layoutOf(
  { addressUpdateAllowedFlag, addressDetails }: ProfileDetails,
  rules: DemographicRules,
): AddressLayout {
  const isOpen = rules.demographic_AddressinformationReq || rules.demographic_AddressinformationReqLumora;
  // An office may be anywhere.
  const { work: _, ...own } = addressDetails;
  const isAbroad = Object.values(own).some((address) => !isLocal(address, rules));
  if (!isOpen || addressUpdateAllowedFlag === false || (isAbroad && !rules.demographic_EditForeignAddress))
    return { blocks: [] };
  if (rules.demographic_CountryName === 'Taiwan') return homeWorkAndLegal(rules);
  if (rules.isdemographicGroupingEnabled)
    return rules.demographic_EnableEditAddress ? homeAndEnglish(rules) : byClassifier(rules);
  return rules.demographic_showSecondaryAddress ? withMailingAddress(rules) : homeOrOffice(rules);
}
