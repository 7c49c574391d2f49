/** What the application's forms ask, by what the customer has said so far, and what they take for an answer. */
import { type Day, readDay, today, yearsBetween } from '#base/days';
import type prelogin from './texts/prelogin.en.json';
import type postlogin from './texts/postlogin.en.json';

export interface DropdownOption {
  readonly key: string;
  readonly title: string;
  readonly note?: string;
}

/** What can be chosen in this market. */
export interface Lists extends Readonly<
  Record<
    | 'countries'
    | 'employmentStatuses'
    | 'incomeRanges'
    | 'industries'
    | 'jobTitles'
    | 'occupations'
    | 'pensionRanges'
    | 'phoneCodes'
    | 'provinces'
    | 'relationships'
    | 'sourcesOfWealth'
    | 'sourceOfWealthTypes',
    readonly DropdownOption[]
  >
> {
  /** Some share their postal code. */
  readonly cities: readonly (DropdownOption & {
    readonly postalCode: string;
    readonly provinceCode: string;
  })[];
}

/** Without something to choose from nobody gets through the forms. */
export const canBeFilledIn = ({ countries, phoneCodes, employmentStatuses }: Lists): boolean =>
  [countries, phoneCodes, employmentStatuses].every(({ length }) => length > 0);

type FormTexts = Pick<typeof prelogin, 'PersonalInfo'> & Pick<typeof postlogin, 'Homeaddress' | 'SowPage'>;

export type FormName = keyof FormTexts;

/** Each field has its title among the form's texts. */
type FieldId<Form extends FormName> = {
  [Key in keyof FormTexts[Form]]: Key extends `Txt_${infer Id}` ? Id : never;
}[keyof FormTexts[Form]];

/** By field: the text as it is typed, or the key of what was chosen. */
export type Values = Readonly<Record<string, string | undefined>>;

export interface AcquisitionField<Id extends string = string> {
  readonly id: Id;
  /** A switch offers yes and no, and a slider options that have an order. */
  readonly type: 'input' | 'singleDropdown' | 'date' | 'switch' | 'slider';
  readonly options?: readonly DropdownOption[];
  readonly regex?: RegExp;
  readonly maxLength?: number;
  readonly keyboard?: 'numeric' | 'tel';
  /** The text that says how to write it, where that is not the field's own. */
  readonly hint?: 'philippineNumber';
  /** The ages between which a date of birth has to lie, both included. */
  readonly minYear?: number;
  readonly maxYear?: number;
}

export const PHILIPPINES = 'PH';

/** Nobody there has one. */
const withoutPostalCodes: ReadonlySet<string> = new Set(['AE', 'HK', 'QA']);

/** Names can have figures and brackets, too. */
const nameRegex = /\p{L}/u;
const lineRegex = /\p{L}|\d/u;

const typed = <Id extends string>(id: Id, regex: RegExp, more?: Partial<AcquisitionField>) =>
  ({ ...more, id, type: 'input', regex }) as const;

const chosen = <Id extends string>(
  id: Id,
  options: readonly DropdownOption[],
  type: AcquisitionField['type'] = 'singleDropdown',
) => ({ id, type, options });

const switched = <Id extends string>(id: Id, keys: readonly [string, string]) =>
  chosen(
    id,
    keys.map((key) => ({ key, title: key })),
    'switch',
  );

type Form<Name extends FormName> = (
  values: Values,
  lists: Lists,
) => readonly AcquisitionField<FieldId<Name>>[];

type Forms = { readonly [Name in FormName]: Form<Name> };

const questions: Forms = {
  PersonalInfo: (_, { countries }) => [
    typed('cityName', nameRegex, { maxLength: 40 }),
    chosen('countryOfBirth', countries),
    typed('taxNumber', /^\d{9}(\d{3})?$/, { keyboard: 'numeric', maxLength: 12 }),
  ],

  Homeaddress: (values, lists) => {
    const postalCode = <Id extends string>(id: Id, country = '') => {
      if (withoutPostalCodes.has(country)) return [];
      return country === PHILIPPINES
        ? [typed(id, /^\d{4}$/, { keyboard: 'numeric', maxLength: 4 })]
        : [typed(id, /^[\p{L}\d][\p{L}\d -]+$/u, { maxLength: 10 })];
    };
    const city = <Id extends string>(id: Id, country?: string, code?: string) => {
      const cities = citiesOf(lists, country, code);
      return cities.length > 1 ? chosen(id, cities) : typed(id, nameRegex, { maxLength: 40 });
    };
    const { countryOfBirth, ofcCountryOfBirth } = values;
    return [
      chosen('phoneCountryCode', lists.phoneCodes),
      values['phoneCountryCode'] === PHILIPPINES
        ? typed('phoneNumber', /^\d{3} \d{7}$/, { keyboard: 'tel', maxLength: 16, hint: 'philippineNumber' })
        : typed('phoneNumber', /^\d[\d ]{4,14}$/, { keyboard: 'tel', maxLength: 16 }),
      chosen('countryOfBirth', lists.countries),
      ...postalCode('postalCode', countryOfBirth),
      city('cityName', countryOfBirth, values['postalCode']),
      ...(countryOfBirth === PHILIPPINES ? [chosen('provinceCode', lists.provinces)] : []),
      typed('street', lineRegex, { maxLength: 60 }),
      switched('mailingAddress', ['Home', 'Office']),
      ...(values['mailingAddress'] === 'Office'
        ? [
            chosen('ofcCountryOfBirth', lists.countries),
            ...postalCode('ofcPostalCode', ofcCountryOfBirth),
            city('ofcCityName', ofcCountryOfBirth, values['ofcPostalCode']),
            ...(ofcCountryOfBirth === PHILIPPINES ? [chosen('ofcProvinceCode', lists.provinces)] : []),
            typed('ofcStreet', lineRegex, { maxLength: 60 }),
          ]
        : []),
    ];
  },

  SowPage: (values, lists) => {
    const { employmentStatus = '', primarySource, sourceOfWealth = '', pension } = values;
    if (!employmentStatus) return [chosen('employmentStatus', lists.employmentStatuses)];
    const works = working.has(employmentStatus);
    const hasOtherSource = !works || primarySource === 'no';
    return [
      chosen('employmentStatus', lists.employmentStatuses),
      ...(works
        ? [
            chosen('jobTitle', lists.jobTitles),
            chosen('occupationCode', lists.occupations),
            chosen('industryClassificationCode', lists.industries),
            switched('primarySource', ['yes', 'no']),
          ]
        : []),
      ...(hasOtherSource ? [chosen('sourceOfWealth', lists.sourcesOfWealth)] : []),
      ...(hasOtherSource && sourceOfWealth === formerWork
        ? [
            chosen('occupationCode_1', lists.occupations),
            chosen('industryClassificationCode_1', lists.industries),
          ]
        : []),
      ...(hasOtherSource && sourceOfWealth === supported
        ? [
            chosen('relationshipWithCustomer', lists.relationships),
            typed('givenName', nameRegex, { maxLength: 40 }),
            typed('surname', nameRegex, { maxLength: 40 }),
            { id: 'dateOfBirth', type: 'date', minYear: 18, maxYear: 110 } as const,
            chosen('residencyCountryCode', lists.countries),
            chosen('sourceOfWealthType', lists.sourceOfWealthTypes),
          ]
        : []),
      ...(hasOtherSource && withoutIncome.has(sourceOfWealth)
        ? []
        : [chosen('annualIncomeRange', lists.incomeRanges, 'slider')]),
      ...(employmentStatus === 'RETIRED' ? [switched('pension', ['yes', 'no'])] : []),
      ...(employmentStatus === 'RETIRED' && pension === 'yes'
        ? [chosen('annualPensionRange', lists.pensionRanges, 'slider')]
        : []),
    ];
  },
};

/** Where the bank has nothing to choose from, nobody could answer: it does without. */
const answerable =
  <Name extends FormName>(form: Form<Name>): Form<Name> =>
  (values, lists) =>
    form(values, lists).filter(({ options }) => options?.length !== 0);

export const forms: Forms = {
  PersonalInfo: answerable(questions.PersonalInfo),
  Homeaddress: answerable(questions.Homeaddress),
  SowPage: answerable(questions.SowPage),
};

const working: ReadonlySet<string> = new Set(['EMPLOYED', 'SELF_EMPLOYED']);
const supported = 'SPOUSE_OR_PARENTAL_OR_PARTNER_SUPPORT';
const formerWork = 'FORMER_EMPLOYMENT';
/** Of these the bank asks no income. */
const withoutIncome: ReadonlySet<string> = new Set([supported, 'INHERITANCE']);

/** Those of a Philippine postal code. */
const citiesOf = ({ cities }: Lists, country?: string, postalCode?: string) =>
  country === PHILIPPINES ? cities.filter((city) => city.postalCode === postalCode) : [];

/** Not everybody knows when his relative was born: a date may be missing. */
export function isFieldValid(field: AcquisitionField, value = ''): boolean {
  if (field.options) return field.options.some(({ key }) => key === value);
  if (field.type === 'date') return value === '' || !isDateOutOfRange(field, value);
  return field.regex?.test(value.trim()) === true;
}

export const isFieldSetValid = (fields: readonly AcquisitionField[], values: Values): boolean =>
  fields.every((field) => isFieldValid(field, values[field.id]));

/** How the customer writes a day. */
export const typedDay = 'MM / DD / YYYY';

export function isDateOutOfRange(
  { minYear = 0, maxYear = Infinity }: Pick<AcquisitionField, 'minYear' | 'maxYear'>,
  value: string,
  now: Day = today(),
): boolean {
  const day = readDay(value, typedDay);
  if (!day || day > now) return true;
  const age = yearsBetween(day, now);
  return age < minYear || age > maxYear;
}

export function normalisePhoneForCountry(country: string | undefined, value: string): string {
  if (country !== PHILIPPINES) return value.replace(' ', '');
  return /^\d{10}$/.test(value) ? `${value.slice(0, 3)} ${value.slice(3)}` : value;
}

/** The address fields that follow from the country and the postal code. */
const addresses = [
  { country: 'countryOfBirth', postalCode: 'postalCode', city: 'cityName', province: 'provinceCode' },
  {
    country: 'ofcCountryOfBirth',
    postalCode: 'ofcPostalCode',
    city: 'ofcCityName',
    province: 'ofcProvinceCode',
  },
];

/** The form after the customer has typed or chosen something, with what follows from that. */
export function withEntry(form: FormName, values: Values, id: string, value: string, lists: Lists): Values {
  const next: Record<string, string | undefined> = { ...values, [id]: value };
  if (form !== 'Homeaddress') return next;
  if (id === 'phoneNumber' || id === 'phoneCountryCode')
    next['phoneNumber'] = normalisePhoneForCountry(next['phoneCountryCode'], next['phoneNumber'] ?? '');
  for (const { country, postalCode, city, province } of addresses) {
    if (id === country && value !== values[country])
      next[postalCode] = next[city] = next[province] = undefined;
    if (id === postalCode && value !== values[postalCode]) {
      const cities = citiesOf(lists, next[country], value);
      // One that was chosen stands there by its key, which is no city's name.
      const wasChosen = citiesOf(lists, next[country], values[postalCode]).length > 1;
      // Nor are the city and the province of the code before those of a whole one that isn't on the list.
      const isWhole = next[country] === PHILIPPINES && value.length === 4;
      if (isWhole || wasChosen) next[city] = cities.length === 1 ? cities[0]?.title : undefined;
      if (isWhole) next[province] = cities[0]?.provinceCode;
    }
  }
  return next;
}
