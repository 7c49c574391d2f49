/*
 * Shows the selector as a card with its protection line, as a masked account, and loading.
 */
import { photo, samplesOf, waitingFor } from '../../../samples/sample';
import { AccountSelector001V2 } from './account-selector-001-v2';

/**
 * The category is drawn only while its loading record is enabled, so both filled samples enable
 * it. The loading one sets cardImg to 'shimmer-light', the one state in which the card's face
 * counts as loading.
 */
export const samples = samplesOf(AccountSelector001V2, {
  Card: {
    variation: 'card',
    cardImg: photo,
    catagoryDesc: 'Credit card',
    productType: 'Voyager Plus',
    titleTag: 'Main',
    labelDesc: 'USD 1,264.80',
    desc: 'Ending in 7731',
    shieldIcon: 'c-shield',
    shieldIconColor: 'positive',
    shieldTitle: 'Limit for payments online',
    shieldValue: 'USD 500.00',
    actionButton: { text: 'Manage the card' },
    shimmerProps: { catagoryDesc: { enabled: true } },
  },
  Masked: {
    variation: 'card',
    imageSrc: 'c-savings',
    catagoryDesc: 'Savings',
    maskFlag: true,
    productType: 'Rainy day',
    labelDesc: 'USD 9,400.00',
    labelDescBlurMask: true,
    shimmerProps: { catagoryDesc: { enabled: true } },
  },
  Loading: {
    variation: 'card',
    shimmerProps: {
      ...waitingFor('productType', 'labelDesc'),
      cardImg: { enabled: true, shimmerState: 'shimmer-light' },
    },
  },
});
