/*
 * Samples of the account list: two accounts as radio options with the first one chosen, and a list
 * that has only a shimmerCount and no options.
 */
import { samplesOf } from '../../../samples/sample';
import { AccountDetailsCheckboxGroupV2 } from './account-details-checkbox-group-v2';

export const accounts = samplesOf(AccountDetailsCheckboxGroupV2, {
  Accounts: {
    checkboxType: 'radio',
    options: [
      {
        details: [{ title: 'Everyday', value: 'USD 4,210.18', desc: '•••• 0417' }],
        checkboxInputs: { checked: true },
      },
      { details: [{ title: 'Savings', value: 'USD 18,950.00', desc: '•••• 5562' }] },
    ],
  },
  Loading: { shimmerCount: 2 },
});
