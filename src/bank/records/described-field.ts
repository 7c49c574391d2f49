import { flag, id, text, word } from '../fields';

const keyAndValue = { key: id, value: text };

const field = {
  /** Names the field in the form that goes back. */
  fieldKey: id,
  fieldLabel: text,
  fieldValue: text,
  fieldDispType: word('AMOUNT', 'BANK', 'CARD', 'DATE', 'DROPDOWN', 'EMAIL', 'LONG_TEXT', 'TEXT', 'TOGGLE'),
  fieldHelp: text,
  isOptional: flag,
  validation: [{ key: text, value: text }],
  values: [keyAndValue],
};

/** A field of a form that the bank describes. Each choice of a "TOGGLE" has fields of its own. */
export const describedField = { ...field, options: [{ ...keyAndValue, fieldList: [field] }] };
