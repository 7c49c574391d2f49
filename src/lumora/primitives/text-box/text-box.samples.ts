/*
 * Shows the text box from empty to loading, with a currency, a button or a unit beside the value.
 */
import { samplesOf, signs } from '../../samples/sample';
import { TextBox } from './text-box';

/**
 * Spread first in each sample that uses it, so that keys written after it win.
 */
const amount = { ...signs, headerText: 'You send', currency: 'HKD', placeholder: '0.00' };

export const textBoxes = samplesOf(TextBox, {
  Empty: amount,
  Filled: { ...amount, value: '2,400.00', headerTag: 'No fee', btnText: 'All' },
  Long: { ...amount, value: '125,400,000.00' },
  'With a choice of currency': {
    ...signs,
    headerText: 'They get',
    value: '286.15',
    leftImgBtn: { text: 'EUR', btnIcon: 'c-chevron-down' },
  },
  'With a unit': { headerText: 'Quantity', value: '500', fixedPoint: 0, customText: 'shares' },
  States: [
    { ...amount, value: '980.00', isReadonly: true },
    { ...amount, showShimmer: true },
  ],
});
