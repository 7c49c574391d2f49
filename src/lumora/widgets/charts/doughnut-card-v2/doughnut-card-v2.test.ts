/*
 * Checks that `DoughnutCardV2` shows its parts only on a real `true`, and how it finds the
 * variation of a legend value.
 */
import { expect, it } from 'vitest';
import { hooked, place } from '../../testing/place';
import { DoughnutCardV2 } from './doughnut-card-v2';

const dataList = [
  { value: '52%', variation: 'share' },
  { value: '+2', variation: 'positive' },
];
const parts = { chartList: [{}], legendItemList: [{ dataList }] };

// The text `'true'` is cast past the type to prove that the comparison is strict and not by
// truthiness.
it.each([undefined, 'true' as never])('draws neither charts nor legend on %o', (flag) => {
  const { find } = place(DoughnutCardV2, { ...parts, showDoughnut: flag, showLegend: flag });
  expect(find('.chart, .bubble')).toBeNull();
});

it('looks up the variation of a value, or takes it as it is', () => {
  const legendVariationObj = { share: 'strong' };
  const { find } = place(DoughnutCardV2, { ...parts, showLegend: true, legendVariationObj });
  // Both values carry the hook `lbl03-0`, since it counts rows and not values; the class of the
  // variation tells them apart.
  const texts = ['.strong', '.positive'].map((look) => find(`${hooked('lbl03-0')} ${look}`)?.textContent);
  expect(texts).toEqual(['52%', '+2']);
});
