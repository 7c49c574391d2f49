/*
 * A sample of the button group: three answers on how often, with "Once" marked as checked from the
 * start.
 */
import { samplesOf } from '../../../samples/sample';
import { ButtonGroupWidget } from './button-group-widget';

export const samples = samplesOf(ButtonGroupWidget, {
  'One of three': {
    a11yAria: { ariaLabel: 'How often' },
    options: [
      { name: 'Once', value: 'once', checked: true },
      { name: 'Weekly', value: 'weekly' },
      { name: 'Monthly', value: 'monthly' },
    ],
  },
});
