/*
 * Checks the readers of variation names against one table of reader, name and expected answer.
 */
import { expect, it } from 'vitest';
import { colourOf, iconSizeOf, lengthOf, textSizeOf } from './variations';

// "smaller" gives no text size because "small" must stand as a whole word between hyphens, and
// "constructor" no colour because only a vocabulary's own entries are searched.
it.each([
  [textSizeOf, 'd-block small-weak-UI-5 lv-mb-16', 'var(--text-s)'],
  [textSizeOf, 'smaller', undefined],
  [colourOf, 'tiny-normal-UI-5 letter-spacing-8', 'var(--ink-soft)'],
  [colourOf, 'base-strong-neutral-darker', 'var(--ink)'],
  [colourOf, 'lumorav2-tag-negativeV2', 'var(--bad)'],
  [colourOf, '#0F59A3', '#0F59A3'],
  [colourOf, 'constructor', undefined],
  [iconSizeOf, 'c-32-wallet', 'var(--icon-l)'],
  [lengthOf, '140', '140px'],
  [lengthOf, '45vw', '45vw'],
  [lengthOf, '', undefined],
])('reads name %#', (read, name, meaning) => {
  expect(read(name)).toBe(meaning);
});
