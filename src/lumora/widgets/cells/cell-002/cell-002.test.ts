/*
 * Taps the inputs that `Cell002` draws and compares the reported events, and in part the state of
 * the inputs, with what each combination of flags should give.
 */
import { expect, it } from 'vitest';
import { hooked, place } from '../../testing/place';
import { Cell002 } from './cell-002';

/**
 * The first item starts ticked, so that a tick on the second shows whether the earlier choice is
 * kept or cleared.
 */
const options = [{ value: 'a', selected: true, imgSrc: 'a.png' }, { value: 'b' }];
const entry = { item: { value: 'b', selected: true }, index: 1 };

// Without a flag the tick on `b` clears `a`. Either name for several keeps `a`, and `values` then
// lists both in the order of the options, not of the taps.
it.each<[Partial<Cell002>, unknown[], boolean[]]>([
  [{}, ['singleCheckBoxTick', entry], [false, true]],
  [{ isMultiple: true }, ['multiItemCheckBoxTick', { ...entry, values: ['a', 'b'] }], [true, true]],
  [{ multiItemCheckBox: true }, ['multiItemCheckBoxTick', { ...entry, values: ['a', 'b'] }], [true, true]],
])('with %j passes on the tick of a card', (fields, event, ticks) => {
  const { element, tap, reported } = place(Cell002, { options, ...fields });
  tap(`${hooked('option-1')} input`);
  expect(reported).toEqual([event]);
  expect([...element.querySelectorAll('input')].map(({ checked }) => checked)).toEqual(ticks);
});

// A radio that is checked already fires no change when it is tapped, so `optionTick` does not run
// and nothing is reported.
it('keeps the one choice at a second tap', () => {
  const { find, tap, reported } = place(Cell002, { options });
  tap(`${hooked('option-0')} input`);
  expect(find(`${hooked('option-0')} :checked`)).not.toBeNull();
  expect(reported).toEqual([]);
});

it('offers each item in both ways if it is told both', () => {
  const { element, tap, reported } = place(Cell002, {
    options,
    singleItemCheckBox: true,
    multiItemCheckBox: true,
    __libRef__: 'bct002',
  });
  // Two items times two kinds make four inputs, the radio before the checkbox in each item.
  expect([...element.querySelectorAll('input')].map(({ type }) => type)).toEqual([
    'radio',
    'checkbox',
    'radio',
    'checkbox',
  ]);
  tap('.lvq-attr-bw-bct002-option-1 [type=radio]');
  expect(reported).toEqual([['singleCheckBoxTick', entry]]);
});

it('reports its one box', () => {
  const { tap, reported } = place(Cell002, { inputBoxes: { value: 'terms' } });
  tap('input');
  // The new state is merged into the given box, so `value` survives. The index is 0 because there
  // is no list to count in.
  expect(reported).toEqual([['singleCheckBoxTick', { item: { value: 'terms', checked: true }, index: 0 }]]);
});
