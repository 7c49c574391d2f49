/*
 * Example inputs for the plain check box and for the card that can be chosen, from single boxes to
 * lists and placeholders.
 */
import { samplesOf } from '../../samples/sample';
import { Checkbox } from './checkbox';
import { CheckboxItem } from './checkbox-item';

/**
 * These boxes have no `labelText`, so this is what names them for screen readers.
 */
const checkboxAria = { ariaLabel: 'Remember this payee' };

/**
 * Two types times three entries give six sets: unticked, ticked, and ticked but disabled, first as
 * check boxes, then as radio buttons. "Loading" has no entries and still shows one placeholder.
 */
export const boxes = samplesOf(Checkbox, {
  Boxes: ['single', 'radio'].flatMap((checkboxType) =>
    [{}, { checked: true }, { checked: true, disabled: true }].map((entry) => ({
      checkboxType,
      checkboxAria,
      checkBoxInputs: [entry],
    })),
  ),
  'With its text': {
    uiuxClickNeeded: true,
    checkBoxInputs: [{ labelText: 'I have read the terms and conditions of the account, and agree to them' }],
  },
  Several: {
    checkboxType: 'multiple',
    checkboxAria: { ariaLabel: 'Send alerts by' },
    checkBoxInputs: [
      { labelText: 'Push message', checked: true },
      { labelText: 'Email' },
      { labelText: 'Letter', disabled: true },
    ],
  },
  Loading: { state: 'shimmer' },
});

/**
 * The loading card needs some description, since without one its second line would not be drawn at
 * all.
 */
export const cards = samplesOf(CheckboxItem, {
  Cards: [
    {
      title: '36 months',
      description: '$312.40 a month at 6.9%',
      highlight: 'Lowest',
      value: '36',
      checked: true,
    },
    { title: '24 months', description: '<b>$451.10</b> a month at 7.4%', enableHtml: true, value: '24' },
    { description: '…', state: 'shimmer' },
  ],
});
