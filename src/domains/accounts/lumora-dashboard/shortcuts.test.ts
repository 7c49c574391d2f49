import { expect, it } from 'vitest';
import { shortcutsFor } from './shortcuts';

it('leads to BLIK limits only in markets that have them', () => {
  const shown = (links: readonly string[]) =>
    shortcutsFor(new Set(['CHECKING']), { has: (link) => links.includes(link) }).map(({ to }) => to);
  expect(shown([])).toEqual(['payments', 'timeDeposits']);
  expect(shown(['LUMORA_BLIKLIMITS'])).toEqual(['payments', 'blikLimits', 'timeDeposits']);
});
