/*
 * Draws the step with the two fields for a new PIN and puts it on the trail.
 */
import { newPinFields } from '#legacy/runtime/steps/pins';
import { show } from './flow';
import renderPin from './pin.hbs';

export const showPin = (): void =>
  show('crda-secPin', renderPin({ fields: newPinFields('PIN', 'REENTERPIN') }));
