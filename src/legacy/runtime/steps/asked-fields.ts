/*
 * Turns the bank's list of asked fields into data for the template. The id picks an entry from a
 * fixed table of input attributes and help texts, built from a few shared groups, while the label
 * comes from the bank. An id that the table doesn't have still gets a field, with id and label
 * only.
 */
import type { Received } from '#bank/fields';
import type { askedField as told } from '#bank/records/asked-field';
import { listedOrNone } from '#base/told';
import { capitals } from '../fields/allowed-characters';
import { commonTexts } from '../texts';

/** What the bank may ask of people who can't sign on, by the field's id. The bank says how it calls each. */
const digits = { inputmode: 'numeric', pattern: '[0-9]+', 'data-error': commonTexts.checkNumber };
const secretDigits = { ...digits, type: 'password', autocomplete: 'off' };
/**
 * Later keys win: this autocomplete replaces 'off', while the digit pattern and the password type
 * stay. Each entry that uses it adds its own maxlength.
 */
const securityCode = { ...secretDigits, autocomplete: 'cc-csc', minlength: 3, 'data-secret': 'cvv' };

const card = {
  cover: 'CREDIT_CARD',
  input: { ...digits, autocomplete: 'cc-number', minlength: 13, maxlength: 19 },
};
const birth = { cover: 'ALL', check: 'birthDate', input: { type: 'date', autocomplete: 'bday' } };

/**
 * Entries are spread after id and label, so one with such a key would replace the bank's value.
 * That copy is shallow, and card and birth serve several ids: changing the input of one result
 * would change it for the others, too.
 */
const looks: Readonly<Record<string, object>> = {
  CARDNO: card,
  CARDNOCred: card,
  CARDNOBankCred: card,
  CVV: {
    help: commonTexts.helpCvv,
    input: { ...securityCode, maxlength: 4 },
  },
  CVV2: {
    help: commonTexts.helpSignatureDigits,
    input: { ...securityCode, maxlength: 3 },
  },
  DOB: birth,
  DOBCred: birth,
  EXPDATE: {
    cover: 'ALL',
    input: {
      inputmode: 'numeric',
      autocomplete: 'cc-exp',
      minlength: 4,
      pattern: '(0[1-9]|1[0-2])/?[0-9]{2}',
      'data-error': commonTexts.checkExpiryDate,
    },
  },
  HPHONECred: {
    cover: 'ALL',
    input: { ...digits, type: 'tel', autocomplete: 'tel-national', maxlength: 15 },
  },
  // In many countries it has letters.
  NATIONALID: { cover: 'ALL', input: { ...capitals, minlength: 5, maxlength: 20 } },
  PIN: {
    help: commonTexts.helpCardPin,
    input: { ...secretDigits, minlength: 4, maxlength: 6, 'data-secret': 'pin' },
  },
  SECURITYWORD: {
    help: commonTexts.helpAgreedWord,
    input: { type: 'password', autocomplete: 'off', maxlength: 30 },
  },
  SSNNO: { input: { ...secretDigits, minlength: 4, maxlength: 12 } },
  STC: {
    help: commonTexts.helpTelephonePin,
    input: { ...secretDigits, minlength: 4, maxlength: 6 },
  },
  USERID: { cover: 'ALL', input: { autocomplete: 'username', autocapitalize: 'none', maxlength: 50 } },
  ZIPCODE: { input: { autocomplete: 'postal-code', maxlength: 10 } },
};

/** As the template "step-field" takes it. */
export const askedField = (id: string, label: string) => ({
  id,
  label,
  ...(Object.hasOwn(looks, id) ? looks[id] : {}),
});

/**
 * A field that comes without a label gets an empty one.
 */
export const askedFields = (list?: Received<readonly [typeof told]>) =>
  listedOrNone('fieldId', list).map(({ fieldId, label = '' }) => askedField(fieldId, label));
