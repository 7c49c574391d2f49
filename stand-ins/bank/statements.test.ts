// @vitest-environment node
import { afterEach, expect, it, vi } from 'vitest';
import type { Call } from './answer';
import { openCustomers } from './books/customers';
import { fromFirstDay } from './books/first-day';
import type { AccountKind } from './books/records';
import { marketNamed } from './markets';
import { periodsOf } from './statements';

// Without this the second kind would start on the clock that the first had moved.
afterEach(() => void vi.useRealTimers());

it.each<AccountKind>(['current', 'card'])('leaves the papers of a %s as they were', (kind) => {
  const market = marketNamed('HK');
  const [customer] = openCustomers(market);
  const { books } = customer!;
  const papers = () => periodsOf({ customer, market } as Call, books.accounts(kind).slice(0, 1));
  const before = papers();
  // Only the clock differs between the two lists; customer and books are the same.
  vi.useFakeTimers({ now: new Date(`${fromFirstDay(100)}T12:00`) });
  const after = papers();
  const [latest] = before;
  const place = after.findIndex(({ statementDate }) => statementDate === latest?.statementDate);
  // A paper that was not found would give -1, and fail here too.
  expect(place).toBeGreaterThan(1);
  expect(after.slice(0, place).every(({ lag, isMissing }) => lag === 0 && !isMissing)).toBe(true);
  // For each newer paper at the front, one old paper has dropped off the end.
  expect(after.slice(place)).toEqual(before.slice(0, -place));
});
