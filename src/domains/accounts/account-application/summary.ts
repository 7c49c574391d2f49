/** What the customer has told the bank, in the words in which he checks it. */
import { showDay } from '#base/days';
import { fillIn, fillInName, joined } from '#base/text';
import type { Line } from '#lumora/providers/views';
import {
  type AcquisitionField,
  type DropdownOption,
  type FormName,
  forms,
  type Lists,
  PHILIPPINES,
  type Values,
} from './forms';
import type postlogin from './texts/postlogin.en.json';

type Texts = (typeof postlogin)['Demopage'];
type WealthTexts = (typeof postlogin)['SowPage'];

/**
 * A missing key, or one that no option has, gives '' and not the raw key, so callers can treat the
 * result as an empty value.
 */
export const titleOf = (options: readonly DropdownOption[], key?: string): string =>
  options.find((option) => option.key === key)?.title ?? '';

/**
 * A field with options holds a key, so its title is shown. Options go before the type, and the
 * title is final even when it is ''.
 */
const shownValue = ({ options, type }: AcquisitionField, value = ''): string => {
  if (options) return titleOf(options, value);
  // An empty date stays '' and never reaches `showDay`.
  return type === 'date' && value ? showDay(value) : value;
};

/** The values of a form as they show, by field. */
export const shown = (form: FormName, values: Values, lists: Lists): Values =>
  Object.fromEntries(
    forms[form](values, lists).map((field) => [field.id, shownValue(field, values[field.id])]),
  );

/**
 * Trimming removes the blank that is left when one part is missing: '1200' and '' give '1200', and
 * two empty parts give ''.
 */
const placeOf = (postalCode = '', city = '') => `${postalCode} ${city}`.trim();

/**
 * Gives '' when the city is missing, even if the country is known. `personalLines` relies on that
 * to drop the line.
 */
export function fillPlaceOfBirthText({ Txt_Place_Value }: Texts, values: Values, lists: Lists): string {
  const { cityName = '', countryOfBirth = '' } = shown('PersonalInfo', values, lists);
  return cityName && fillIn(Txt_Place_Value, { placeOfBirth: cityName, countryOfBirth });
}

/**
 * The number is shown through one text with places for country code, area code and number. Without
 * a number the result is '', even if a country code has been chosen.
 */
function fillPhoneNumberText({ Txt_Phone_Number_Value }: Texts, values: Values, lists: Lists): string {
  const { phoneCountryCode, phoneNumber = '' } = values;
  const countryCode = titleOf(lists.phoneCodes, phoneCountryCode);
  const digits = phoneNumber.replace(' ', '');
  // For the Philippines the first three digits are the area code: '9171234567' becomes '917' and
  // '1234567'. Other numbers are not split and stand as they were entered.
  const parts =
    phoneCountryCode === PHILIPPINES
      ? { areaCode: digits.slice(0, 3), phoneNumber: digits.slice(3) }
      : { areaCode: '', phoneNumber };
  // Without an area code, two blanks would stand side by side.
  return phoneNumber && fillIn(Txt_Phone_Number_Value, { countryCode, ...parts }).replace(/ {2,}/g, ' ');
}

/**
 * Works on the shown values, so fields with options appear by title and not by key. The phone line
 * is the exception: it starts from the raw values, because it compares the key of the country
 * code. The office address gets its own line only when mail goes there.
 */
export function contactLines(texts: Texts, values: Values, lists: Lists): Line[] {
  const address = shown('Homeaddress', values, lists);
  const { street, cityName, postalCode, provinceCode, countryOfBirth, mailingAddress } = address;
  const { ofcStreet, ofcCityName, ofcPostalCode, ofcProvinceCode, ofcCountryOfBirth } = address;
  return [
    { title: texts.Lbl_Phone, value: fillPhoneNumberText(texts, values, lists) },
    {
      title: texts.Lbl_HomeAddress,
      note: joined(', ', street, placeOf(postalCode, cityName), provinceCode, countryOfBirth),
    },
    ...(mailingAddress === 'Office'
      ? [
          {
            title: texts.Lbl_OfficeAddress,
            note: joined(
              ', ',
              ofcStreet,
              placeOf(ofcPostalCode, ofcCityName),
              ofcProvinceCode,
              ofcCountryOfBirth,
            ),
          },
        ]
      : []),
  ];
}

/** The texts name the person who supports the customer. */
export const relationshipOf = (values: Values, lists: Lists): string =>
  titleOf(lists.relationships, values['relationshipWithCustomer']).trim().toLowerCase();

/**
 * Follows the fields that the form yields for the present values, in the form's order, so a
 * question that no longer applies disappears from the summary too. One field can give one line or
 * none.
 */
export function wealthLines(texts: Texts, titles: WealthTexts, values: Values, lists: Lists): Line[] {
  const relationship = relationshipOf(values, lists);
  const yesOrNo: Readonly<Record<string, string>> = { yes: titles.Lbl_yes, no: titles.Lbl_no };
  return forms.SowPage(values, lists).flatMap((field): Line[] => {
    const value = shownValue(field, values[field.id]);
    // Empty answers get no line. The surname is shown in the line of the given name, and the
    // relationship is worked into the titles, so neither gets a line of its own.
    if (!value || field.id === 'surname' || field.id === 'relationshipWithCustomer') return [];
    if (field.id === 'givenName')
      return [
        {
          title: fillInName(texts.Txt_Primary_Spouse, { spuse: relationship }),
          value: joined(' ', value, values['surname']),
        },
      ];
    // The title is found by the ID of the field, so a field added to this form needs a text named
    // `Txt_` plus that ID.
    const title = fillIn(titles[`Txt_${field.id}`], { relationship });
    // The keys `yes` and `no` become words in the customer's language. Any other value is already
    // fit to show and passes through.
    return [{ title, value: yesOrNo[value] ?? value }];
  });
}

/** Whoever was born or lives abroad shows his passport. */
export const checkNonPHFields = ({
  PersonalInfo,
  Homeaddress,
}: Readonly<Record<FormName, Values>>): boolean =>
  [PersonalInfo, Homeaddress].some(
    ({ countryOfBirth }) => countryOfBirth !== undefined && countryOfBirth !== PHILIPPINES,
  );
