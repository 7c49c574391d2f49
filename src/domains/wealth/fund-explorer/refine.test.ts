/*
 * Checks how choices are added, emptied and read from taps and typed amounts, each time starting
 * from plain values without shared state.
 */
import { expect, it } from 'vitest';
import { everything, isSame, withAmount, withOption, withoutAll } from './refine';

it('takes so many options of a list and no more, until one is given back', () => {
  // Three regions are the most that mostOf allows, so the list is full.
  const full = ['Asia', 'Europe', 'World'].reduce(
    (choices, region) => withOption(choices, 'regions', region),
    everything,
  );
  // A refused option gives back the very same object, not a copy.
  expect(withOption(full, 'regions', 'Emerging markets')).toBe(full);
  expect(withOption(full, 'regions', 'Asia').regions).toEqual(['Europe', 'World']);
  expect(isSame(withOption(full, 'regions', ''), everything)).toBe(true);
});

it.each([
  [['', 'ACC'], ['ACC']],
  [['ACC', ''], []],
  [[], []],
  [
    ['INC', 'ACC'],
    ['ACC', 'INC'],
  ],
])('reads the tapped chips %j as %j', (tapped, chosen) => expect(withoutAll(tapped)).toEqual(chosen));

// Text that is no number counts as 0, which clears the amount and, not being 1, the tag too.
it.each([
  ['1', 'ONE_DOLLAR', '1'],
  ['500', '', '500'],
  ['0', '', ''],
  ['much', '', ''],
])('reads the amount "%s", and whether funds from one dollar are still meant', (typed, tag, minimum) => {
  const choices = withAmount({ ...everything, tag: 'ONE_DOLLAR' }, 'minimum', typed);
  expect([choices.tag, choices.minimum]).toEqual([tag, minimum]);
});
