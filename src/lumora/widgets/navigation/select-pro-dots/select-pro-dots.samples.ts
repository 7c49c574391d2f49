/*
 * Gives one sample: two steps done, three to go, after a first dot of 14 by 14 pixels.
 */
import { samplesOf } from '../../../samples/sample';
import { SelectProDots } from './select-pro-dots';

export const dots = samplesOf(SelectProDots, {
  'Two of five': { circleSize: [14, 14], progressDotsList: [1, 2], defaultDotsList: [3, 4, 5] },
});
