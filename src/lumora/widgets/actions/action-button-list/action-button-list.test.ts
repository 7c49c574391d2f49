/*
 * Checks which variation each button ends up with, and what two presses report when one of the
 * buttons is disabled.
 */
import { expect, it } from 'vitest';
import { hooked, place } from '../../testing/place';
import { ActionButtonList } from './action-button-list';

it('lends its variation, and reports the record of the pressed button unless that is disabled', () => {
  const buttons = [{ text: 'Pay', variation: 'primary', state: 'disabled' }, { text: 'Later' }];
  // Only 'Later' lacks a variation, so it alone should take the rank tertiary.
  const { tap, find, reported } = place(ActionButtonList, { buttons, variation: 'tertiary' });
  tap(`${hooked('btn-0')} [data-rank=primary]`);
  tap(`${hooked('btn-1')} [data-rank=tertiary]`);
  // Two taps leave one entry, because the first button is disabled.
  expect(reported).toEqual([['actionClicked', buttons[1]]]);
  // A record without a state is not loading; only a row without a record is given 'shimmer'.
  expect(find('.shimmer')).toBeNull();
});
