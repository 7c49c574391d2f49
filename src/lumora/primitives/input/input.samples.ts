/*
 * Sample inputs for the field, grouped by what is typed into it and by the state it is in. The
 * amounts build on one shared object, and each sample adds its variation to it.
 */
import { samplesOf, signs } from '../../samples/sample';
import { InputField } from './input';

/**
 * Spread before a sample's own keys, so those win: `Amount` empties the value to let its
 * placeholder show.
 */
const amount = { ...signs, titleText: 'Amount', prefix: 'HKD', value: '12,500.00' };

/**
 * In `States`, `isError` puts `errorMsg` below the field, while `isSuccess` leaves `message`
 * there. The second sample of `Filled` has no title, so its placeholder names the box for screen
 * readers, and "v3" makes its icon a button of its own.
 */
export const inputs = samplesOf(InputField, {
  Empty: { titleText: 'Nickname', hintMsg: 'Only you will see it.', maxLimit: 20 },
  Filled: [
    { titleText: 'Payee', value: 'Mira Tolland', restrictType: 'AlphaOnly', iconVariation: 'c-info' },
    { placeholder: 'Message to the payee', inputVersion: 'v3' },
  ],
  Amount: { ...amount, value: '', variation: 'lumorav2-amount-field16', placeholder: '0.00' },
  Amounts: [
    { ...amount, variation: 'lumorav2-amount-field22' },
    { ...amount, variation: 'lumorav2-amount-field16-with-check-icon' },
    { ...amount, variation: 'lumorav2-amount-field-with-info-icon' },
    {
      ...signs,
      titleText: 'Share',
      value: '12.5',
      specialCharacter: '%',
      variation: 'lumorav2-number-with-period',
    },
  ],
  Digits: [
    { titleText: 'Card number', value: '4000 1234 5678', variation: 'lumorav2-numeric-with-spaces' },
    { titleText: 'Expires', placeholder: 'MM/YY', variation: 'lumorav2-numeric-with-slash' },
    { titleText: 'Date of birth', value: '04 / 07 / 1988', variation: 'lumorav2-date-with-slash' },
  ],
  States: [
    {
      titleText: 'E-mail address',
      value: 'mira@example',
      isError: true,
      errorMsg: 'Please check the part after the @ of your e-mail address.',
    },
    { titleText: 'Promotion code', value: 'SPRING27', isSuccess: true, message: 'The code is valid.' },
    { titleText: 'Account', value: '812-440917-001', isReadonly: true },
    { titleText: 'Branch', value: 'Harbour Road', isDisabled: true },
    { state: 'shimmer' },
  ],
});
