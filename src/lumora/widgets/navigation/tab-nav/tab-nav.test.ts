/*
 * Checks that a row of tabs stays within reach of the keyboard when none is current, and that taps
 * and arrow keys both move the choice and report it.
 */
import { expect, it } from 'vitest';
import { place } from '../../testing/place';
import { TabNav } from './tab-nav';

it('can be reached without a current tab, and follows taps and arrow keys', () => {
  // Index 5 lies beyond the two labels, so no tab is selected; the first one must then take the
  // focus stop.
  const { tap, find, widget, reported } = place(TabNav, { navItemList: ['Fees', 'Risk'], currentIndex: 5 });
  expect(find('[aria-selected=true]')).toBeNull();
  expect(find('[tabindex="0"]')?.textContent).toContain('Fees');
  tap('button:last-of-type');
  // ArrowRight on the last tab goes round to the first, from index 1 to 0, and is reported just
  // like a tap.
  find('[aria-selected=true]')?.dispatchEvent(
    new KeyboardEvent('keydown', { key: 'ArrowRight', bubbles: true })
  );
  expect(reported).toEqual([
    ['actionClicked', { item: 'Risk', index: 1 }],
    ['actionClicked', { item: 'Fees', index: 0 }],
  ]);
  expect(widget.currentIndex).toBe(0);
});
