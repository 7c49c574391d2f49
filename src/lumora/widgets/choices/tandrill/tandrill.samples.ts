/*
 * Gives the widget three loan offers: the first is marked as cheapest, the second is chosen
 * through its value '24'.
 */
import { samplesOf } from '../../../samples/sample';
import { Tandrill } from './tandrill';

export const offers = samplesOf(Tandrill, {
  Offers: {
    selectedTxn: '24',
    options: [
      { title: '12 months', text: 'USD 428.04 a month at 5.0%', value: '12', lowest: true },
      { title: '24 months', text: 'USD 221.38 a month at 5.9%', value: '24' },
      { title: '36 months', text: 'USD 153.02 a month at 6.4%', value: '36' },
    ],
  },
});
