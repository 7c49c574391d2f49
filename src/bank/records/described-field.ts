import { flag, text, word } from '../fields';

const keyAndValue = { key: text, value: text };

const field = {
  /** Names the field in the form that goes back. */
  fieldKey: text,
  fieldLabel: text,
  fieldValue: text,
  fieldDispType: word('AMOUNT', 'BANK', 'CARD', 'DATE', 'DROPDOWN', 'EMAIL', 'LONG_TEXT', 'TEXT', 'TOGGLE'),
  fieldHelp: text,
  isOptional: flag,
  validation: [keyAndValue],
  values: [keyAndValue],
};

/** A field of a form that the bank describes. Each choice of a "TOGGLE" has fields of its own. */
export const describedField = { ...field, options: [{ ...keyAndValue, fieldList: [field] }] };
