/*
 * Pins down how mergeRecursive joins two records: the second wins, except that records on both
 * sides are merged key by key.
 */
import { expect, it } from 'vitest';
import { mergeRecursive } from './downloads';

it('merges records deeply and replaces everything else', () => {
  const rules = { a: { x: 1, y: 2 }, b: [1, 2], c: 5 };
  const content = { a: { y: 3, z: 4 }, b: [9], d: null, e: { f: 1 } };
  const merged = { a: { x: 1, y: 3, z: 4 }, b: [9], c: 5, d: null, e: { f: 1 } };
  expect(mergeRecursive(rules, content)).toEqual(merged);
});

// JSON.parse makes "__proto__" a key of its own, which a literal would not. "constructor" is found
// on the empty target as an inherited function, not a record, so it is replaced there and not
// merged into.
it('leaves the prototype of all records alone', () => {
  mergeRecursive({}, JSON.parse('{ "__proto__": { "x": 1 }, "constructor": { "prototype": { "x": 1 } } }'));
  expect({}).not.toHaveProperty('x');
});
