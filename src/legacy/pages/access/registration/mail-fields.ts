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
