/*
 * Checks that a tap releases a bell that starts out pressed, and reports its payload.
 */
import { expect, it } from 'vitest';
import { place } from '../../testing/place';
import { NotificationIcon } from './notification-icon';

it('is no longer pressed after a tap', () => {
  const { tap, find, reported } = place(NotificationIcon, { active: true, payload: 'inbox' });
  // This selector matches only because active was passed in as true.
  tap('.active');
  expect(find('.active')).toBeNull();
  expect(reported).toEqual([['iconClicked', 'inbox']]);
});
