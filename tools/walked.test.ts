// @vitest-environment node
import { expect, it } from 'vitest';
import { withoutNames } from './walked';

it('takes a script for the same while only the chunks that it leads to have changed', () => {
  const script = (cards: string, more = '') =>
    `import{a}from"./cards-${cards}.js";fetchFirst(["/r47/chunks/cards-${cards}.js"${more}]).then(()=>import("./x-AbCd_123.js"))`;
  // The eight characters before `.js` may hold a hyphen themselves, as in `8765-321`.
  const purposes = new Map([
    ['cards-12345678.js', 'cards.ts'],
    ['cards-8765-321.js', 'cards.ts'],
    ['cards-otherone.js', 'other/cards.ts'],
  ]);
  const read = (...of: Parameters<typeof script>) => withoutNames(script(...of), purposes);
  // Both names become `cards.ts`, and the added `y` chunk goes with the emptied `fetchFirst` list.
  expect(read('8765-321', ',"/r47/chunks/y-12345678.js"')).toBe(read('12345678'));
  // Here the name becomes `other/cards.ts`, so a different purpose still counts as a change.
  expect(read('otherone')).not.toBe(read('12345678'));
});
