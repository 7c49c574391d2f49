/*
 * Tests holdsToken by serial number alone; an owner in storage would count too.
 */
import { expect, it } from 'vitest';
import { holdsToken, takeSerial } from './facts';

it.each([
  ['QT-1', true],
  ['101', false],
  ['', false],
  [null, false],
])('counts the serial number %j as a token: %s', (serial, isOne) => {
  takeSerial(serial);
  expect(holdsToken()).toBe(isOne);
});
