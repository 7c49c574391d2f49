/*
 * Checks that the header's button alone unfolds the rows, and that each icon reports itself.
 */
import { expect, it } from 'vitest';
import { place } from '../../testing/place';
import { AccordionListV2 } from './accordion-list-v2';

it('opens by its header only, and tells which icon was tapped', () => {
  const icons = [{ iconSrc: 'c-edit' }, { iconSrc: 'c-delete' }];
  // The header is frozen, so toggling must replace the record: writing to it would throw.
  const { tap, find, reported } = place(AccordionListV2, {
    accordionHeader: Object.freeze({ title: 'Orders', sideIcon: 'c-info' }),
    accordionBody: [{ icons }],
    whitelistedClickEvents: [],
  });
  tap('.lvq-attr-acc-list-img5');
  expect(find('ul')?.getAttribute('aria-hidden')).toBe('true');
  tap('button');
  // The selector finds the icon only in an open list, and "-1" is the second icon, counted from
  // zero.
  tap('[aria-hidden=false] #subImageId-1');
  expect(reported).toEqual([
    ['sideIconClicked', 'c-info'],
    ['headerClicked', true],
    ['subIconClicked', icons[1]],
  ]);
});
