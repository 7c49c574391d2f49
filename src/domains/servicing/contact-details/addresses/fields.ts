/** What an address is made of on a form: blocks of fields, and what is wrong with what stands there. */
import { isSame } from '#base/same';
import { fillIn } from '#base/text';
import type { Address, AddressKind } from '../records';
import type { DemographicRules } from '../rules';
import type { Texts } from '../texts';
import type { KladrLevel } from './classifier';

type FormTexts = Texts['DemoUpdate_200'];

export interface AddressField {
  /** The name under which it is stored. */
  readonly api: keyof Address;
  readonly label: keyof FormTexts & (`Lbl_${string}` | 'Txt_DemoEdit_SelectATerritory');
  /** Most characters, and fewest. */
  readonly limit?: number;
  readonly least?: number;
  /** The list that it is picked from. Without one, or where it knows nothing of the place, it is typed. */
  readonly list?:
    | 'countries'
    | 'states'
    | 'territories'
    | 'statesAnywhere'
    | 'townsAnywhere'
    | 'provinces'
    | 'towns'
    | 'streets';
  /** Or where the classifier has it. */
  readonly level?: KladrLevel;
  readonly isOptional?: boolean;
  /** It stands there for the customer to see. */
  readonly isFixed?: boolean;
  /** It comes from the search, unless the customer's address isn't found there. */
  readonly isFound?: boolean;
  /** Only addresses in the market's own country have it ... */
  readonly isLocal?: boolean;
  /** ... or only those in other countries. */
  readonly isForeign?: boolean;
  /** What no longer fits once this has changed. */
  readonly clears?: readonly (keyof Address)[];
}

/** Where letters go with it on, and with it off. */
export interface MailSwitch {
  readonly on: AddressKind;
  readonly off?: AddressKind;
}

export interface AddressBlock {
  readonly kind: AddressKind;
  readonly title: keyof FormTexts & (`Hdr_${string}` | `${string}_Title`);
  readonly fields: readonly AddressField[];
  /** It can be searched for where the market and its country allow it. */
  readonly isSearched?: boolean;
  /** The customer may have no such address. */
  readonly isOptional?: boolean;
  /** Its switch says which address gets the bank's letters. */
  readonly mailSwitch?: MailSwitch;
}

export interface AddressLayout {
  readonly blocks: readonly AddressBlock[];
  /** The customer says which of the blocks he wants to see. */
  readonly showsOne?: boolean;
  /** He unfolds those that he wants to see. */
  readonly isFolded?: boolean;
}

export const lines = (...limits: readonly (number | undefined)[]): readonly AddressField[] =>
  ([1, 2, 3, 4] as const).map((line, index) => ({
    api: `addressline${line}`,
    label: `Lbl_DemoEdit_AddressLIne${line}`,
    limit: limits[index],
    isOptional: line > 1,
  }));

export const country: AddressField = {
  api: 'countryName',
  label: 'Lbl_DemoEdit_Country',
  list: 'countries',
  clears: ['state', 'town', 'postalCode'],
};

export const postalCode = (rules: DemographicRules, section: 'First' | 'Second'): AddressField => ({
  api: 'postalCode',
  label: 'Lbl_DemoEdit_ZipPostalCode',
  limit: rules.demographic_PostalCodeMaxLength,
  isOptional: !rules[`demographic_${section}SectionPostalCodeMandatory`],
});

/** The bank may write a country in capitals. */
export const isLocal = ({ countryName }: Address, { demographic_CountryName: own }: DemographicRules) =>
  !countryName || countryName.trim().toUpperCase() === own?.trim().toUpperCase();

/** Of which no address is without a postal code. */
const isUkSpecificCountry = (country = '') => /^united[ _]kingdom$/i.test(country.trim());

/** What an address can have that its market's form doesn't ask for, from the largest to the door. */
const further: readonly AddressField[] = (
  [
    ['state', 'Lbl_DemoEdit_StateProvinceRegionInput'],
    ['provinceCode', 'Lbl_DemoEdit_Region'],
    ['town', 'Lbl_DemoEdit_TownCityDistrict'],
    ['streetName', 'Lbl_DemoEdit_Street'],
    ['lane', 'Lbl_DemoEdit_Lane'],
    ['alleyName', 'Lbl_DemoEdit_Alley'],
    ['houseNumber', 'Lbl_DemoEdit_House'],
    ['blockNumber', 'Lbl_DemoEdit_Block'],
    ['unitNumber', 'Lbl_DemoEdit_ApartmentNo'],
    ['floorNumber', 'Lbl_DemoEdit_Floor'],
    ['room', 'Lbl_DemoEdit_Room'],
    ['postalCode', 'Lbl_DemoEdit_ZipPostalCode'],
  ] as const
).map(([api, label]) => ({ api, label, isOptional: true }));

/** Whoever moves has to see all that the bank holds of the place before, or a part of it would stay. */
export function fieldsFor(
  block: AddressBlock,
  address: Address,
  rules: DemographicRules,
): readonly AddressField[] {
  const asked = askedFor(block, address, rules);
  const isLeft = ({ api }: AddressField) =>
    address[api] !== undefined && !asked.some((field) => field.api === api);
  const left = [...(isLocal(address, rules) ? [] : [country]), ...further].filter(isLeft);
  return asked.length > 0 ? [...asked, ...left] : asked;
}

/** Abroad, there is no such classifier, and addresses may have no postal code. */
function askedFor(
  { fields }: AddressBlock,
  address: Address,
  rules: DemographicRules,
): readonly AddressField[] {
  const isBritish = isUkSpecificCountry(address.countryName || rules.demographic_CountryName);
  const withPostalCode = (field: AddressField, isOptional = false) =>
    field.api === 'postalCode' ? { ...field, isOptional: isOptional && !isBritish } : field;
  if (isLocal(address, rules))
    return fields.filter((field) => !field.isForeign).map((field) => withPostalCode(field, field.isOptional));
  return fields
    .filter((field) => !field.isLocal)
    .map(({ level: _, ...field }) => withPostalCode(field, true));
}

/** Written from a list. What lay in another place goes. */
export function picked(
  address: Address = {},
  { api, clears = [] }: AddressField,
  text: string,
  rules: DemographicRules,
  kladrCode = '',
): Address {
  if (address[api] === text) return address;
  // An address without its country is one in the market's own.
  const stays = api === 'countryName' && [address, { countryName: text }].every((one) => isLocal(one, rules));
  const left = Object.entries(address).filter(([name]) => stays || !clears.some((one) => one === name));
  return { ...Object.fromEntries(left), ...(kladrCode && { kladrCode }), [api]: text };
}

/** Lines that the bank also has of an address by its parts would go on naming the place before. */
export function rewritten({ fields }: AddressBlock, address: Address, held: Address = {}): Address {
  if (!fields.some(({ api }) => api === 'streetName')) return address;
  const withoutLines = ({
    addressline1: _1,
    addressline2: _2,
    addressline3: _3,
    addressline4: _4,
    ...parts
  }: Address) => parts;
  return isSame(withoutLines(address), withoutLines(held)) ? held : withoutLines(address);
}

type AddressFault = 'Empty' | 'Short' | 'Length';

export function addressFault(field: AddressField, address: Address): AddressFault | undefined {
  const text = address[field.api]?.trim() ?? '';
  if (!text) return field.isOptional ? undefined : 'Empty';
  if (text.length < (field.least ?? 0)) return 'Short';
  return text.length > (field.limit ?? Infinity) ? 'Length' : undefined;
}

/** What the customer is told of it. Some markets say of any fault only that something is missing. */
export function wordsFor(
  { api, limit }: AddressField,
  fault: AddressFault,
  texts: Readonly<FormTexts>,
  { demographic_UAEEnabled: isPlain }: DemographicRules,
): string {
  const isMissing = fault === 'Empty' || isPlain;
  const own =
    api === 'addressline1' || api === 'addressline2' || api === 'addressline3'
      ? texts[`Err_DemoEdit_AddressLIne${api.slice(-1) as '1' | '2' | '3'}${isMissing ? 'Empty' : 'Invalid'}`]
      : api === 'town' && texts[isMissing ? 'Err_DemoEdit_City' : 'Err_DemoEdit_TownCityDistrictInvalid'];
  return fillIn(own || texts[`Err_DemoEdit_Address${fault}`], { limit });
}

/** Nothing of it is written. */
export const isBlank = (address: Address = {}): boolean => !Object.values(address).some(Boolean);

/** The customer has no such address, and needs none. */
export const isLeftOut = (block: AddressBlock, address: Address): boolean =>
  block.isOptional === true && isBlank(address);

export const isInOrder = (block: AddressBlock, address: Address, rules: DemographicRules): boolean =>
  isLeftOut(block, address) ||
  fieldsFor(block, address, rules).every((field) => !addressFault(field, address));
