import { texts } from './texts';

const mail = { type: 'email', autocomplete: 'email', autocapitalize: 'none', maxlength: 100 };

/** Where the bank sends the user id, which no page shows in full. */
export const mailFields = [
  { id: 'email', label: texts.mailAddress, input: mail },
  {
    id: 'confirmEmail',
    label: texts.mailAddressAgain,
    check: 'repeated',
    input: { ...mail, 'data-repeats': 'email', 'data-error': texts.addressesDiffer },
  },
];
