/*
 * Checks that a count of 0 stays visible, and that closing the bubble and tapping the icon are
 * reported separately.
 */
import { expect, it } from 'vitest';
import { place } from '../../testing/place';
import { IconWithBadge } from './icon-with-badge';

it('shows a count of 0, and closes its bubble without a tap on itself', () => {
  const { tap, find, element, reported } = place(IconWithBadge, {
    badgeCount: 0,
    alertMsg: 'Soon',
    showAlertBox: true,
    payload: 'mail',
  });
  tap('.lumora-alert-cross-div');
  expect(find('.box')).toBeNull();
  // The bubble's text is gone by now, so the count is all that is left.
  expect(element.textContent.trim()).toBe('0');
  tap('lumora-uiux-badge');
  // Closing adds no iconClicked entry.
  expect(reported).toEqual([
    ['closeAlertBox', 'mail'],
    ['iconClicked', 'mail'],
  ]);
});
