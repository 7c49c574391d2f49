/*
 * Feeds `sentOnce` made-up resource timings and checks its verdict. `recordOf` turns each short
 * timing into a full record, and `told` makes the browser's lookup return them. No request goes
 * out.
 */
import { expect, it, vi } from 'vitest';
import { sentOnce } from './sent-once';

interface Timing {
  /** Since the call. */
  readonly requestStart: number;
  /**
   * Given only for a line of its own: `connectEnd` then lies after `connectStart`, and the wait is
   * counted up to here.
   */
  readonly domainLookupStart?: number;
  readonly path?: string;
}

/** All calls were made at 1000. The bank has answered each after 200. */
const recordOf = ({ path = 'cards/activate', requestStart, domainLookupStart }: Timing) => ({
  name: `https://bank.example/r47/api/${path}`,
  startTime: 1000,
  fetchStart: 1000,
  domainLookupStart: 1000 + (domainLookupStart ?? 0),
  connectStart: 1000,
  connectEnd: domainLookupStart === undefined ? 1000 : 1000 + requestStart,
  requestStart: requestStart && 1000 + requestStart,
  responseStart: 1200 + requestStart,
});

const told = (...timings: readonly Timing[]) =>
  vi.spyOn(performance, 'getEntriesByType').mockReturnValue(timings.map(recordOf) as never);

// Each answer takes 200, and a wait under half of that counts as one try: 5 passes, 120 and 210
// don't.
it.each<[string, readonly Timing[], boolean]>([
  ['at once, on an open line', [{ requestStart: 5 }], true],
  ['at once, on a line of its own', [{ requestStart: 400, domainLookupStart: 5 }], true],
  ['after a first try on the same line', [{ requestStart: 120 }], false],
  ['after a first try on another line', [{ requestStart: 400, domainLookupStart: 210 }], false],
  [
    'at once, while another waited',
    [{ requestStart: 5 }, { requestStart: 500, path: 'cards/cardListing' }],
    true,
  ],
  ['to a server that does not let the page see when', [{ requestStart: 0 }], false],
  ['in a browser that keeps no records', [], true],
])('knows whether a request went out once: %s', async (_, timings, isOnce) => {
  told(...timings);
  expect(await sentOnce({ path: 'cards/activate', at: 900 })).toBe(isOnce);
});

it('waits for a record that comes after the answer', async () => {
  // Another request's record has to be there, since an empty list would give true at once.
  const records = told({ requestStart: 5, path: 'cards/cardListing' });
  const answer = sentOnce({ path: 'cards/activate', at: 900 });
  // The first look has already run in vain; the next, some 10 ms later, finds a wait of 210.
  records.mockReturnValue([recordOf({ requestStart: 210 })] as never);
  expect(await answer).toBe(false);
});
