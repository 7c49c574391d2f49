/*
 * Gives the widget one set of inputs, with both icon and sentence.
 */
import { samplesOf } from '../../../samples/sample';
import { BottomMessageV2 } from './bottom-message-v2';

export const samples = samplesOf(BottomMessageV2, {
  Message: { bottomIcon: 'c-success', bottomMessage: 'That is all for the last 90 days.' },
});
