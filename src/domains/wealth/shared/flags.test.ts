/*
 * Checks that a currency code gives its country's flag, and gold none.
 */
import { expect, it } from 'vitest';
import { flagOf } from './flags';

it('shows the flag of whose money it is', () => {
  expect(['USD', 'EUR', 'XAU'].map(flagOf)).toEqual(['🇺🇸', '🇪🇺', '']);
});
