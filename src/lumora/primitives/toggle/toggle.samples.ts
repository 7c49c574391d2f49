/*
 * Sets of inputs for the switch; in "Only asks" a tap emits false, yet the switch stays on until
 * `switchValue` changes.
 */
import { samplesOf } from '../../samples/sample';
import { Toggle } from './toggle';

const toggleButtonAria = { ariaLabel: 'Payments abroad' };

export const toggles = samplesOf(Toggle, {
  Off: { toggleButtonAria },
  'Only asks': { toggleButtonAria, switchValue: true, preventDefault: true },
  States: [{ toggleButtonAria, switchValue: true, toggleDisabled: true }, { state: 'shimmer' }],
});
