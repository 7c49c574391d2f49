/*
 * Sets up three examples of `DrpdwnSelV2`: nothing chosen, no options to choose from, and a choice
 * made beforehand.
 */
import { samplesOf } from '../../../samples/sample';
import { DrpdwnSelV2 } from './drpdwn-sel-v2';

const options = [
  { selection: 'Monthly', helperText: 'The first payment leaves on 1 February.' },
  { selection: 'Every three months' },
  { selection: 'Yearly' },
];

/**
 * "Failed" gives no `options`, which is what lets its `errOptions` show. In "Chosen", index 0
 * picks "Monthly" and puts its `helperText` under the field.
 */
export const fields = samplesOf(DrpdwnSelV2, {
  Empty: { label: 'How often', options, hlpTxt: 'You can change this later.' },
  Failed: {
    label: 'Pay from',
    errOptions: [{ title: 'No accounts yet', imageIcon: 'c-warning', actionButton: { text: 'Try again' } }],
  },
  Chosen: { label: 'How often', options, preSelectedIndex: 0, enableAddHlpTxt: true },
});
