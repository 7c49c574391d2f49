/*
 * Checks that a tap on the icon counts before the icon has loaded, and that an empty list of
 * allowed click events silences it.
 */
import { expect, it } from 'vitest';
import { waitingFor } from '../../../samples/sample';
import { place } from '../../testing/place';
import { ValueIconLinkV2 } from './value-icon-link-v2';

it.each([
  [{}, ['clickIcon']],
  [{ whitelistedClickEvents: [] }, []],
])('with %j reports a tap on its icon while that loads as %j', (fields, types) => {
  const { tap, reported } = place(ValueIconLinkV2, { shimmerProps: waitingFor('icon'), ...fields });
  tap('.sign');
  expect(reported.map(([type]) => type)).toEqual(types);
});
