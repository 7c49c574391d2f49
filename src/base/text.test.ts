import { expect, it } from 'vitest';
import { maskNumber, spokenAccountNumber } from './text';

it('says an account number digit by digit', () => {
  expect(spokenAccountNumber('•• 12-34')).toBe('1 2 3 4');
});

it('hides all but the last four', () => {
  expect(maskNumber('4111222233334444', '•')).toBe('• 4444');
  expect(maskNumber('4444', '•')).toBe('4444');
});
