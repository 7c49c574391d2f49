/*
 * Two states of the row for the samples: a balance with its icon and link, and the same parts
 * loading, with a small link text.
 */
import { samplesOf, waitingFor } from '../../../samples/sample';
import { ValueIconLinkV2 } from './value-icon-link-v2';

export const samples = samplesOf(ValueIconLinkV2, {
  Balance: {
    value: 'USD 24,310.55',
    valueVariation: 'secondary',
    icon: 'c-eye',
    iconColor: 'tap',
    textLink: 'Details',
    linkIcon: 'c-chevron-right',
    a11yUIUXAria: { imageAria: { ariaLabel: 'Hide the balance' } },
  },
  Loading: { tlShimmerSize: 'small', shimmerProps: waitingFor('value', 'icon', 'textLink') },
});
