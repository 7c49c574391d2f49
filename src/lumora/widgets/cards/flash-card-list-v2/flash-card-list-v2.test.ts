/*
 * Taps the first button found, which belongs to the second card because the first has no
 * `buttonText`; hence index 1 and 'SAVER'.
 */
import { expect, it } from 'vitest';
import { place } from '../../testing/place';
import { FlashCardListV2 } from './flash-card-list-v2';

it('reports a tap on a card once, with what that card brings', () => {
  const flashCards = [{ offerTitle: 'Miles' }, { buttonText: 'Open', payload: 'SAVER' }];
  const { widget, tap, reported } = place(FlashCardListV2, { title: 'Offers', flashCards });
  tap('button');
  expect([reported, widget.selectedIndex]).toEqual([[['actionClicked', 'SAVER']], 1]);
});
