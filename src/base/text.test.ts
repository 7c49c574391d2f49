/*
 * Pins down the exact texts that the helpers give for screen and speech, above all where a value
 * is missing or too short to hide.
 */
import { expect, it } from 'vitest';
import {
  fillIn,
  fillInName,
  joined,
  maskContactEmail,
  maskNumber,
  noValue,
  spokenAccountNumber,
} from './text';

it('says an account number digit by digit', () => {
  expect(spokenAccountNumber('•• 12-34')).toBe('1 2 3 4');
});

it('hides all but the last four', () => {
  expect(maskNumber('4111222233334444', '•')).toBe('•\u00a04444');
  expect(maskNumber('4444', '•')).toBe('4444');
});

it.each([
  ['{name} owes {amount} of {all}', 'Ann owes 5 of {all}'],
  ['{rate} a year', ''],
  [
    'Hello {name}! You get {rate}% until {day}. "Is {amount} enough?" Ask us.',
    'Hello Ann! "Is 5 enough?" Ask us.',
  ],
  ['欠款{amount}。利率{rate}。', '欠款5。'],
  [undefined, ''],
])('fills in %j, without sentences that lack a value', (text, shown) => {
  // `rate` has no value, so its whole sentence goes, even with `day` known; `all` isn't listed, so
  // its braces stay.
  const values = { name: 'Ann', amount: 5, rate: noValue, day: '8 Jan 2027' };
  expect(fillIn(text, values)).toBe(shown);
});

it('keeps a name, whatever is missing in it', () => {
  const day = '8 Jan 2027';
  // The missing name becomes a dash, and the spaces in the date become non-breaking ones.
  expect(fillInName('Remove {name} by {day}', { name: undefined, day })).toBe(
    'Remove – by 8\u00a0Jan\u00a02027',
  );
});

it('joins what there is', () => {
  expect(joined(' · ', 'Savings', undefined, '', noValue, '4821')).toBe('Savings · 4821');
});

// The last @ ends the name. Names of four or five characters keep the first and last, one of three
// only the first.
it.each([
  ['abcd@example.com', 'a••d@example.com'],
  ['abc@example.com', 'a••@example.com'],
  ['a@example.com', 'a@example.com'],
  ['a@bcd@example.com', 'a•••d@example.com'],
])('hides most of an e-mail address: %s', (address, shown) => {
  expect(maskContactEmail(address)).toBe(shown);
});
