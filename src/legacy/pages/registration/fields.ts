/**
 * Supplies the registration's input fields: `proofField` joins what the bank asks for with the
 * look kept under the field's id, and `mailFields` is a fixed pair for the address.
 */
const digits = { inputmode: 'numeric', pattern: '[0-9]+', 'data-error': 'Please check this number.' };
/**
 * Looks that spread this can still replace single entries after it: `CVV` sets `autocomplete` to
 * `cc-csc`, while `PIN` keeps `off`.
 */
const secretDigits = { ...digits, type: 'password', autocomplete: 'off' };

/** What the bank may ask about a card or an account, by the field's id. The bank says how it calls them. */
const proofs: Readonly<Record<string, object>> = {
  CARDNO: {
    cover: 'CREDIT_CARD',
    input: { ...digits, autocomplete: 'cc-number', minlength: 13, maxlength: 19 },
  },
  CVV: {
    help: 'The last 3 digits on the back of your card.',
    input: { ...secretDigits, autocomplete: 'cc-csc', minlength: 3, maxlength: 4 },
  },
  CVV2: {
    help: 'The 3 digits beside the signature on the back of your card.',
    input: { ...secretDigits, autocomplete: 'cc-csc', minlength: 3, maxlength: 3 },
  },
  DOB: { cover: 'ALL', check: 'birthDate', input: { type: 'date', autocomplete: 'bday' } },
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
  ZIPCODE: { input: { autocomplete: 'postal-code', maxlength: 10 } },
};

export interface ProofField {
  readonly fieldId: string;
  readonly label: string;
}

/**
 * The bank's label is kept, and the look adds the rest. An id that isn't listed gives a field with
 * nothing but id and label.
 */
export const proofField = ({ fieldId, label }: ProofField) => ({
  id: fieldId,
  label,
  ...(Object.hasOwn(proofs, fieldId) ? proofs[fieldId] : {}),
});

/**
 * Shared by both address fields, so that they accept the same input. The second one adds
 * `data-repeats`, which names the id of the first.
 */
const mail = { type: 'email', autocomplete: 'email', autocapitalize: 'none', maxlength: 100 };

/** Where the bank sends the user id, which no page shows in full. */
export const mailFields = [
  { id: 'email', label: 'E-mail address', input: mail },
  {
    id: 'confirmEmail',
    label: 'E-mail address again',
    check: 'repeated',
    input: { ...mail, 'data-repeats': 'email', 'data-error': 'The two addresses are not the same.' },
  },
];
