/*
 * Sets up the input widget in the states that a page can put it in: a text field, an amount, a
 * choice made elsewhere, a description that waits for a tap, and loading. The "Chosen" pair has no
 * inputList and so draws no box to type in.
 */
import { samplesOf, waitingFor } from '../../../samples/sample';
import { InputWidget } from './input-widget';

/**
 * Shared by both "Chosen" samples. With a dropdownValue beside it the title turns to the small
 * look, and without one it keeps the neutral look.
 */
const country = { dropdownTitle: 'Country of tax residence', dropdownIcon: 'c-chevron-down' };

export const fields = samplesOf(InputWidget, {
  Text: {
    inputList: { hintMsg: 'Nine digits, as on your tax return.', restrictType: 'NumericOnly' },
    placeholder: 'Tax number',
    maxLength: 9,
    regExp: '^\\d{9}$',
    errorMsg: 'A tax number has nine digits.',
  },
  Amount: {
    inputList: { prefix: 'PLN' },
    variation: 'lumorav2-amount-field16',
    titleText: 'Monthly income',
    value: '6400.50',
    dynCurFormating: true,
  },
  Chosen: [
    { ...country, dropdownValue: 'Singapore' },
    { ...country, errorHint: 'Please choose a country.', errorHintImg: 'c-fields-error' },
  ],
  'A description first': {
    inputList: {},
    titleText: 'Message',
    defaultDesc: 'Add a message for the payee',
    showDefaultDesc: true,
    alertMsg: 'The payee sees it on their statement.',
    showAlertBox: true,
  },
  Loading: { shimmerProps: waitingFor('inputList', 'dropdownTitle', 'dropdownValue') },
});
