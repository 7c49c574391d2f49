/*
 * Checks that the banner reports a different event, with different data, for each kind of tile.
 */
import { expect, it } from 'vitest';
import { hooked, place } from '../../testing/place';
import { RewardsBanner } from './rewards-banner';

it('tells a tap on the leading tile from one in the row, which may come later', () => {
  const [firstItem, item] = [{ title: 'Points' }, { title: 'Miles' }];
  const { give, tap, find, reported } = place(RewardsBanner, { firstItem });
  tap('.one-item .lv-card');
  // The row now draws two cells, so the leading tile loses its one-item class. Cells count from 0,
  // which makes tile-1 the Miles entry.
  give({ subList: [{ title: 'Cash' }, item] });
  tap(`${hooked('tile-1')} .lv-card`);
  expect(find('.one-item')).toBeNull();
  expect(reported).toEqual([
    ['actionClickedWithOneData', firstItem],
    ['actionClicked', { item, index: 1 }],
  ]);
});
