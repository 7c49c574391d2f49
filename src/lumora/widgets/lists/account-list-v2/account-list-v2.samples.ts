/*
 * Shows the account list as an order to look over and as accounts with a choice in their cell. The
 * first sets rows at full and half width, and the second offers two options, with "app" selected
 * at the start.
 */
import { samplesOf } from '../../../samples/sample';
import { AccountListV2 } from './account-list-v2';

/**
 * The rows of "Review" carry no cell, and the tap list that it gives for its labels is empty.
 */
export const accounts = samplesOf(AccountListV2, {
  Review: {
    label: 'Your order',
    whitelistedClickEvents: { labelIconGroupWhitelistedClickEvents: { labelIconGroupV2Component: [] } },
    accountList: [
      { title: 'Fund', value: 'Northwind Global Income Fund', fullRow: true },
      { title: 'Amount', value: 'USD 5,000.00', halfRow: true },
      { title: 'Order date', value: '28 December', halfRow: true },
    ],
  },
  Accounts: {
    label: 'Statements',
    accountList: [
      {
        title: 'Everyday account',
        cardNumberText: '•••• 0932',
        value: 'USD 4,210.55',
        allowClick: false,
        cell: {
          options: [
            { title: 'In the app', value: 'app', selected: true },
            { title: 'By post', value: 'post' },
          ],
        },
      },
    ],
  },
});
