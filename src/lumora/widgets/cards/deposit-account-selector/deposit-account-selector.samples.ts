/*
 * Holds three sets of inputs for the deposit card. The first has two chips, with USD checked from
 * the start; the second is locked but keeps a button, which stands outside the faded row; the
 * third waits for its category, title and description.
 */
import { samplesOf, waitingFor } from '../../../samples/sample';
import { DepositAccountSelector } from './deposit-account-selector';

export const samples = samplesOf(DepositAccountSelector, {
  'With chips': {
    variation: 'card',
    cardDesc: 'Pay from',
    imageSrc: 'c-wallet',
    catagoryDesc: 'Everyday account',
    gwLabel: 'Multi-currency',
    isGWAccount: true,
    title: 'USD 4,820.15',
    desc: 'Ending in 4417',
    chipOptions: [
      { name: 'USD', value: 'USD', checked: true },
      { name: 'EUR', value: 'EUR' },
    ],
    isChoiceChip: true,
  },
  Locked: {
    variation: 'card',
    imageSrc: 'c-savings',
    catagoryDesc: 'Savings account',
    title: 'USD 12,000.00',
    desc: 'Ending in 9052',
    isLocked: true,
    actionButton: { text: 'Unlock', iconName: 'c-unlock' },
  },
  Loading: { variation: 'card', shimmerProps: waitingFor('catagoryDesc', 'title', 'desc') },
});
