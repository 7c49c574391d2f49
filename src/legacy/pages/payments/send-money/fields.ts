import { digitsOnly } from '#legacy/runtime/fields/allowed-characters';
import { textIn } from '#legacy/runtime/fields/field';
import { texts } from './texts';

/** An e-mail address, most of which is hidden while nobody types in it. */
export const addressField = (id: string, label: string, value = '') => ({
  id,
  label,
  cover: 'EMAIL',
  input: {
    type: 'email',
    value,
    maxlength: 254,
    autocomplete: 'off',
    autocapitalize: 'none',
    'data-error': texts.addContact_email_error,
  },
});

/** The sender's own. */
export const phoneField = (id: string, value = '', longest = 15) => ({
  id,
  label: texts.phone,
  help: texts.phoneHelp,
  cover: 'ALL',
  input: {
    ...digitsOnly,
    type: 'tel',
    pattern: '[0-9]+',
    value,
    minlength: 7,
    'data-longest': longest,
    autocomplete: 'tel-national',
    'data-error': texts.checkPhone,
  },
});

/** What the field stands for. */
export const entered = (id: string): string => textIn(id).trim();
