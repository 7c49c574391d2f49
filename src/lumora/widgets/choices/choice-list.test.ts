/*
 * Checks the shared behaviour of lists of boxes through `CheckboxGroupV2`: how many ticks may
 * stand, where the arrow keys lead, and which ticks outlive new data. The helper `list` places the
 * widget with known ids, and the tests compare what is ticked in the page with what the widget
 * holds and reports.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { LumoraService } from '../../stores/lumora-service';
import { place } from '../testing/place';
import { CheckboxGroupV2, type PicturedOption } from './checkbox-group-v2/checkbox-group-v2';

/**
 * The first is ticked and the second disabled, so a tick on the third shows whether the first one
 * stays.
 */
const options: readonly PicturedOption[] = [
  { title: 'a', checkboxInputs: { checked: true } },
  { checkboxInputs: { disabled: true } },
  { title: 'c' },
];
/**
 * Split after two options: "c" is the first of its group, yet has index 2 and the id "box-2".
 */
const multiSelectOptions = [{ options: options.slice(0, 2) }, { options: options.slice(2) }];

function list(fields: Partial<CheckboxGroupV2>) {
  const placed = place(CheckboxGroupV2, { a11yCheckboxUiuxId: 'box', ...fields });
  // Read from the page, not from the widget, so a test sees what was drawn.
  const ticks = () => [...placed.element.querySelectorAll('input:checked')].map(({ id }) => id);
  return { ...placed, ticks };
}

// The order of the rules: `isMultiple` decides first, then `checkboxType`. With neither, groups
// take several ticks and a plain list takes one.
it.each<[Partial<CheckboxGroupV2>, string, string[]]>([
  [{ multiSelectOptions }, 'checkbox', ['box-0', 'box-2']],
  [{ multiSelectOptions, isMultiple: false }, 'radio', ['box-2']],
  [{ multiSelectOptions, checkboxType: 'radio' }, 'radio', ['box-2']],
  [{ options }, 'radio', ['box-2']],
  [{ options, checkboxType: 'single' }, 'checkbox', ['box-0', 'box-2']],
])('with %j, a second tick by a %s leaves %j', (fields, type, left) => {
  const { widget, find, tap, ticks, reported } = list(fields);
  expect(find('#box-2')?.getAttribute('type')).toBe(type);
  tap('#box-2');
  const item = { title: 'c', checkboxInputs: { checked: true } };
  expect(ticks()).toEqual(left);
  expect(reported).toEqual([['checkboxChanged', { item, index: 2, checked: true }]]);
  expect(widget.selectedOption).toEqual(item);
  // The provider's record must stay without `checkboxInputs`; the tick belongs to a copy.
  expect(options[2]).toEqual({ title: 'c' });
});

it('moves the choice by the arrows, past what is disabled and not past the end', () => {
  const { find, give, ticks, reported } = list({
    multiSelectOptions,
    isMultiple: false,
    enableArrowUpDown: true,
  });
  // From "box-0" the key passes the disabled "box-1" and ticks "box-2". From there nothing
  // follows, so there is no second report.
  for (const from of ['#box-0', '#box-2'])
    find(from)?.dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowDown', bubbles: true }));
  give({});
  expect([ticks(), document.activeElement?.id, reported.length]).toEqual([['box-2'], 'box-2', 1]);
});

it('drops the choice when a provider says so', () => {
  const { widget, give, ticks } = list({ multiSelectOptions });
  expect(widget.selectedIndex).toBe(0);
  TestBed.inject(LumoraService).setValue('checkboxSelectedSubject', '');
  give({});
  expect([ticks(), widget.selectedIndex]).toEqual([[], undefined]);
});

/**
 * Without `checked` the field is there but undefined, which counts as saying nothing about ticks.
 */
const row = (title: string, checked?: boolean): PicturedOption => ({ title, checkboxInputs: { checked } });

it.each<[string, (options: readonly PicturedOption[]) => Partial<CheckboxGroupV2>]>([
  ['a list', (options) => ({ options })],
  ['groups', (options) => ({ multiSelectOptions: [{ options }] })],
])('keeps the ticks in %s while rows are added, unless the provider says what is ticked', (_, fields) => {
  const { give, tap, ticks, widget } = list({
    ...fields(['a', 'b'].map((title) => row(title, false))),
    checkboxType: 'single',
  });
  tap('#box-1');
  // One row more and none ticked: the false values are taken as defaults of the provider, and the
  // customer's tick on "b" stays.
  give(fields(['a', 'b', 'c'].map((title) => row(title, false))));
  expect([ticks(), widget.selectedIndex]).toEqual([['box-1'], 1]);
  // As many rows as before, but `checked` is undefined throughout, so the tick stays again.
  give(fields(['a', 'b', 'c'].map((title) => row(title))));
  expect(ticks()).toEqual(['box-1']);
  // The number of rows is the same and `checked` is set, so now the provider's word counts and the
  // tick moves from "b" to "c".
  give(fields(['a', 'b', 'c'].map((title) => row(title, title === 'c'))));
  expect(ticks()).toEqual(['box-2']);
});
