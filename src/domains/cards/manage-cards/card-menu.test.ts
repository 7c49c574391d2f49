/*
 * Checks which of lock and unlock the menu offers, by the card's state and by who settles it.
 */
import { expect, it } from 'vitest';
import { entriesFor } from './card-menu';
import type { ManagedCard } from './debit-cards';

const card: ManagedCard = { cardId: '1', title: 'Debit Card', number: '1234', state: 'UNKNOWN' };

it.each([
  [{ state: 'ACTIVE' }, ['lock']],
  [{ state: 'LOCK' }, ['unlock']],
  [{}, ['lock', 'unlock']],
  [{ settledBy: 'parent' }, ['lock']],
  [{ state: 'BLOCK' }, []],
] as const)('offers for a card like %j: %j', (known, offered) => {
  // Without an override the state stays UNKNOWN, which allows both.
  const names = entriesFor({ ...card, ...known }, ['lock', 'unlock']).map(({ name }) => name);
  expect(names).toEqual(offered);
});
