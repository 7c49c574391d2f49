/*
 * Checks how the paged list counts its rows as it is scrolled, ticked and given other options.
 */
import { getDebugNode } from '@angular/core';
import { expect, it } from 'vitest';
import { LazyLoad } from '../../../primitives/directives/lazy-load';
import { place } from '../../testing/place';
import { PagedOptionListV2 } from './paged-option-list-v2';

const rows = (count: number, name: string) =>
  Array.from({ length: count }, (_, index) => ({ title: `${name}${index}` }));

it('pages through rows that come late, keeps its place at a tick and with more rows, and starts anew with other rows', () => {
  const { widget, element, find, give, tap, reported } = place(PagedOptionListV2, {
    enableScrollLoading: true,
    shimmerCount: 3,
  });
  const count = () => element.querySelectorAll('input').length;
  // Emits the directive's output by hand in place of real scrolling.
  function scroll(): number {
    getDebugNode(find('div'))?.injector.get(LazyLoad).loadMoreEvents.emit();
    give({});
    return count();
  }

  expect(scroll()).toBe(0);
  // Page three has room for 30 rows but only 25 exist, so the last scroll opens no page and is
  // reported instead.
  give({ options: rows(25, 'a') });
  expect([count(), scroll(), scroll(), scroll()]).toEqual([10, 20, 25, 25]);
  tap('[id$="-24"]');
  expect([count(), widget.selectedIndex]).toEqual([25, 24]);
  expect(reported.map(([type]) => type)).toEqual(['loadMoreEvents', 'checkboxChanged']);

  // Still on page three, so 3 × 10 of the 40 rows show.
  give({ options: rows(40, 'a') });
  expect(count()).toBe(30);

  give({ options: rows(12, 'b') });
  expect([count(), widget.selectedOption, find('input:checked')]).toEqual([10, undefined, null]);
});
