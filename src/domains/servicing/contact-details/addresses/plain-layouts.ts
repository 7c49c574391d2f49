/** Addresses by their lines. */
import { DemoAddressKind } from '../records';
import type { DemographicRules } from '../rules';
import { type AddressField, type AddressLayout, country, lines, postalCode } from './fields';

const { residential, work, mailing } = DemoAddressKind;

/**
 * What tells one picked state from another: its label and the list behind it.
 */
type PickedState = Pick<AddressField, 'label' | 'list'>;

/**
 * The choice for markets other than Hong Kong, whatever label the caller gives for territories.
 */
const fromStates: PickedState = { label: 'Lbl_DemoEdit_StateProvinceRegionSel', list: 'states' };

/** Hong Kong has territories in place of states. */
const stateOf = (
  { demographic_CountryName: market }: DemographicRules,
  label: AddressField['label'],
): PickedState => (market === 'Hong Kong' ? { label, list: 'territories' } : fromStates);

/**
 * The town and the state, as far as the market asks for them. A rule that is undefined counts as
 * `isTyped = false`, so the state is picked from a list unless the market says otherwise. The
 * territory label has an effect only in Hong Kong, and only where the state is picked.
 */
function townAndState(
  rules: DemographicRules,
  isTyped = false,
  territoryLabel: AddressField['label'] = 'Lbl_DemoEdit_SelectTerritory',
): readonly AddressField[] {
  const town: AddressField = {
    api: 'town',
    label: 'Lbl_DemoEdit_TownCityDistrict',
    limit: rules.demographic_CityMaxLength,
  };
  // Used twice: for local addresses where the state is typed, and for foreign ones in either case.
  const typedState: AddressField = {
    api: 'state',
    label: 'Lbl_DemoEdit_StateProvinceRegionInput',
    limit: rules.demographic_StateProvinceRegionMaxLength,
  };
  const state: AddressField = isTyped ? typedState : { api: 'state', ...stateOf(rules, territoryLabel) };
  // Not every country has states, and none has those of the market's list.
  const states = [
    { ...state, isLocal: true },
    { ...typedState, isForeign: true, isOptional: true },
  ];
  // The town needs both of its rules. The state comes as a pair, one field marked local and one
  // foreign, both writing to `state`; with neither rule set, the result is empty.
  return [
    ...(rules.demographic_CityRequired && rules.demographic_EnableCityFreeTxt ? [town] : []),
    ...(rules.demographic_StateProvinceRegionRequired ? states : []),
  ];
}

/**
 * Takes the place of the changeable country where foreign addresses can't be edited.
 */
const ownCountry: AddressField = {
  api: 'countryName',
  label: 'Lbl_DemoEdit_Country',
  isFixed: true,
  isOptional: true,
};

/**
 * Both blocks of `withMailingAddress` ask here, so home and letters follow the same rule for the
 * country.
 */
const countryOf = (rules: DemographicRules): AddressField =>
  rules.demographic_EditForeignAddress ? country : ownCountry;

/** Some markets have none, but most countries do. */
const postalCodeIfAny = (rules: DemographicRules, section: 'First' | 'Second'): AddressField => ({
  ...postalCode(rules, section),
  isForeign: !rules.demographic_PostalCodeMaxLength,
});

/** The home address, and one for letters where that is another. */
export const withMailingAddress = (rules: DemographicRules): AddressLayout => ({
  blocks: [
    {
      kind: residential,
      title: 'Hdr_DemoEdit_residential',
      isSearched: true,
      fields: [
        countryOf(rules),
        ...lines(
          rules.demographic_Addressline1MaxLength,
          rules.demographic_Addressline2MaxLength,
          rules.demographic_Addressline3MaxLength,
          rules.demographic_Addressline4MaxLength,
        ),
        ...townAndState(rules, rules.demographic_StateProvinceRegionFreeText),
        postalCodeIfAny(rules, 'First'),
      ],
      mailSwitch: { on: mailing, off: residential },
    },
    {
      kind: mailing,
      title: 'Hdr_DemoEdit_mailing',
      isSearched: true,
      fields: [
        countryOf(rules),
        ...lines(
          rules.demographic_Addressline1SecMaxLength,
          rules.demographic_Addressline2SecMaxLength,
          rules.demographic_Addressline3SecMaxLength,
          rules.demographic_Addressline4MaxLength,
        ),
        ...townAndState(
          rules,
          rules.demographic_SecondaryStateProvinceRegionFreeText,
          'Txt_DemoEdit_SelectATerritory',
        ),
        postalCodeIfAny(rules, 'Second'),
      ],
    },
  ],
});

/** The home or the office address, always in the market's own country. */
export function homeOrOffice(rules: DemographicRules): AddressLayout {
  // The section makes a difference to the postal code only. Lines, town and state have the same
  // limits at home and at the office, unlike in `withMailingAddress`, where the address for
  // letters has rules of its own.
  const fieldsOf = (section: 'First' | 'Second'): readonly AddressField[] => [
    ...lines(
      rules.demographic_Addressline1MaxLength,
      rules.demographic_Addressline2MaxLength,
      rules.demographic_Addressline3MaxLength,
      rules.demographic_Addressline4MaxLength,
    ),
    ...townAndState(rules, rules.demographic_StateProvinceRegionFreeText),
    postalCode(rules, section),
  ];
  // Only the office is optional, and neither block has a switch for letters.
  return {
    blocks: [
      { kind: residential, title: 'Hdr_DemoEdit_residential', fields: fieldsOf('First') },
      { kind: work, title: 'Hdr_DemoEdit_work', fields: fieldsOf('Second'), isOptional: true },
    ],
    showsOne: true,
  };
}
