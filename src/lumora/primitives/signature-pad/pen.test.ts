/*
 * Checks what `usableSettings` keeps: a width of 0 stays, while a dot size of 0 or an unknown name
 * falls away.
 */
import { expect, it } from 'vitest';
import { type Pen, usableSettings } from './pen';

it.each([
  [{ minWidth: 0, dotSize: 0, maxWidth: -1, penColor: '', canvas: 1 }, { minWidth: 0 }],
  [[{ minWidth: 1 }], {}],
])('takes of %j only what is usable', (config, taken) => {
  expect(usableSettings(config as Pen)).toEqual(taken);
});
