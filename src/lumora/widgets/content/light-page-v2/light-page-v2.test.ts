/*
 * Checks that rendering the content drops an `onclick` from a `b` element and keeps the element
 * itself.
 */
import { expect, it } from 'vitest';
import { place } from '../../testing/place';
import { LightPageV2 } from './light-page-v2';

it('keeps the formatting and nothing that could run', () => {
  const { find } = place(LightPageV2, { content: '<p><b onclick="steal()">Terms</b></p>' });
  expect(find('b')?.outerHTML).toBe('<b>Terms</b>');
});
