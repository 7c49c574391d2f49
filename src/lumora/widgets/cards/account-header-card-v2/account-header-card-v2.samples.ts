/*
 * Shows an account's header filled in and locked, and loading.
 */
import { samplesOf, waitingFor } from '../../../samples/sample';
import { AccountHeaderCardV2 } from './account-header-card-v2';

/**
 * The loading sample gives no content, only the names of the three fields to wait for: name,
 * number and IBAN. The locked one fills the lock line, the texts and the button's record.
 */
export const samples = samplesOf(AccountHeaderCardV2, {
  Locked: {
    variation: 'card',
    lockIconName: 'c-lock',
    lockIconColor: 'warning',
    lockLable: 'Locked for payments',
    accountHeaderIcon: 'c-bank',
    accountHeader: 'Everyday account',
    accountCategory: 'Current account',
    accountSymbol: 'EUR',
    accountNumber: '0412 558 907',
    accountIBAN: 'XA27 0099 0000 0412 5589 07',
    accountSubHeader: 'Held with Tomas Okondo',
    actionButton: { text: 'Share the details', iconName: 'c-share' },
  },
  Loading: { variation: 'card', shimmerProps: waitingFor('accountHeader', 'accountNumber', 'accountIBAN') },
});
