/*
 * Two samples of the headline: the first keeps the default tone, the second sets `negative`.
 */
import { samplesOf } from '../../../samples/sample';
import { HeadlineV2 } from './headline-v2';

export const headlines = samplesOf(HeadlineV2, {
  Introduces: { icon: 'c-lock', title: 'Keep your savings out of reach' },
  Failed: { icon: 'c-warning', tone: 'negative', title: 'Your limit is unchanged' },
});
