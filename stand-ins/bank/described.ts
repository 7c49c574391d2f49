/** Forms that the bank describes field by field. */
import type { DescribedField, KeyAndValue } from '#base/described-field';
import { amountOf } from './books/amounts';
import { fieldLost, Refusal } from './refusal';

type FieldRule = NonNullable<DescribedField['validation']>[number];

/** What a field has to keep to, by the names of the rules. */
export const rulesFor = (rules: Readonly<Partial<Record<FieldRule['key'], string>>>): readonly FieldRule[] =>
  Object.entries(rules).map(([key, value]) => ({ key: key as FieldRule['key'], value }));

/** It has to be filled in, unless the form says otherwise: of a message or a nickname, the app would take it for optional. */
export const textField = (
  fieldKey: string,
  fieldLabel: string,
  rules: Parameters<typeof rulesFor>[0],
): DescribedField => ({ fieldKey, fieldLabel, validation: rulesFor(rules), isOptional: false });

/** It is searched for. */
export const bankField: DescribedField = { fieldKey: 'SORTCODE', fieldLabel: 'Bank', fieldDispType: 'BANK' };

export const accountField = textField('ACCOUNTNUMBER', 'Account number', {
  MinLength: '8',
  MaxLength: '20',
  ValidChars: '0-9',
});

/** What can be chosen, by its keys. */
export const choicesIn = (names: Readonly<Record<string, string>>): readonly KeyAndValue[] =>
  Object.entries(names).map(([key, value]) => ({ key, value }));

const wrong = ({ fieldLabel }: DescribedField) =>
  new Refusal('BAD_FIELD', `Please check what you have entered as "${fieldLabel}".`);

/** What a form has sent for these fields, as strictly as they were described. Empty ones are left out. */
export function takeDescribed(
  described: readonly DescribedField[],
  sent: Readonly<Record<string, string>>,
  currency = '',
): Readonly<Record<string, string>> {
  const taken = described.flatMap((field): readonly (readonly [string, string])[] => {
    // Forms send a line's end as two characters.
    const value = sent[field.fieldKey]?.replaceAll('\r\n', '\n').trim() ?? '';
    if (value ? !isAllowed(field, value, currency) : !field.isOptional) throw wrong(field);
    const set = field.options?.find(({ key }) => key === value)?.fieldList ?? [];
    return value ? [[field.fieldKey, value], ...Object.entries(takeDescribed(set, sent, currency))] : [];
  });
  return Object.fromEntries(taken);
}

/**
 * The form for a change brings back all that the bank has filled in: the customer may have changed or emptied it, but a
 * form that leaves it out would lose what he never touched.
 */
export function checkWhole(filled: readonly DescribedField[], sent: Readonly<Record<string, string>>): void {
  for (const { fieldKey, fieldValue, options = [] } of filled) {
    const value = sent[fieldKey];
    if (fieldValue && value === undefined) throw fieldLost(fieldKey);
    checkWhole(options.find(({ key }) => key === value)?.fieldList ?? [], sent);
  }
}

function isAllowed(
  { fieldDispType, validation = [], values = [], options = [] }: DescribedField,
  value: string,
  currency: string,
) {
  if (fieldDispType === 'DROPDOWN') return values.some(({ key }) => key === value);
  if (fieldDispType === 'TOGGLE') return options.some(({ key }) => key === value);
  if (fieldDispType === 'EMAIL' && !/^\S+@\S+$/.test(value)) return false;
  const amount = fieldDispType === 'AMOUNT' ? amountOf(value, currency) : undefined;
  return validation.every(({ key, value: limit }) => {
    switch (key) {
      case 'Min':
        return amount ? amount.gte(limit) : value >= limit;
      case 'Max':
        return amount ? amount.lte(limit) : value <= limit;
      case 'MinLength':
        return value.length >= Number(limit);
      case 'MaxLength':
        return value.length <= Number(limit);
      case 'ValidChars':
        return new RegExp(`^[${limit}]+$`, 'u').test(value);
      case 'UpperCase':
        return limit !== 'true' || value === value.toUpperCase();
    }
  });
}
