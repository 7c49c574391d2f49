/*
 * Sets up three examples of `CheckboxGroup`: full details, descriptions alone, and tiles with
 * icons.
 */
import { samplesOf } from '../../../samples/sample';
import { CheckboxGroup } from './checkbox-group';

/**
 * Two of the samples share these records, which works because a tick changes a copy in the widget.
 */
const options = [
  {
    details: [{ title: 'Standard', value: 'Free', desc: 'In five working days' }],
    checkboxInputs: { checked: true },
  },
  { details: [{ title: 'Courier', value: 'USD 12.00', desc: 'Tomorrow before noon' }] },
];

/**
 * "Descriptions" gives neither `isMultiple` nor `checkboxType`, so it takes one choice, like
 * "Details".
 */
export const groups = samplesOf(CheckboxGroup, {
  Details: { title: 'How shall we send your card?', showTitle: true, checkboxType: 'radio', options },
  Descriptions: { layoutVariation: 'desc', options },
  Icons: {
    itemDisplayType: 'iconSelect',
    isMultiple: true,
    options: [
      { title: 'E-mail', icon: 'c-email', checkboxInputs: { checked: true } },
      { title: 'Text', icon: 'c-mobile' },
    ],
  },
});
