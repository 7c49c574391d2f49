import { beforeEach, expect, it, vi } from 'vitest';
import { checkForMinAndMaxCharLength, checkForNullField } from './field-checks';

const field = (value: string) => Object.assign(document.createElement('input'), { value });
const message = () => document.getElementById('area')?.textContent;
const onError = vi.fn();

beforeEach(() => {
  onError.mockClear();
  document.body.innerHTML = '<p id="area" class="displayNone"></p>';
});

it.each([
  ['', ' \t', false, 'both', [['', '', 'nullCheck']]],
  ['', 'x', false, 'first', [['', '', 'nullCheck', true]]],
  ['x', ' ', false, 'second', [['', '', 'nullCheck', true]]],
  ['x', 'x', true, '', []],
])('says which of %j and %j is missing', (first, second, isFilled, text, calls) => {
  const filled = checkForNullField(field(first), field(second), 'both', 'first', 'second', onError, 'area');
  expect([filled, message(), onError.mock.calls]).toEqual([isFilled, text, calls]);
});

it.each([
  ['x'.repeat(16), false, 'at most 15'],
  ['  x  ', false, 'too short'],
  ['demo', true, ''],
])('checks the length of %j', (value, isRight, text) => {
  const check = () =>
    checkForMinAndMaxCharLength(field(value), 'too short', 'at most {0}', onError, 'area', 15, 2, 'extra');
  expect([check(), message()]).toEqual([isRight, text]);
  expect(onError.mock.calls).toEqual(isRight ? [] : [[null, '', 'extra']]);
  document.getElementById('area')?.classList.remove('displayNone');
  expect(check()).toBe(true);
});
