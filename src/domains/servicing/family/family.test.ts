/*
 * Checks which functions a parent is offered for a child's card, from no card at all to one that
 * the child has locked.
 */
import { expect, it } from 'vitest';
import type { ManagedCard } from '#domains/cards/manage-cards/public';
import { functionsFor } from './family';

/**
 * Leaves out the link for statements on purpose of the cases: eStatement is expected in each of
 * them all the same.
 */
const links = new Set(['LUMORA_CARDLOCK', 'LUMORA_DAILYLIMITS']);

it.each([
  [undefined, ['eStatement', 'parentalControl']],
  [{ state: 'ACTIVE' }, ['eStatement', 'parentalControl', 'lockSetup', 'dailyLimits']],
  [{ state: 'LOCK' }, ['eStatement', 'parentalControl', 'unlockSetup']],
  [{ state: 'UNKNOWN' }, ['eStatement', 'parentalControl', 'lockSetup', 'unlockSetup', 'dailyLimits']],
  [{ state: 'LOCK', settledBy: 'child' }, ['eStatement', 'parentalControl']],
])('offers a parent for a card like %j: %j', (card, offered) => {
  expect(functionsFor(card as ManagedCard | undefined, links)).toEqual(offered);
});
