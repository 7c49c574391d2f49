/*
 * Checks that a phone number is asked for by e-mail only above 100, not at exactly 100 or for an
 * empty amount, and not for 5000 sent to an account.
 */
import { expect, it } from 'vitest';
import { readDecimal } from '#base/money';
import { isPhoneNeeded } from './amount';

it.each([
  ['email', '100.00', false],
  ['email', '100.01', true],
  ['email', '', false],
  ['account', '5000', false],
] as const)(
  'asks for the phone of who sends more than a little by e-mail: %s, %s',
  (type, amount, isNeeded) => {
    expect(isPhoneNeeded({ type, value: 'a+b@example.com' }, readDecimal(amount))).toBe(isNeeded);
  },
);
