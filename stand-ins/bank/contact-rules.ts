/** How customers of each market write their phone numbers and addresses, and what they can change of them. */
import type { Answers, Tree } from './answer';
import { type Country, countryOf, type Market } from './markets';

const everywhere: Tree = {
  isMasking: true,
  demographic_PrimaryEmailReq: true,
  demographic_EnablePrimaryEmail: true,
  demographic_PrimaryEmailMandatory: true,
  demographic_EmailValidRegExp: '^[^\\s@]+@[^\\s@]+\\.[A-Za-z]{2,}$',
  demographic_ExceptCharNumRegex: '[^A-Za-z0-9]+',
  demographic_EmailSameCharValid: '^(.)\\1*$',
  demographic_MobileNumberRequired: true,
  demographic_MobileNumberMandatory: true,
  demographic_HomeNumberRequired: true,
  demographic_OfficeNumberRequired: true,
  demographic_disableEditNumberWithoutEmail: true,
};

/**
 * Least and most are the same, so a number has exactly this many digits, without the country code,
 * which has a field of its own. Where home and office numbers may be shorter, the layout lowers
 * their least after this spread: in PH a mobile number has 10 digits, a home number 9 or 10. Put
 * before the spread, those lower values would be lost. RU passes 7 because its area code of 3
 * digits is counted apart, which makes 10 together.
 */
const digits = (count: number) => ({
  demographic_MobileNumberMin: count,
  demographic_MobileNumberMax: count,
  demographic_HomeNumberMin: count,
  demographic_HomeNumberMax: count,
  demographic_OfficeNumberMin: count,
  demographic_OfficeNumberMax: count,
});

/**
 * Shared by HK and by the layouts built on ownCountryOnly. RU and TW go without, as they limit
 * parts of an address instead, such as the apartment in RU, or street, lane and floor in TW. The
 * lines of a second address have keys of their own, with Sec in them, which this does not set: HK
 * gives them 30 characters and AU 35, while both keep 35 for the first address.
 */
const lines = {
  demographic_Addressline1MaxLength: 35,
  demographic_Addressline2MaxLength: 35,
  demographic_Addressline3MaxLength: 35,
  demographic_Addressline4MaxLength: 35,
};

/** Home or office address, each in the market's own country. */
const ownCountryOnly: Tree = {
  ...everywhere,
  ...lines,
  demographic_AddressinformationReq: true,
  demographic_PostalCodeMaxLength: 6,
  demographic_FirstSectionPostalCodeMandatory: true,
  demographic_SecondSectionPostalCodeMandatory: true,
};

/** Each change is confirmed with a code of its own. */
const withCodes = { demographic_RouteTo201: true };

/** One set of rules for each way in which numbers and addresses are written. */
const layouts: Readonly<Record<Country, Tree>> = {
  RU: {
    ...everywhere,
    ...digits(7),
    ...withCodes,
    demographic_AddressinformationReq: true,
    isdemographicGroupingEnabled: true,
    demographic_ApartmentNumberMaxLength: 5,
    minSearchLengthForKladr: 2,
    demographic_CountryName: 'Russia',
    demographic_PhoneNumberCountryCode: '7',
    demographic_MobileAreaRequired: true,
    demographic_MobileAreaMandatory: true,
    demographic_MobileAreaMin: 3,
    demographic_MobileAreaMax: 3,
    demographic_MobileAreaStart: '9',
    demographic_HomeAreaRequired: true,
    demographic_HomeAreaMandatory: true,
    demographic_HomeAreaMin: 3,
    demographic_HomeAreaMax: 3,
    demographic_OfficeAreaRequired: true,
    demographic_OfficeAreaMandatory: true,
    demographic_OfficeAreaMin: 3,
    demographic_OfficeAreaMax: 3,
  },
  HK: {
    ...everywhere,
    ...lines,
    ...digits(8),
    demographic_SecondaryEmailReq: true,
    demographic_EnableSecondaryEmail: true,
    demographic_CountryName: 'Hong Kong',
    demographic_PhoneNumberCountryCode: '852',
    demographic_MobileNumberStart: '4,5,6,7,8,9',
    demographic_HomeNumberStart: '2,3',
    demographic_OfficeNumberStart: '2,3',
    demographic_OfficeExtRequired: true,
    demographic_OfficeExtMax: 5,
    demographic_useContactComponent: true,
    demographic_enableSanctionCountryAPIForContacts: true,
    demographic_excludeSanctionCountry: true,
    demographic_AddressinformationReq: true,
    demographic_showSecondaryAddress: true,
    demographic_EditForeignAddress: true,
    demographic_CityRequired: true,
    demographic_EnableCityFreeTxt: true,
    demographic_CityMaxLength: 30,
    demographic_StateProvinceRegionRequired: true,
    demographic_Addressline1SecMaxLength: 30,
    demographic_Addressline2SecMaxLength: 30,
    demographic_Addressline3SecMaxLength: 30,
  },
  SG: {
    ...ownCountryOnly,
    ...digits(8),
    demographic_CountryName: 'Singapore',
    demographic_PhoneNumberCountryCode: '65',
    demographic_MobileNumberStart: '8,9',
    demographic_HomeNumberStart: '6',
    demographic_OfficeNumberStart: '6',
  },
  PH: {
    ...ownCountryOnly,
    ...digits(10),
    demographic_HomeNumberMin: 9,
    demographic_OfficeNumberMin: 9,
    demographic_CountryName: 'Philippines',
    demographic_PhoneNumberCountryCode: '63',
    demographic_MobileNumberStart: '9',
  },
  TW: {
    ...everywhere,
    ...digits(9),
    ...withCodes,
    demographic_CountryName: 'Taiwan',
    demographic_PhoneNumberCountryCode: '886',
    demographic_MobileNumberStart: '9',
    demographic_AddressinformationReq: true,
    demographic_showToolTip: true,
    demographic_CityMaxLength: 30,
    demographic_StreetMaxLength: 30,
    demographic_LaneMaxLength: 4,
    demographic_AlleyMaxLength: 4,
    demographic_NoMaxLength: 6,
    demographic_FloorMaxLength: 3,
    demographic_RoomMaxLength: 4,
    demographic_PostalCodeMaxLength: 6,
  },
  AE: {
    ...ownCountryOnly,
    ...digits(9),
    demographic_HomeNumberMin: 8,
    demographic_OfficeNumberMin: 8,
    demographic_CountryName: 'United Arab Emirates',
    // There are none.
    demographic_FirstSectionPostalCodeMandatory: false,
    demographic_SecondSectionPostalCodeMandatory: false,
    demographic_PhoneNumberCountryCode: '971',
    demographic_MobileNumberStart: '5',
  },
  ID: {
    ...ownCountryOnly,
    ...digits(10),
    demographic_CountryName: 'Indonesia',
    demographic_PhoneNumberCountryCode: '62',
    demographic_MobileNumberStart: '8',
  },
  MY: {
    ...ownCountryOnly,
    ...digits(9),
    demographic_CountryName: 'Malaysia',
    demographic_PhoneNumberCountryCode: '60',
    demographic_MobileNumberStart: '1',
  },
  TH: {
    ...ownCountryOnly,
    ...digits(9),
    demographic_HomeNumberMin: 8,
    demographic_OfficeNumberMin: 8,
    demographic_CountryName: 'Thailand',
    demographic_PhoneNumberCountryCode: '66',
    demographic_MobileNumberStart: '6,8,9',
  },
  UK: {
    ...ownCountryOnly,
    ...digits(10),
    ...withCodes,
    demographic_CountryName: 'United Kingdom',
    demographic_PhoneNumberCountryCode: '44',
    demographic_MobileNumberStart: '7',
    isdemographicGroupingEnabled: true,
    demographic_EnableEditAddress: true,
    demographic_EditForeignAddress: true,
    UKBEnabled: true,
    demographic_CityMaxLength: 30,
    demographic_StateProvinceRegionMinLength: 2,
    demographic_StateProvinceRegionMaxLength: 30,
    demographic_PostalCodeMaxLength: 8,
    demographic_ApartmentNumberMaxLength: 6,
    demographic_HouseLength: 6,
    demographic_StreetMaxLength: 35,
    demographic_BlockMaxLength: 10,
  },
  AU: {
    ...ownCountryOnly,
    ...digits(9),
    ...withCodes,
    demographic_CountryName: 'Australia',
    demographic_CountryCode: 'AU',
    demographic_PhoneNumberCountryCode: '61',
    demographic_MobileNumberStart: '4',
    demographic_showSecondaryAddress: true,
    demographic_residentialAddressSearch: true,
    sensisJwtApproach: true,
    request_address: btoa('/partners/addresses'),
    demographic_CityRequired: true,
    demographic_EnableCityFreeTxt: true,
    demographic_CityMaxLength: 30,
    demographic_StateProvinceRegionRequired: true,
    demographic_PostalCodeMaxLength: 4,
    demographic_Addressline1SecMaxLength: 35,
    demographic_Addressline2SecMaxLength: 35,
    demographic_Addressline3SecMaxLength: 35,
  },
};

/** What the bank asks less of whoever has cards only. */
const ofCards: Tree = { demographic_OfficeNumberRequired: false };

/** Where the market has lists for addresses anywhere. */
const britishTexts = {
  postlogin: {
    DemographicUpdate: {
      DemoUpdate_206: {
        StateCityListArray: {
          'United Kingdom': ['England', 'Northern Ireland', 'Scotland', 'Wales'].map((label) => ({ label })),
        },
      },
    },
  },
};

/**
 * Built once, when the module loads, with one entry for each key of the layouts. The feature is on
 * exactly where a layout lacks withCodes: SG has no such flag, so it gets true, while RU, TW, UK
 * and AU get false. Spreading false adds nothing, so markets other than UK have no texts key at
 * all, and only TW has the second set of rules, which holds just the one value that differs. The
 * rules are the layout objects themselves, not copies, so a change to them would also reach
 * asksCodes.
 */
export const contactRules: Answers['markets'] = Object.fromEntries(
  Object.entries(layouts).map(([market, rules]) => [
    market,
    {
      featureRules: { isLumoraDemoUpdateEnabled: !rules['demographic_RouteTo201'] },
      ...(market === 'UK' && { texts: britishTexts }),
      files: {
        'prelogin/prelogin/BusinessRules': {
          demographicRule: { rules: [rules] },
          ...(market === 'TW' && { demographicRuleForCard: { rules: [ofCards] } }),
        },
      },
    },
  ]),
);

/**
 * Reads the same flag that turns the feature off in contactRules, so what the pages are told and
 * what the bank asks for cannot drift apart. To have a country confirm changes by code, spread
 * withCodes into its layout, and both follow. The strict comparison makes a missing flag count as
 * no: a market in AU gives true, one in SG false. The market has to go through countryOf first,
 * because layouts are kept by country.
 */
export const asksCodes = (market: Market): boolean =>
  layouts[countryOf(market)]['demographic_RouteTo201'] === true;
