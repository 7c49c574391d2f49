/*
 * The field at rest, and with a wrong value whose message `showErrorMsg` brings up.
 */
import { samplesOf } from '../../samples/sample';
import { FloatingLabel } from './floating-label';

export const fields = samplesOf(FloatingLabel, {
  Empty: { titleInfo: 'Nickname' },
  Wrong: { titleInfo: 'Postcode', value: '20', showErrorMsg: true, errorMsg: 'A postcode has four digits.' },
});
