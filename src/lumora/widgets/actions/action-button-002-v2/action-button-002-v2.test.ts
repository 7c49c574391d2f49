/*
 * Checks that the label for screen readers comes from `actionUIUXAria` alone, so 'Other' must not
 * appear, and that a tap is reported with its payload even when the list of allowed taps is empty.
 */
import { expect, it } from 'vitest';
import { hooked, place } from '../../testing/place';
import { ActionButton002V2 } from './action-button-002-v2';

it('speaks by its own records, and takes a tap whatever the list says', () => {
  const { tap, give, find, reported } = place(ActionButton002V2, {
    iconName: 'c-gift',
    a11yUIUXAria: { image: { ariaLabel: 'Other' } },
    whitelistedClickEvents: [],
    payload: 4,
  });
  expect(find('[aria-label]')).toBeNull();
  give({ actionUIUXAria: { image: { ariaLabel: 'Gifts' } } });
  tap(`${hooked('ldr1')} [aria-label=Gifts]`);
  expect(reported).toEqual([['titleTextIconClicked', 4]]);
});
