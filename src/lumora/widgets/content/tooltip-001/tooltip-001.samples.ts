/*
 * A sample of the open bubble, with markup in its message and `enableHtml` on.
 */
import { samplesOf } from '../../../samples/sample';
import { Tooltip001 } from './tooltip-001';

export const bubble = samplesOf(Tooltip001, {
  Open: {
    showAlertBox: true,
    enableHtml: true,
    content: 'Cheques count towards your balance after <b>two working days</b>.',
  },
});
