/*
 * Taps the parts of a drawn locator in turn and compares the events it reports.
 */
import { expect, it } from 'vitest';
import { hooked, place } from '../../testing/place';
import { AtmLocatorV2 } from './atm-locator-v2';

// The button is tapped twice, first disabled and then active, but is reported once. `descHeader`
// alone is enough to bring up the message with the number.
it('reports the chip, the number to call, and the search unless it is disabled', () => {
  const { widget, give, tap, reported } = place(AtmLocatorV2, {
    options: [{ name: 'Branches', value: 'BRANCH' }],
    descHeader: 'Call',
    supportNo: '0800 1',
    searchBtnTxt: 'Search',
    searchButtonState: 'disabled',
  });
  for (const element of ['.lumorav2-chips button', hooked('lbl16'), '.button']) tap(element);
  give({ searchButtonState: 'active' });
  tap('.button');
  expect(reported).toEqual([
    ['selectionUpdated', widget.selection],
    ['phoneNumberClicked', '0800 1'],
    ['searchButtonClicked', undefined],
  ]);
});
