/*
 * Sample inputs for the option list in its three forms: radio buttons, boxes and trailing icons.
 */
import { samplesOf } from '../../samples/sample';
import { OptionList } from './option-list';

const optionListAria = { ariaLabel: 'Pay from' };
const options = [
  { key: 'everyday', value: 'Everyday account', checkboxInputs: { checked: true } },
  { key: 'savings', value: 'Bonus savings' },
  {
    key: 'deposit',
    value: 'Time deposit, fixed until 30 June next year',
    checkboxInputs: { disabled: true },
  },
];

/**
 * Without a `selectedIndex` the first list starts at the checked everyday account; the second
 * starts at row 1, savings, despite that check.
 */
export const lists = samplesOf(OptionList, {
  'Radio buttons': { optionListAria, options, checkboxType: 'radio' },
  'Boxes and icons': { optionListAria, options, selectedIndex: 1, imgSrc: 'c-wallet', iconColor: 'tap' },
  'Rows that lead on': { optionListAria, options: options.slice(0, 2), rightIcon: 'c-chevron-right' },
});
