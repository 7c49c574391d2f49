/*
 * Gives the picker three sets of inputs: a single choice with notes and amounts, several choices
 * with tick boxes, and a searched list whose options carry no mark.
 */
import { samplesOf } from '../../../samples/sample';
import { OptionPickerV2 } from './option-picker-v2';

/**
 * In the second set only index 0, "Funds", starts ticked.
 */
export const pickers = samplesOf(OptionPickerV2, {
  Accounts: {
    options: [
      { title: 'Everyday Account', note: '•••• 4021', value: 'USD 4,210.55', isChosen: true },
      { title: 'Savings Account', note: '•••• 7718', value: 'USD 18,000.00', isChosen: false },
    ],
  },
  Several: {
    options: ['Funds', 'Shares'].map((title, index) => ({ title, isTicked: index === 0 })),
  },
  Searched: {
    searchLabel: 'Search countries',
    searchCancel: 'Cancel',
    noResult: 'No country has this name.',
    options: ['Australia', 'Austria', "Côte d'Ivoire", 'New Zealand'].map((title) => ({ title })),
  },
});
