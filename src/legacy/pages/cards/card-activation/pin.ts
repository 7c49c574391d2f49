import { newPinFields } from '../shared/pin-fields';
import { show } from './flow';
import renderPin from './pin.hbs';

export const showPin = (): void =>
  show('crda-secPin', renderPin({ fields: newPinFields('PIN', 'REENTERPIN') }));
