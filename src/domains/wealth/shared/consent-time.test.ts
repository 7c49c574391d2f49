/*
 * Covers a name of several words, a single word and none.
 */
import { expect, it } from 'vitest';
import { shortZone } from './consent-time';

it.each([
  ['Hong Kong Standard Time', 'HKST'],
  ['GMT+3', 'GMT+3'],
  ['', ''],
])('shortens "%s" to "%s"', (name, short) => expect(shortZone(name)).toBe(short));
