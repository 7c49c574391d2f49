/*
 * Gives the amount box four samples: closed behind its description, filled with a rate, refused
 * with messages, and loading. The first three spread one shared record, while the last has loading
 * records in place of content.
 */
import { samplesOf, signs, waitingFor } from '../../../samples/sample';
import { Input007V2 } from './input-007-v2';

const amount = { ...signs, titleText: 'You send', currency: 'HKD', placeholder: '0.00' };

/**
 * "Loading" gives neither message list, so its `shimmerCount` of 1 draws one empty row for each.
 */
export const amounts = samplesOf(Input007V2, {
  Closed: { ...amount, defaultDesc: 'Enter an amount' },
  'With a rate': {
    ...amount,
    formatedValue: '12,500.00',
    preMessages: ['Available: HKD 48,210.75'],
    textValuePreText: 'Rate',
    textValueLeft: 'HKD 1',
    textValueImage: 'c-arrow-right',
    textValueRight: 'SGD 0.1712',
    a11yAria: {
      completeText: { role: 'img', ariaLabel: 'One Hong Kong dollar buys 0.1712 Singapore dollars' },
    },
    dropdownIcon: 'c-chevron-down',
    a11yUIUXAria: { dropdownIcon: { ariaLabel: 'Choose the currency' } },
  },
  Refused: {
    ...amount,
    formatedValue: '75,000.00',
    messages: ['That is more than your daily limit.', 'You can still send HKD 50,000.00 today.'],
    msgVariation: ['negative'],
  },
  Loading: {
    shimmerCount: 1,
    shimmerProps: waitingFor('titleText', 'preMessages', 'formatedValue', 'messages'),
  },
});
