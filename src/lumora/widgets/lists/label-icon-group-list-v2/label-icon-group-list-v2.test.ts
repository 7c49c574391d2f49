/*
 * Checks what the list reports when a row is tapped or ticked, and that a row drawn again keeps
 * nothing of what it showed before.
 */
import { expect, it } from 'vitest';
import { hooked, place } from '../../testing/place';
import { LabelIconGroupListV2 } from './label-icon-group-list-v2';

it('tells which entry a tap came from', () => {
  // Only the first entry has a payload, so its tap reports "a"; the second reports the whole entry
  // instead.
  const itemsData = [{ title: 'A', payload: 'a' }, { title: 'B' }];
  const { tap, widget, reported } = place(LabelIconGroupListV2, { itemsData, uiField: { icon: 'c-edit' } });
  tap(`${hooked('row-0')} .lv-body`);
  tap(`${hooked('row-1')} .lv-body`);
  expect(reported).toEqual([
    ['iconClicked', 'a'],
    ['iconClicked', { title: 'B' }],
  ]);
  // The index follows the latest tap, which was on the second row.
  expect(widget.selectedIndex).toBe(1);
});

it('tells which entry was ticked', () => {
  const item = { title: 'B', checkboxInputs: {} };
  const { tap, reported } = place(LabelIconGroupListV2, { itemsData: [{ title: 'A' }, item] });
  tap('input');
  // A tick carries more than a tap does: the entry, its index and the new state of the box.
  expect(reported).toEqual([['checkboxChanged', { item, index: 1, checked: true }]]);
});

// Rows are tracked by index, so one row component lives through all three states. What an earlier
// record set and the next one lacks must be cleared, or "9.00" would still stand beside "B".
it('leaves nothing of a placeholder or of an earlier entry in a row', () => {
  const shimmerProps = { title: { enabled: true, shimmerState: 'shimmer' } };
  const { give, element } = place(LabelIconGroupListV2, { shimmerCount: 2, shimmerProps });
  expect(element.querySelectorAll('.shimmer')).toHaveLength(2);
  give({ itemsData: [{ title: 'A', value: '9.00' }] });
  give({ itemsData: [{ title: 'B' }] });
  expect(element.textContent.trim()).toBe('B');
});
