/**
 * Turns a field that the bank asks for into the view that draws it, by joining its id and label
 * with the look kept under that id.
 */
const digits = { inputmode: 'numeric', pattern: '[0-9]+', 'data-error': 'Please check this number.' };
const card = {
  cover: 'CREDIT_CARD',
  input: { ...digits, autocomplete: 'cc-number', minlength: 13, maxlength: 19 },
};

/** What the bank may ask of somebody who can't sign on, by the field's id. */
const looks: Readonly<Record<string, object>> = {
  USERID: { cover: 'ALL', input: { autocomplete: 'username', autocapitalize: 'none', maxlength: 50 } },
  DOBCred: { cover: 'ALL', check: 'birthDate', input: { type: 'date', autocomplete: 'bday' } },
  HPHONECred: {
    cover: 'ALL',
    input: { ...digits, type: 'tel', autocomplete: 'tel-national', maxlength: 15 },
  },
  CARDNOCred: card,
  CARDNOBankCred: card,
};

export interface AskedField {
  readonly fieldId: string;
  readonly label: string;
}

/**
 * An id without a look still gives a plain field. `Object.hasOwn` keeps an id such as
 * `constructor` from finding what objects inherit.
 */
export const fieldView = ({ fieldId, label }: AskedField) => ({
  id: fieldId,
  label,
  ...(Object.hasOwn(looks, fieldId) ? looks[fieldId] : {}),
});
