/*
 * Checks the order of an entry and its offer in both forms, and whose payload a tap reports.
 */
import { expect, it } from 'vitest';
import { place } from '../../testing/place';
import { LabelIconGroupRepeaterV2 } from './label-icon-group-repeater-v2';

it('keeps an offer in either form, and tells a tap on it from one on its entry', () => {
  const offer = { title: 'Split', payload: 'offer' };
  const { element, give, tap, reported } = place(LabelIconGroupRepeaterV2, {
    itemsData: [{ title: 'Sofa', payload: 'sofa', offer, offerApplicable: true }],
  });
  // Whitespace is dropped so that the text shows nothing but the order of the rows.
  const text = () => element.textContent.replace(/\s/g, '');
  tap('.lv-body');
  expect(text()).toBe('SofaSplit');
  give({ enableSeeMore: true });
  tap('.lv-body');
  // In the compact form the offer comes first, so the same selector now meets the offer.
  expect(text()).toBe('SplitSofa');
  expect(reported).toEqual([
    ['labelClicked', 'sofa'],
    ['labelClicked', 'offer'],
  ]);
});
