/*
 * Gives the dropdown one set of inputs, with the second of its three answers already chosen.
 */
import { samplesOf } from '../../../samples/sample';
import { SecondLevelDropdown } from './second-level-dropdown';

export const samples = samplesOf(SecondLevelDropdown, {
  Chosen: {
    subPlaceholder: 'What is wrong with the card?',
    subOptions: ['It is damaged', 'It never came', 'The name is misspelt'],
    selectedSubValue: 'It never came',
  },
});
