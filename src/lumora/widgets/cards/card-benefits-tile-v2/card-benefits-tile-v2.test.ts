/*
 * Checks where a tap on the icon ends: in its own event, in none when the list is empty, or in the
 * card's.
 */
import { expect, it } from 'vitest';
import { place } from '../../testing/place';
import { CardBenefitsTileV2 } from './card-benefits-tile-v2';

it.each([
  [{}, ['cardIconClicked']],
  [{ whitelistedClickEvents: [] }, []],
  [{ isFullCardClicked: true }, ['cardClicked']],
])('with %o a tap on the icon reports %o', (fields, types) => {
  const { tap, reported } = place(CardBenefitsTileV2, { icon: 'c-more', ...fields });
  tap('lumora-uiux-v2-image-loader-component');
  expect(reported.map(([type]) => type)).toEqual(types);
});
