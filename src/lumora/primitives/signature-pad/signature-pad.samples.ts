/*
 * Two samples of the pad: one that takes strokes, one locked.
 */
import { samplesOf } from '../../samples/sample';
import { SignaturePad } from './signature-pad';

export const pads = samplesOf(SignaturePad, {
  Open: { config: { minWidth: 1, maxWidth: 3 } },
  Locked: { state: 'readOnly' },
});
