/*
 * Checks which shortcuts `shortcutsFor` picks for given product types, with a market reduced to
 * `has`, the one method it needs.
 */
import { expect, it } from 'vitest';
import { shortcutsFor } from './shortcuts';

it('leads to BLIK limits only in markets that have them', () => {
  const shown = (links: readonly string[]) =>
    shortcutsFor(new Set(['CHECKING']), { has: (link) => links.includes(link) }).map(({ to }) => to);
  expect(shown([])).toEqual(['payments', 'timeDeposits']);
  expect(shown(['LUMORA_BLIKLIMITS'])).toEqual(['payments', 'blikLimits', 'timeDeposits']);
});

it('offers money from a credit line only to who has an account for it', () => {
  const shown = (...held: string[]) => shortcutsFor(new Set(held), { has: () => false }).map(({ to }) => to);
  // A credit line alone brings nothing, since there is no account to receive the money.
  expect(shown('CREDIT_LINE')).toEqual([]);
  expect(shown('CREDIT_LINE', 'SAVINGS')).toContain('creditLine');
});
