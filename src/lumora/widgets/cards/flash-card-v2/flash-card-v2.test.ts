/*
 * Checks the card's taps, its optional pieces and its hiding from screen readers, on the placed
 * widget.
 */
import { expect, it } from 'vitest';
import { hooked, place } from '../../testing/place';
import { FlashCardV2 } from './flash-card-v2';

/**
 * Has a piece for each tap below, and a `payload` that the reports must carry.
 */
const offer = {
  flashCardIcon: 'c-gift',
  offerDesc: 'Double miles',
  offerDescSec: 'Until March',
  offerTextBold: '8,000',
  buttonText: 'Join',
  buttonTextVideo: 'More',
  readMoreTextFlag: true,
  payload: 7,
};

// In the second case the icon keeps its own event, while the description and both buttons report
// the card's. In the third, 'btn1' alone is listed, so the other three taps are silent.
it.each([
  [{}, ['topIconClicked', 'cardClicked', 'actionClicked', 'readMore']],
  [{ isFullCardClicked: true }, ['topIconClicked', 'cardClicked', 'cardClicked', 'cardClicked']],
  [{ whitelistedClickEvents: { flashCardv2Component: ['btn1'] } }, ['actionClicked']],
])('with %o reports each tap once at most', (fields, types) => {
  const { tap, reported } = place(FlashCardV2, { ...offer, ...fields });
  for (const element of [hooked('img-ldr1'), hooked('lbl7')]) tap(element);
  for (const button of ['btn1', 'btn2']) tap(`${hooked(button)} button`);
  expect(reported).toEqual(types.map((type) => [type, 7]));
});

// The two empty paragraphs still count, so the third has index 2; the link is its second phrase,
// so index 1.
it('says which link of which paragraph was tapped', () => {
  const textArrayMultilinks = [[], [], [{ text: 'See' }, { link: 'terms' }]];
  const { tap, reported } = place(FlashCardV2, { textArrayMultilinks, payload: 7 });
  tap(hooked('lbl23-1'));
  expect(reported).toEqual([['linkClicked', { groupIndex: 2, linkIndex: 1, payload: 7 }]]);
});

// Clearing `offerDescSec` removes the second button even though its flag and caption are set.
it('leaves out the figures of a product, and the offer to read more of nothing', () => {
  const { element } = place(FlashCardV2, { ...offer, isProductCard: true, offerDescSec: '' });
  expect(element.textContent).not.toMatch(/8,000|More/);
});

it('stays hidden from screen readers when its records change', () => {
  const { element, give } = place(FlashCardV2, { a11yHide: true });
  give({ a11yAria: { ariaLabel: 'Offer' } });
  expect(element.getAttribute('aria-hidden')).toBe('true');
});
