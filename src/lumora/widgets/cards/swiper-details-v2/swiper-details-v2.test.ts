/*
 * Checks which taps on a slide are reported, and that a title already there is shown although its
 * loading record still waits.
 */
import { expect, it } from 'vitest';
import { waitingFor } from '../../../samples/sample';
import { hooked, place } from '../../testing/place';
import { SwiperDetailsV2 } from './swiper-details-v2';

it.each([
  [{}, ['buttonClicked', 'onButtonTxtClick']],
  [{ isTopIconClicked: true, whitelistedClickEvents: [] }, ['topIconClicked', 'onButtonTxtClick']],
])('with %o reports %o', (fields, types) => {
  const offer = { topIcon: 'c-star', buttonText: 'Book', buttonTxt: 'All' };
  const { tap, reported } = place(SwiperDetailsV2, { ...offer, ...fields });
  // Taps go to the icon, the button and the link, and the expected types keep that order. In the
  // second case the empty whitelistedClickEvents holds back the button alone, the one whose tap
  // carries a code, 'btn2'.
  for (const element of [hooked('img-ldr1'), 'button', '.onward']) tap(element);
  expect(reported.map(([type]) => type)).toEqual(types);
});

it('shows a title as soon as it has one, under the name that the second record gives it', () => {
  const { element } = place(SwiperDetailsV2, {
    title: '15%',
    shimmerProps: waitingFor('title'),
    a11yUIUXAriaToggle: { title: { ariaLabel: 'Fifteen' } },
  });
  expect(element.textContent).toBe('15%Fifteen');
});
