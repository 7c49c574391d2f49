/** What a form asks, by what the customer has said so far, and what it takes for an answer. */
import Big from 'big.js';
import { addMonths, type Day, readDay, today, yearsBetween } from '#base/days';
import { type KeyAndValue, ruleOf } from '#base/described-field';
import { readPattern } from '#base/pattern';
import { CLUB_CARD_P_CODE } from './base-cards';
import type { AosField, AosForm, FormPage, ProductDetails } from './records';

/** By field: the text as it is typed, or the key of what was chosen. */
export type Values = Readonly<Record<string, string | undefined>>;

/** How customers write a day. */
const typedDay = 'DD / MM / YYYY';

/** Of whoever gets the card. */
export function ageIn({ dateOfBirth }: Values, now: Day = today()): number | undefined {
  const birthday = readDay(dateOfBirth, typedDay);
  return birthday && birthday <= now ? yearsBetween(birthday, now) : undefined;
}

/** With the fields that a choice brings, and without those that are for another age. */
export function askedFields(fields: readonly AosField[], values: Values): readonly AosField[] {
  const age = ageIn(values);
  return fields
    .filter(
      ({ fromAge, untilAge }) =>
        (fromAge ?? untilAge) === undefined ||
        (age !== undefined && age >= (fromAge ?? 0) && age <= (untilAge ?? Infinity)),
    )
    .flatMap((field) => [field, ...(chosenIn(field, values)?.fieldList ?? [])])
    .map((field) => fitted(field, values));
}

export const countryOfNumber = 'mobileCountryCode';

function fitted(field: AosField, values: Values): AosField {
  const length = field.lengths?.[values[countryOfNumber] ?? ''];
  if (!length) return field;
  const others = field.validation?.filter(({ key }) => key !== 'MinLength' && key !== 'MaxLength') ?? [];
  const exactly = [
    { key: 'MinLength', value: length },
    { key: 'MaxLength', value: length },
  ] as const;
  return { ...field, validation: [...exactly, ...others] };
}

const chosenIn = ({ fieldKey, options }: AosField, values: Values) =>
  options?.find(({ key }) => key === values[fieldKey]);

/** As the content has it. What a day or an amount may be, follows from today and from the card. */
interface WrittenField extends Omit<AosField, 'options'> {
  readonly options?: readonly {
    readonly key: string;
    readonly value: string;
    readonly fieldList: readonly WrittenField[];
  }[];
  /** From now on. */
  readonly monthsAhead?: number;
  readonly isForClub?: boolean;
}

export type WrittenForm = Readonly<Record<FormPage, readonly WrittenField[]>>;

const oldest = 100;
const yearsAgo = (years: number): Day => addMonths(today(), -12 * years);

const within = (least: string, most?: string): AosField['validation'] => [
  { key: 'Min', value: least },
  ...(most ? [{ key: 'Max', value: most } as const] : []),
];

/** A list without entries of its own has the countries. */
export function formFor(
  { Ps1Form, Ps2Form }: WrittenForm,
  card: ProductDetails,
  countries: readonly KeyAndValue[],
  /** In years. The market knows it. */
  leastAge: number,
): AosForm {
  const limit = card.creditLimitAmount;
  const read = ({ monthsAhead, isForClub: _, options, ...field }: WrittenField): AosField => ({
    ...field,
    ...(field.fieldDispType === 'DROPDOWN' && { values: field.values ?? countries }),
    options: options?.map((option) => ({ ...option, fieldList: option.fieldList.map(read) })),
    ...(field.fieldKey === 'dateOfBirth' && { validation: within(yearsAgo(oldest), yearsAgo(leastAge)) }),
    ...(monthsAhead && { validation: within(addMonths(today(), monthsAhead)) }),
    ...(field.fieldDispType === 'AMOUNT' && limit && { validation: [{ key: 'Max', value: limit }] }),
  });
  const isMeant = ({ isForClub = false }: WrittenField) =>
    !isForClub || card.productCode === CLUB_CARD_P_CODE;
  return { Ps1Form: Ps1Form.filter(isMeant).map(read), Ps2Form: Ps2Form.map(read) };
}

/** As the bank takes it. An amount is read by the market's rules. */
export function valueFor(
  field: AosField,
  typed = '',
  readAmount: (typed: string) => string | undefined,
): string | undefined {
  const text = typed.trim();
  if (field.fieldDispType === 'DATE') return readDay(text, typedDay);
  if (field.fieldDispType === 'AMOUNT') return readAmount(text);
  return ruleOf(field, 'UpperCase') === 'true' ? text.toUpperCase() : text;
}

export function isAllowed(field: AosField, value: string): boolean {
  const { fieldDispType, values, options } = field;
  const choices = values ?? options;
  if (choices) return choices.some(({ key }) => key === value);
  const [least, most] = [ruleOf(field, 'Min'), ruleOf(field, 'Max')];
  if (fieldDispType === 'AMOUNT') {
    const amount = new Big(value);
    return amount.gt(0) && amount.gte(least ?? 0) && (most === undefined || amount.lte(most));
  }
  if (fieldDispType === 'DATE') return value >= (least ?? '') && (most === undefined || value <= most);
  const characters = ruleOf(field, 'ValidChars');
  return (
    value.length >= Number(ruleOf(field, 'MinLength') ?? 1) &&
    value.length <= Number(ruleOf(field, 'MaxLength') ?? Infinity) &&
    (characters === undefined || readPattern(`^[${characters}]*$`)?.test(value) !== false)
  );
}

/** Cards have room for so many plain capitals. */
export const embossed = ({ fullName, givenName = '', surname = '' }: Values): string =>
  (fullName ?? `${givenName} ${surname}`)
    .normalize('NFD')
    .toUpperCase()
    .replace(/[^A-Z .'/-]/g, '')
    .replace(/ +/g, ' ')
    .trim()
    .slice(0, 19)
    .trim();
