/*
 * Feeds the rewards tile one loaded state and one still waiting for its three fields.
 */
import { samplesOf, waitingFor } from '../../../samples/sample';
import { RewardsTile } from './rewards-tile';

export const tiles = samplesOf(RewardsTile, {
  Points: { title: 'Points', value: '48,250', valueTextVariation: 'secondary' },
  Loading: { shimmerProps: waitingFor('type', 'title', 'value') },
});
