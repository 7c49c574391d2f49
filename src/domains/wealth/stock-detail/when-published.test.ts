/*
 * Pins how a headline's date and time are worded: both joined by a dot, or either alone.
 */
import { expect, it } from 'vitest';
import { whenPublished } from './when-published';

it.each([
  [{ date: '2024-03-05' }, 'March 5, 2024'],
  [{ date: '2024-03-05', time: '14:05' }, 'March 5, 2024 · 14:05'],
  [{ time: '14:05' }, '14:05'],
])('says when %j was told', (headline, words) => {
  expect(whenPublished(headline)).toBe(words);
});
