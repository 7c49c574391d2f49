/*
 * Checks that footnote marks are raised once, asterisks that mask digits stay as they are, unsafe
 * elements are dropped and null gives empty markup.
 */
import { expect, it } from 'vitest';
import { CommonSuperscript } from './filters';

it.each([
  ['Quenlo® Token', 'Quenlo<sup>®</sup> Token'],
  ['Quenlo<sup>&reg;</sup> Token', 'Quenlo<sup>®</sup> Token'],
  ['Fees apply*. Card ****1234', 'Fees apply<sup>*</sup>. Card ****1234'],
  ['<img src=x onerror=steal()>&reg;', '<sup>®</sup>'],
  [null, ''],
])('raises the marks of %j', (text, markup) => {
  expect(new CommonSuperscript().transform(text).toHTML()).toBe(markup);
});
