/*
 * Sample inputs for the message box: empty, filled, disabled and loading.
 */
import { samplesOf } from '../../samples/sample';
import { InputBox } from './input-box';

/**
 * Without `maxlength` the samples in `States` show no count.
 */
export const inputBoxes = samplesOf(InputBox, {
  Empty: { placeholder: 'Name your watch list', maxlength: 20 },
  Filled: { titleText: 'Message to the payee', value: 'Rent for January', maxlength: 35 },
  States: [{ titleText: 'Reference', value: 'Invoice 2041', isDisabled: true }, { state: 'shimmer' }],
});
