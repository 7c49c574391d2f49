/*
 * Samples of the amount field: empty, with a currency to choose, with an amount long enough to
 * need fitting, with an icon, read-only and shimmering.
 */
import { photo, samplesOf, signs } from '../../samples/sample';
import { AmountField } from './amount-field';

/**
 * What the samples share; each spreads it first, so that its own values win.
 */
const amount = { ...signs, currency: 'SGD', placeholder: '0.00', inputAria: { ariaLabel: 'Amount' } };

export const amountFields = samplesOf(AmountField, {
  Empty: amount,
  'With a choice of currency': {
    ...amount,
    value: '640.00',
    currencyChangable: true,
    showDownIcon: true,
    imgSrc: photo,
  },
  Fitted: { ...amount, value: '1,250,400,000.00' },
  'With an icon': { ...amount, value: '75.00', icon: 'c-edit' },
  States: [{ ...amount, value: '75.00', isReadonly: true }, { state: 'shimmer' }],
});
