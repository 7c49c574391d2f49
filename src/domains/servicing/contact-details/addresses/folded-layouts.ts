/** Addresses part by part, in blocks that the customer unfolds. */
import { DemoAddressKind } from '../records';
import type { DemographicRules } from '../rules';
import { type AddressField, type AddressLayout, country, lines, postalCode } from './fields';

const { residential, work, register, legal, english } = DemoAddressKind;

/** Each field is picked in the place that the one before it names, which therefore clears all that follow. */
function classified(
  fields: readonly Pick<AddressField, 'api' | 'label' | 'level' | 'list' | 'limit' | 'isOptional'>[],
): readonly AddressField[] {
  // The order of the fields is the rule here: each must come before those that lie in it.
  const names = fields.map(({ api }) => api);
  // In the home block, the town thus clears street, building, postal code, flat and classifier
  // code. The last two are added by name because an address can hold them where the block has no
  // field for them. The flat may then be listed twice, which doesn't matter, as `picked` only
  // looks names up.
  return fields.map((field, place) => ({
    ...field,
    clears: [...names.slice(place + 1), 'unitNumber', 'kladrCode'],
  }));
}

/** Picked from the state's classifier. The registered address is the state's to change. */
export function byClassifier(rules: DemographicRules): AddressLayout {
  // From the largest place to the smallest, as `classified` needs it. For an address abroad,
  // `askedFor` takes the level away, and these fields are typed instead.
  const place = [
    { api: 'countryName', label: 'Lbl_DemoEdit_Country', list: 'countries' },
    { api: 'provinceCode', label: 'Lbl_DemoEdit_Region', level: 'Region' },
    { api: 'town', label: 'Lbl_DemoEdit_City', level: 'City' },
    { api: 'streetName', label: 'Lbl_DemoEdit_Street', level: 'Street' },
    { api: 'blockNumber', label: 'Lbl_DemoEdit_Building_Block', level: 'Building' },
    { api: 'postalCode', label: 'Lbl_DemoEdit_PO_Code', level: 'PostalCode' },
  ] as const;
  // Typed, not picked, and asked for only in the home block.
  const flat = {
    api: 'unitNumber',
    label: 'Lbl_DemoEdit_ApartmentNo',
    limit: rules.demographic_ApartmentNumberMaxLength,
    isOptional: true,
  } as const;
  // The registered block has no fields on purpose: the editor then prints the address as plain
  // lines, `fieldsFor` adds nothing to it, and it can't hold up sending. It can still receive
  // letters. No switch here has an `off` address, so each one only offers its own block and is
  // disabled while that block is blank.
  return {
    isFolded: true,
    blocks: [
      {
        kind: residential,
        title: 'Hdr_DemoEdit_residential',
        fields: classified([...place, flat]),
        mailSwitch: { on: residential },
      },
      {
        kind: work,
        title: 'Hdr_DemoEdit_work',
        fields: classified(place),
        isOptional: true,
        mailSwitch: { on: work },
      },
      {
        kind: register,
        title: 'Txt_DemoEdit_RegisteredAddress_Title',
        fields: [],
        mailSwitch: { on: register },
      },
    ],
  };
}

/**
 * The home address in any country and writing, and one that letters from abroad can have on them. Where the market has
 * lists of a country's states and towns, they are picked.
 */
export function homeAndEnglish(rules: DemographicRules): AddressLayout {
  // Used in both blocks. The limit applies when the list has nothing for the country and the town
  // is typed.
  const town: AddressField = {
    api: 'town',
    label: 'Lbl_DemoEdit_TownCityDistrict',
    limit: rules.demographic_CityMaxLength,
    list: 'townsAnywhere',
  };
  // May be left empty, but what is written must reach the minimum length. Being found by the
  // search locks it only in the home block, since the English one isn't searched.
  const state: AddressField = {
    api: 'state',
    label: 'Lbl_DemoEdit_StateProvinceRegionInput',
    list: 'statesAnywhere',
    limit: rules.demographic_StateProvinceRegionMaxLength,
    least: rules.demographic_StateProvinceRegionMinLength,
    isOptional: true,
    isFound: true,
  };
  // `lines` makes four lines, of which the form takes three, and only the first is required. The
  // postal codes follow separate flags, First for home and Second for English. As the English
  // block has a street field, address lines held for it are dropped once it is edited; the home
  // block has none and keeps its lines.
  return {
    isFolded: true,
    blocks: [
      {
        kind: residential,
        title: 'Hdr_DemoEdit_residential',
        isSearched: true,
        fields: [
          country,
          ...lines(
            rules.demographic_Addressline1MaxLength,
            rules.demographic_Addressline2MaxLength,
            rules.demographic_Addressline3MaxLength,
          ).slice(0, 3),
          state,
          town,
          postalCode(rules, 'First'),
        ],
        mailSwitch: { on: residential },
      },
      {
        kind: english,
        title: 'Hdr_DemoEdit_emergency',
        isOptional: true,
        fields: [
          country,
          {
            api: 'unitNumber',
            label: 'Lbl_DemoEdit_ApartmentNo',
            limit: rules.demographic_ApartmentNumberMaxLength,
            isOptional: true,
          },
          { api: 'houseNumber', label: 'Lbl_DemoEdit_House', limit: rules.demographic_HouseLength },
          { api: 'streetName', label: 'Lbl_DemoEdit_Street', limit: rules.demographic_StreetMaxLength },
          {
            api: 'blockNumber',
            label: 'Lbl_DemoEdit_Block',
            limit: rules.demographic_BlockMaxLength,
            isOptional: true,
          },
          state,
          town,
          postalCode(rules, 'Second'),
        ],
        mailSwitch: { on: english },
      },
    ],
  };
}

/** City, district and street from lists, and the way from there to the door. */
export function homeWorkAndLegal(rules: DemographicRules): AddressLayout {
  // All three blocks share these fields. Choosing another city removes district and street, and
  // another district removes the street, while the rest of the way to the door stays. The number
  // is required and stored as `unitNumber`, the name under which the classifier's layout keeps an
  // optional flat. The postal code is required too, but only for addresses within the market.
  const fields: readonly AddressField[] = [
    {
      api: 'provinceCode',
      label: 'Lbl_DemoEdit_City',
      list: 'provinces',
      clears: ['town', 'streetName'],
    },
    {
      api: 'town',
      label: 'Lbl_DemoEdit_District',
      limit: rules.demographic_CityMaxLength,
      list: 'towns',
      clears: ['streetName'],
    },
    {
      api: 'streetName',
      label: 'Lbl_DemoEdit_Street',
      limit: rules.demographic_StreetMaxLength,
      list: 'streets',
    },
    { api: 'lane', label: 'Lbl_DemoEdit_Lane', limit: rules.demographic_LaneMaxLength, isOptional: true },
    {
      api: 'alleyName',
      label: 'Lbl_DemoEdit_Alley',
      limit: rules.demographic_AlleyMaxLength,
      isOptional: true,
    },
    { api: 'unitNumber', label: 'Lbl_DemoEdit_No', limit: rules.demographic_NoMaxLength },
    {
      api: 'floorNumber',
      label: 'Lbl_DemoEdit_Floor',
      limit: rules.demographic_FloorMaxLength,
      isOptional: true,
    },
    { api: 'room', label: 'Lbl_DemoEdit_Room', limit: rules.demographic_RoomMaxLength, isOptional: true },
    { api: 'postalCode', label: 'Lbl_DemoEdit_PO_Code', limit: rules.demographic_PostalCodeMaxLength },
  ];
  // Home must be filled in. Work and legal may stay blank, but a single entry, such as a floor,
  // makes all their required fields count.
  return {
    isFolded: true,
    blocks: [
      { kind: residential, title: 'Hdr_DemoEdit_residential', fields, mailSwitch: { on: residential } },
      { kind: work, title: 'Hdr_DemoEdit_work', fields, isOptional: true, mailSwitch: { on: work } },
      { kind: legal, title: 'Hdr_DemoEdit_legal', fields, isOptional: true, mailSwitch: { on: legal } },
    ],
  };
}
