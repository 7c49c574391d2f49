/*
 * Two shortcuts, the second without a value to show that it may be missing, and one whose three
 * parts are loading.
 */
import { samplesOf, waitingFor } from '../../../samples/sample';
import { ActionButton002V2 } from './action-button-002-v2';

export const samples = samplesOf(ActionButton002V2, {
  Shortcuts: [
    { iconName: 'c-rewards', iconTitle: 'Your points', iconValue: '12,480' },
    { iconName: 'c-statement', iconTitle: 'Statements' },
  ],
  Loading: { shimmerSize: 'small', shimmerProps: waitingFor('iconName', 'iconTitle', 'iconValue') },
});
