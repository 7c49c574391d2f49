import { expect, it, vi } from 'vitest';
import { loadRecord } from '../testing/record';
import { calculateBal, templateHelpers } from './template-helpers';

it.each([
  ['1,234.50 RUB', true],
  ['RUB 1,234.50', true],
  ['-5.00', false],
  ['RUB -5.00', false],
  ['RUB 0.00', false],
  ['RUB', false],
  [undefined, false],
  [null, false],
])('is there money on %j? %s', (text, answer) => {
  expect(calculateBal(text)).toBe(answer);
});

it.each([
  ['false', undefined, 'false'],
  ['false', 'true', 'true'],
  ['true', undefined, 'true'],
])('asks in the app whether the soft token is in use (thin %s, in use %s)', (isThin, inUse, answer) => {
  loadRecord({ isThin });
  vi.stubGlobal('getIsDigipassApplicable', inUse && (() => inUse));
  const { digipassCheck, digipassTransactionSigning } = templateHelpers();
  expect([digipassCheck(), digipassTransactionSigning()]).toEqual([answer, answer]);
  vi.unstubAllGlobals();
});
