/*
 * Checks which notes of a machine are shown and which amounts they can make up, with machines
 * built by the same reader that the app uses.
 */
import { expect, it } from 'vitest';
import { notesIn, validateATMCash } from './machine';
import { machineIn } from './readers';

const machineWith = (...notes: readonly (readonly [string, string, number])[]) =>
  machineIn({
    availableNotes: notes.map(([currencyCode, currencyValue, maxNotesDispense]) => ({
      currencyCode,
      currencyValue,
      maxNotesDispense,
    })),
  });

/**
 * Leaves two notes of 500 and ten of 100 in two places, 2000 in all. The empty place and the notes
 * of currency 156 don't count.
 */
const machine = machineWith(
  ['344', '1000', 0],
  ['344', '500', 2],
  ['344', '100', 6],
  ['156', '50', 9],
  ['344', '100', 4],
);

it('shows the values of the notes that can be had, the smallest first', () => {
  expect(notesIn(machine)).toEqual(['100', '500']);
  expect(notesIn(machineWith(['156', '100', 5]))).toEqual([]);
  expect(notesIn(machineWith(['344', '1,000', 5]))).toEqual(['1000']);
});

it('leaves it to the machine what it can pay out where the bank names none of its notes', () => {
  const isPaidOut = (told: Parameters<typeof machineIn>[0]) => validateATMCash(machineIn(told), '300');
  expect([{ availableNotes: [{}, {}] }, { availableNotes: [] }, {}].map(isPaidOut)).toEqual([
    true,
    false,
    false,
  ]);
});

// 1300 is 2 x 500 and 3 x 100; 1250 would need a 50, and 2100 is more than there is.
it.each([
  ['1300', true],
  ['1250', false],
  ['2000', true],
  ['2100', false],
  ['2500', false],
])('knows whether the machine can pay out %s', (amount, can) => {
  expect(validateATMCash(machine, amount)).toBe(can);
});

it('makes up an amount for which the largest notes are no help', () => {
  // Starting with the 500 would leave 100, which no note makes up; 3 x 200 does it.
  expect(validateATMCash(machineWith(['344', '500', 1], ['344', '200', 3]), '600')).toBe(true);
});
