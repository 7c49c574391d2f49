/*
 * Checks that the account list passes on what happens in its rows and cells, and that two empty
 * tap lists silence it. Both tests use the same single account.
 */
import { expect, it } from 'vitest';
import { place } from '../../testing/place';
import { AccountListV2 } from './account-list-v2';

/**
 * The icon is there for the second test to tap, and the payload is what the first expects with
 * "labelClicked".
 */
const accountList = [
  { title: 'Savings', titleIcon: 'c-info', payload: 's', cell: { inputBoxes: { value: 'paper' } } },
];

it('passes on the taps of a row and the ticks of its cell', () => {
  const { tap, widget, reported } = place(AccountListV2, { accountList });
  tap('.lv-body');
  tap('input');
  expect(reported).toEqual([
    ['labelClicked', 's'],
    ['singleCheckBoxTick', { item: { value: 'paper', checked: true }, index: 0 }],
  ]);
  // The report carries only the payload, whereas selectedItem is the very record that was given,
  // not a copy.
  expect(widget.selectedItem).toBe(accountList[0]);
});

it('is only to be read when both tap lists are empty', () => {
  const whitelistedClickEvents = {
    labelIconGroupWhitelistedClickEvents: { labelIconGroupV2Component: [] },
    basicCellListTemplate002WhitelistedClickEvents: [],
  };
  const { tap, find, reported } = place(AccountListV2, { accountList, whitelistedClickEvents });
  tap('lumora-uiux-v2-image-loader-component');
  expect(reported).toEqual([]);
  // A disabled fieldset disables the controls inside it, so the tick box is still drawn but can't
  // be changed.
  expect(find('fieldset[disabled] input')).not.toBeNull();
});
