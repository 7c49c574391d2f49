/*
 * Shows the single button twice, ready and disabled through isEnabled.
 */
import { samplesOf } from '../../../samples/sample';
import { ButtonV2 } from './button-v2';

export const buttons = samplesOf(ButtonV2, {
  Ready: { text: 'Continue' },
  Resting: { text: 'Continue', isEnabled: false },
});
