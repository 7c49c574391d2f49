/*
 * Two samples of the shimmer; both set `showShimmer`, without which it stays hidden.
 */
import { samplesOf } from '../../samples/sample';
import { Shimmer } from './shimmer';

export const shimmers = samplesOf(Shimmer, {
  Usual: { showShimmer: true },
  'A list': { showShimmer: true, variation: 'list', numOfLines: 2 },
});
