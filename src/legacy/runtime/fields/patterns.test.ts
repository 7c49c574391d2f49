import { expect, it } from 'vitest';
import { validateAndMask } from './patterns';

it.each([
  ['1', '1', undefined],
  ['12', '12', undefined],
  ['12.2', '12/2', '122'],
  ['12/2567', '12/25', '1225'],
])('brings %s into the form of a date while it is typed', (typed, shown, clear) => {
  const field = document.createElement('input');
  field.value = typed;
  validateAndMask(field, { fieldPattern: 'MM/YY' }, { characterSet: '0-9a-z' });
  expect(field.value).toBe(shown);
  expect(field.dataset['unmask']).toBe(clear);
});
