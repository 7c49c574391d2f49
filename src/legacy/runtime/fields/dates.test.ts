import { expect, it } from 'vitest';
import { getFormattedDate } from './dates';

it.each([
  ['dd/mm/yy', '05/03/2026'],
  ['D, d M y', 'Thu, 5 Mar 26'],
  ["DD, 'day' d 'of' MM", 'Thursday, day 5 of March'],
])("writes a date in the picker's notation %s", (format, text) => {
  expect(getFormattedDate(new Date(2026, 2, 5), format)).toBe(text);
});
