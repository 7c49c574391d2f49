import { expect, it } from 'vitest';
import { shortcutsFor, typeOf } from './shortcuts';

it('leads to BLIK limits only in markets that have them', () => {
  const shown = (links: readonly string[]) => shortcutsFor(new Set(['CHECKING']), links).map(({ to }) => to);
  expect(shown([])).toEqual(['payments', 'timeDeposits']);
  expect(shown(['LUMORA_BLIKLIMITS'])).toEqual(['payments', 'blikLimits', 'timeDeposits']);
});

it('knows an account by its category where the bank has another word for its type', () => {
  const known = { cloakedAccountNo: 'A-1' };
  expect(typeOf({ ...known, productType: 'SAVINGS' }, '1')).toBe('SAVINGS');
  expect(typeOf({ ...known, productType: 'CASA' }, '1')).toBe('CHECKING');
  expect(typeOf(known, '4')).toBe('CREDIT_CARD');
  expect(typeOf({ ...known, stmtType: 'OV' }, '3')).toBe('CREDIT_LINE');
});
