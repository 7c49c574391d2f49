/*
 * Checks that a kind of order is offered for buying, for selling or for both, as the bank's own
 * list says, and for both where that list is missing or has no word that is known.
 */
import { expect, it } from 'vitest';
import type { Heard } from '#base/words';
import { loadRecord } from '#legacy/testing/record';
import { orderTypesFor, orderTypesIn } from './order-types';

const actions = ['BUY', 'SELL'] as const;

it.each([
  ['nothing', undefined, ['BUY', 'SELL']],
  ['words of its own', ['B', 'S'], ['BUY', 'SELL']],
  ['one of the two', ['SELL'], ['SELL']],
])('knows what an order can do where the bank says %s', (_, told, allowed) => {
  loadRecord();
  const actionTypeList = told as Heard<'BUY' | 'SELL'>[] | undefined;
  const types = orderTypesIn({ orderTypeList: [{ subOrderActionMappingList: [{ actionTypeList }] }] });
  expect(actions.filter((action) => orderTypesFor(action, types).length > 0)).toEqual(allowed);
});
