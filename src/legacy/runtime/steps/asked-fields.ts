/** What the bank may ask of people who can't sign on, by the field's id. The bank says how it calls each. */
const digits = { inputmode: 'numeric', pattern: '[0-9]+', 'data-error': 'Please check this number.' };
const secretDigits = { ...digits, type: 'password', autocomplete: 'off' };

const card = {
  cover: 'CREDIT_CARD',
  input: { ...digits, autocomplete: 'cc-number', minlength: 13, maxlength: 19 },
};
const birth = { cover: 'ALL', check: 'birthDate', input: { type: 'date', autocomplete: 'bday' } };

const looks: Readonly<Record<string, object>> = {
  CARDNO: card,
  CARDNOCred: card,
  CARDNOBankCred: card,
  CVV: {
    help: 'The last 3 digits on the back of your card.',
    input: { ...secretDigits, autocomplete: 'cc-csc', minlength: 3, maxlength: 4 },
  },
  CVV2: {
    help: 'The 3 digits beside the signature on the back of your card.',
    input: { ...secretDigits, autocomplete: 'cc-csc', minlength: 3, maxlength: 3 },
  },
  DOB: birth,
  DOBCred: birth,
  HPHONECred: {
    cover: 'ALL',
    input: { ...digits, type: 'tel', autocomplete: 'tel-national', maxlength: 15 },
  },
  PIN: {
    help: 'The code that you use at cash machines.',
    input: { ...secretDigits, minlength: 4, maxlength: 6 },
  },
  SECURITYWORD: {
    help: 'The word that you agreed on with the holder of the main card.',
    input: { type: 'password', autocomplete: 'off', maxlength: 30 },
  },
  SSNNO: { input: { ...secretDigits, minlength: 4, maxlength: 12 } },
  STC: {
    help: 'The code that you use when you call us.',
    input: { ...secretDigits, minlength: 4, maxlength: 6 },
  },
  USERID: { cover: 'ALL', input: { autocomplete: 'username', autocapitalize: 'none', maxlength: 50 } },
  ZIPCODE: { input: { autocomplete: 'postal-code', maxlength: 10 } },
};

export interface AskedField {
  readonly fieldId: string;
  readonly label: string;
}

/** As the template "step-field" takes it. */
export const askedField = ({ fieldId, label }: AskedField) => ({
  id: fieldId,
  label,
  ...(Object.hasOwn(looks, fieldId) ? looks[fieldId] : {}),
});
