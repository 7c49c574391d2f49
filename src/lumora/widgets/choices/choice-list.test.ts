import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { LumoraService } from '../../stores/lumora-service';
import { place } from '../testing/place';
import { CheckboxGroupV2 } from './checkbox-group-v2/checkbox-group-v2';

const multiSelectOptions = [
  { options: [{ value: 'a', checkboxInputs: { checked: true } }, { checkboxInputs: { disabled: true } }] },
  { options: [{ value: 'c' }] },
];

function list(fields: Partial<CheckboxGroupV2> = {}) {
  const placed = place(CheckboxGroupV2, { multiSelectOptions, a11yCheckboxUiuxId: 'box', ...fields });
  const ticks = () => [...placed.element.querySelectorAll('input:checked')].map(({ id }) => id);
  return { ...placed, ticks };
}

it.each([
  [{}, 'checkbox', ['box-0', 'box-2']],
  [{ isMultiple: false }, 'radio', ['box-2']],
  [{ checkboxType: 'radio' }, 'radio', ['box-2']],
])('with %j, a tick in another group by its %s leaves %j', (fields, type, left) => {
  const { widget, find, tap, ticks, reported } = list(fields);
  expect(find('#box-2')?.getAttribute('type')).toBe(type);
  tap('#box-2');
  const item = { value: 'c', checkboxInputs: { checked: true } };
  expect(ticks()).toEqual(left);
  expect(reported).toEqual([['checkboxChanged', { item, index: 2, checked: true }]]);
  expect(widget.selectedOption).toEqual(item);
  expect(multiSelectOptions[1]?.options).toEqual([{ value: 'c' }]);
});

it('moves the choice by the arrows, past what is disabled and not past the end', () => {
  const { find, give, ticks, reported } = list({ isMultiple: false, enableArrowUpDown: true });
  for (const from of ['#box-0', '#box-2'])
    find(from)?.dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowDown', bubbles: true }));
  give({});
  expect([ticks(), document.activeElement?.id, reported.length]).toEqual([['box-2'], 'box-2', 1]);
});

it('drops the choice when a provider says so', () => {
  const { widget, give, ticks } = list();
  expect(widget.selectedIndex).toBe(0);
  TestBed.inject(LumoraService).setValue('checkboxSelectedSubject', '');
  give({});
  expect([ticks(), widget.selectedIndex]).toEqual([[], undefined]);
});
