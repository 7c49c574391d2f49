/*
 * Runs `LiveQuote` on a faked clock and judges it by the states a page sees and by how often the
 * bank is asked. `watched` builds a quote with a page already following it; a test then states a
 * wish, moves the clock on and looks at the last state seen. Following comes first, because
 * nothing is requested until somebody subscribes to `now`.
 */
import { of, Subject, throwError } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Scope } from '#base/scope';
import { leftAlone, LiveQuote, type Quoted } from './live-quote';

// `Date.now()` has to be faked along with the timers: the countdown works out the seconds left
// from it.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const rateOf = (wish: string) => ({ validFor: 30, rate: wish });

function watched(request = vi.fn((wish: string) => of(rateOf(wish)))) {
  const scope = new Scope();
  const quote = new LiveQuote(scope, request);
  let seen: Quoted<{ rate: string }> | undefined;
  const page = quote.now.subscribe((quoted) => (seen = quoted));
  return { scope, quote, request, page, seen: () => seen };
}

it('asks once the customer has stopped typing, and anew whenever the time is over', () => {
  const { quote, request, seen } = watched();
  quote.ask('1');
  quote.ask('12');
  expect([seen()?.kind, quote.held]).toEqual(['waiting', undefined]);
  vi.advanceTimersByTime(500);
  expect(seen()).toMatchObject({ kind: 'held', quote: { rate: '12' }, secondsLeft: 30 });
  // The request went out at 400 ms, after the pause, so its 30 seconds end at 30,400. The clock
  // now stands at 30,500: time for a second request, not for a third.
  vi.advanceTimersByTime(30_000);
  expect(request.mock.calls).toEqual([['12'], ['12']]);
});

it('lets the session of a customer who has gone away end, and goes on when he asks', () => {
  const { quote, request, seen } = watched();
  quote.ask('1');
  vi.advanceTimersByTime(3_600_000);
  const asked = request.mock.calls.length;
  expect(asked).toBeLessThan(10);
  expect(seen()).toEqual({ kind: 'failed', why: leftAlone });
  quote.askAgain();
  vi.advanceTimersByTime(500);
  expect(request).toHaveBeenCalledTimes(asked + 1);
  expect(seen()?.kind).toBe('held');
});

it('keeps the last rate that only informs when the next one fails, and asks again after its interval', () => {
  const answers = [of(rateOf('good')), throwError(() => new Error('none')), of(rateOf('new'))];
  const request = vi.fn(() => answers.shift() ?? of(rateOf('later')));
  const quote = new LiveQuote(new Scope(), request, 0, 60_000);
  let seen: Quoted<{ rate: string }> | undefined;
  quote.now.subscribe((quoted) => (seen = quoted));
  quote.ask('pair');
  // Without a pause, "good" runs out after 30 seconds and the second request fails. The old rate
  // is then held for the interval, up to second 90, so at 91 the third answer shows.
  vi.advanceTimersByTime(31_000);
  expect(seen).toMatchObject({ kind: 'held', quote: { rate: 'good' } });
  expect(request).toHaveBeenCalledTimes(2);
  vi.advanceTimersByTime(60_000);
  expect(seen).toMatchObject({ kind: 'held', quote: { rate: 'new' } });
});

it.each<[string, (all: ReturnType<typeof watched>) => void]>([
  ['is confirmed', ({ quote }) => quote.keep()],
  ['has no page any more', ({ page }) => page.unsubscribe()],
  ['belongs to a road that is over', ({ scope }) => scope.end()],
  ['is no longer wished for', ({ quote }) => quote.ask(undefined)],
])('asks no more when it %s', (_, stop) => {
  const all = watched();
  all.quote.ask('1');
  vi.advanceTimersByTime(500);
  stop(all);
  // Time enough for several more rounds. An unsubscribed page still counts for the `overlap` of
  // one second, long before the first 30 are over.
  vi.advanceTimersByTime(300_000);
  expect(all.request).toHaveBeenCalledTimes(1);
});

it('drops the quote for what was wished before, also when it comes late or the next one fails', () => {
  const late = new Subject<ReturnType<typeof rateOf>>();
  const request = vi.fn((wish: string) => (wish === 'first' ? late : throwError(() => new Error(wish))));
  const { quote, seen } = watched(request);
  quote.ask('first');
  vi.advanceTimersByTime(500);
  quote.ask('second');
  late.next(rateOf('first'));
  expect(quote.held).toBeUndefined();
  vi.advanceTimersByTime(500);
  expect(seen()?.kind).toBe('failed');
  expect(quote.held).toBeUndefined();
});
