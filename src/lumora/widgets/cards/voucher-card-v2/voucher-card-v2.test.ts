/*
 * Checks when the picture replaces its placeholder, and which buttons report.
 */
import { expect, it } from 'vitest';
import { place } from '../../testing/place';
import { VoucherCardV2 } from './voucher-card-v2';

it('shows its picture only once the loading record says so', () => {
  const { give, find } = place(VoucherCardV2, { imgSrc: '/lodge.png', listView: true, isCardType: true });
  // isCardType is set as well, but listView goes first, so the coupon class must be absent.
  expect(find('.lv-list-card-img:not(.coupon-card-image) .shimmer')).not.toBeNull();
  give({ shimmerProps: { imgSrc: { shimmerState: 'normal' } } });
  expect(find('img')).not.toBeNull();
});

it('reports two of its three buttons', () => {
  const use = { text: 'Use' };
  const buttons = { actionButton: use, itemActionButton: use, rightActionButton: use };
  const { element, reported } = place(VoucherCardV2, buttons);
  // Clicks follow the document order. actionButton comes first and has no event bound to it, which
  // leaves two reports.
  for (const button of element.querySelectorAll('button')) button.click();
  expect(reported.map(([type]) => type)).toEqual(['buttonClicked', 'rightButtonClicked']);
});
