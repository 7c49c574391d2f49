import { expect, it } from 'vitest';
import { parseParams } from './query';

it.each([
  ['', {}],
  ['?', {}],
  ['?a=1&&b=2&a=3', { a: '3', b: '2' }],
  ['?text=one%20two+three&pair=a=b&empty', { text: 'one two+three', pair: 'a=b', empty: '' }],
  ['a%20b=1', { 'a%20b': '1' }],
  ['?rate=100%', { rate: '100%' }],
  ['?__proto__=x&toString=y', { toString: 'y' }],
])('reads %j', (query, parameters) => {
  expect(parseParams(query).toJSON()).toEqual(parameters);
});

it('knows only the parameters that were given', () => {
  const query = parseParams('?locale=');
  expect([query.has('locale'), query.get('locale')]).toEqual([true, '']);
  expect([query.has('constructor'), query.get('constructor')]).toEqual([false, undefined]);
});
