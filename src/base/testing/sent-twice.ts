import { vi } from 'vitest';

/**
 * From now on the browser sends each request twice by itself, as far as its records say: the first try took as long as any
 * answer of the bank's.
 */
export function sendTwice(): void {
  const record = { fetchStart: 0, connectStart: 0, connectEnd: 0, requestStart: 300, responseStart: 600 };
  const name = { includes: () => true, toString: () => 'any.jws' };
  const records = [{ ...record, name, startTime: Infinity }] as unknown as PerformanceEntryList;
  vi.spyOn(performance, 'getEntriesByType').mockReturnValue(records);
}
