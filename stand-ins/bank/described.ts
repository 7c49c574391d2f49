/** Forms that the bank describes field by field. */
import type { DescribedField } from '#base/described-field';
import { amountOf } from './books/amounts';
import { Refusal } from './refusal';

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
