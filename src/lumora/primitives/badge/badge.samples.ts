/*
 * Badges with a count, one above the limit ("99+"), a word and a shimmer.
 */
import { samplesOf } from '../../samples/sample';
import { Badge } from './badge';

export const badges = samplesOf(Badge, {
  Values: [
    { badgeValue: 3 },
    { badgeValue: 120 },
    { badgeValue: 'New', variation: 'info' },
    { state: 'shimmer' },
  ],
});
