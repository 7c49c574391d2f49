/** Which addresses the customer can change, and by which fields: a table for each way in which markets write them. */
import { type Address, type AddressKind, DemoAddressKind, type ProfileDetails } from '../records';
import type { DemographicRules } from '../rules';
import type { Texts } from '../texts';

type FormTexts = Texts['DemoUpdate200'];

export interface AddressField {
  /** The name under which it is stored. */
  readonly api: keyof Address;
  readonly label: keyof FormTexts & `Lbl_${string}`;
  /** Most characters. */
  readonly limit?: number;
  /** The list that it is picked from. Without one it is typed. */
  readonly list?: 'countries' | 'states';
  readonly isOptional?: boolean;
  /** Only addresses in the market's own country have it. */
  readonly isLocal?: boolean;
  /** What no longer fits once this has changed. */
  readonly clears?: readonly (keyof Address)[];
}

export interface AddressBlock {
  readonly kind: AddressKind;
  readonly title: keyof FormTexts & `Hdr_${string}`;
  readonly fields: readonly AddressField[];
  /** Its switch says which address gets the bank's letters. */
  readonly mailSwitch?: { readonly on: AddressKind; readonly off: AddressKind };
}

export interface AddressLayout {
  readonly blocks: readonly AddressBlock[];
  /** The customer says which of the blocks he wants to see. */
  readonly showsOne?: boolean;
}

const { residential, work, mailing } = DemoAddressKind;

const lines = (...limits: readonly (number | undefined)[]): readonly AddressField[] =>
  ([1, 2, 3, 4] as const).map((line, index) => ({
    api: `addressline${line}`,
    label: `Lbl_DemoEdit_AddressLIne${line}`,
    limit: limits[index],
    isOptional: line > 1,
  }));

function townAndState(rules: DemographicRules, isTyped = false): readonly AddressField[] {
  const town: AddressField = {
    api: 'town',
    label: 'Lbl_DemoEdit_TownCityDistrict',
    limit: rules.demographic_CityMaxLength,
  };
  const state: AddressField = isTyped
    ? {
        api: 'state',
        label: 'Lbl_DemoEdit_StateProvinceRegionInput',
        limit: rules.demographic_StateProvinceRegionMaxLength,
      }
    : { api: 'state', label: 'Lbl_DemoEdit_StateProvinceRegionSel', list: 'states', isLocal: true };
  return [
    ...(rules.demographic_CityRequired && rules.demographic_EnableCityFreeTxt ? [town] : []),
    ...(rules.demographic_StateProvinceRegionRequired ? [state] : []),
  ];
}

const country: AddressField = {
  api: 'countryName',
  label: 'Lbl_DemoEdit_Country',
  list: 'countries',
  clears: ['state'],
};

/** The home address, and one for letters where that is another. */
const withMailingAddress = (rules: DemographicRules): AddressLayout => ({
  blocks: [
    {
      kind: residential,
      title: 'Hdr_DemoEdit_residential',
      fields: [
        country,
        ...lines(
          rules.demographic_Addressline1MaxLength,
          rules.demographic_Addressline2MaxLength,
          rules.demographic_Addressline3MaxLength,
          rules.demographic_Addressline4MaxLength,
        ),
        ...townAndState(rules, rules.demographic_StateProvinceRegionFreeText),
      ],
      mailSwitch: { on: mailing, off: residential },
    },
    {
      kind: mailing,
      title: 'Hdr_DemoEdit_mailing',
      fields: [
        country,
        ...lines(
          rules.demographic_Addressline1SecMaxLength,
          rules.demographic_Addressline2SecMaxLength,
          rules.demographic_Addressline3SecMaxLength,
          rules.demographic_Addressline4MaxLength,
        ),
        ...townAndState(rules, rules.demographic_SecondaryStateProvinceRegionFreeText),
      ],
    },
  ],
});

/** The home or the office address, always in the market's own country. */
function homeOrOffice(rules: DemographicRules): AddressLayout {
  const fields: readonly AddressField[] = [
    ...lines(
      rules.demographic_Addressline1MaxLength,
      rules.demographic_Addressline2MaxLength,
      rules.demographic_Addressline3MaxLength,
      rules.demographic_Addressline4MaxLength,
    ),
    ...townAndState(rules, rules.demographic_StateProvinceRegionFreeText),
    {
      api: 'postalCode',
      label: 'Lbl_DemoEdit_ZipPostalCode',
      limit: rules.demographic_PostalCodeMaxLength,
    },
  ];
  return {
    blocks: [
      { kind: residential, title: 'Hdr_DemoEdit_residential', fields },
      { kind: work, title: 'Hdr_DemoEdit_work', fields },
    ],
    showsOne: true,
  };
}

/** Nothing where addresses can't be changed in the app. */
export function layoutOf(
  { addressUpdateAllowedFlag, addressDetails }: ProfileDetails,
  rules: DemographicRules,
): AddressLayout {
  const isOpen = rules.demographic_AddressinformationReq || rules.demographic_AddressinformationReqLumora;
  const isAbroad = Object.values(addressDetails).some((address) => !isLocal(address, rules));
  if (!isOpen || addressUpdateAllowedFlag === false || (isAbroad && !rules.demographic_EditForeignAddress))
    return { blocks: [] };
  return rules.demographic_showSecondaryAddress ? withMailingAddress(rules) : homeOrOffice(rules);
}

const isLocal = ({ countryName }: Address, { demographic_CountryName: own }: DemographicRules) =>
  !countryName || countryName === own;

export const fieldsFor = (
  { fields }: AddressBlock,
  address: Address,
  rules: DemographicRules,
): readonly AddressField[] => fields.filter((field) => !field.isLocal || isLocal(address, rules));

export type AddressFault = 'Empty' | 'Length';

export function addressFault(field: AddressField, address: Address): AddressFault | undefined {
  const text = address[field.api]?.trim() ?? '';
  if (!text) return field.isOptional ? undefined : 'Empty';
  return text.length > (field.limit ?? Infinity) ? 'Length' : undefined;
}
