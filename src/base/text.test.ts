import { expect, it } from 'vitest';
import { fillIn, joined, maskContactEmail, maskNumber, noValue, spokenAccountNumber } from './text';

it('says an account number digit by digit', () => {
  expect(spokenAccountNumber('•• 12-34')).toBe('1 2 3 4');
});

it('hides all but the last four', () => {
  expect(maskNumber('4111222233334444', '•')).toBe('•\u00a04444');
  expect(maskNumber('4444', '•')).toBe('4444');
});

it('fills a text in with what there is', () => {
  expect(fillIn('{name} owes {amount} of {all}', { name: 'Ann', amount: undefined })).toBe(
    'Ann owes – of {all}',
  );
  expect(fillIn(undefined, {})).toBe('');
  expect(fillIn('by {day}', { day: '8 Jan 2027' })).toBe('by 8\u00a0Jan\u00a02027');
});

it('joins what there is', () => {
  expect(joined(' · ', 'Savings', undefined, '', noValue, '4821')).toBe('Savings · 4821');
});

it.each([
  ['abcd@example.com', 'a••d@example.com'],
  ['abc@example.com', 'a••@example.com'],
  ['a@example.com', 'a@example.com'],
  ['a@bcd@example.com', 'a•••d@example.com'],
])('hides most of an e-mail address: %s', (address, shown) => {
  expect(maskContactEmail(address)).toBe(shown);
});
