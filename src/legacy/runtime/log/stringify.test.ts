/*
 * Checks which values are logged as JSON, which as plain text and which only as "unknown".
 */
import { expect, it } from 'vitest';
import { stringifyLogObject } from './stringify';

const circle: { self?: object } = {};
circle.self = circle;

// A function is neither an object nor a known kind, and the circle makes JSON fail, so both end as
// "unknown".
it.each([
  ['text', { message: 'text', text: 'text' }],
  [4.5, { message: '4.5', text: '4.5' }],
  [undefined, { message: 'undefined', text: 'undefined' }],
  [/a+/g, { message: '/a+/g', text: '/a+/g' }],
  [Object('boxed'), { message: 'boxed', text: 'boxed' }],
  [null, { data: null, text: 'null' }],
  [{ a: [1] }, { data: { a: [1] }, text: '{"a":[1]}' }],
  [() => 1, { message: 'unknown', text: 'unknown' }],
  [circle, { message: 'unknown', text: 'unknown' }],
])('logs %o as %j', (value, logged) => {
  expect(stringifyLogObject(value)).toEqual(logged);
});

// As JSON an error would be just "{}", so its stack is logged.
it('logs where an error comes from', () => {
  expect(stringifyLogObject(new TypeError('no page')).text).toMatch(/^TypeError: no page\n.*stringify\.test/);
});
