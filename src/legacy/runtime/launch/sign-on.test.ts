import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { loadRecord } from '../../testing/record';
import { signonLoad } from './sign-on';

/** The bank's server, whose sign-on page and whose probe both answer. */
const requests = vi.fn((_address: string) =>
  Promise.resolve(new Response('<div data-role="page" id="kettro-SignOn"></div>')),
);
const asked = () => requests.mock.calls.map(([address]) => /connectivity|signon/.exec(address)?.[0]);

beforeEach(() => {
  vi.useFakeTimers();
  requests.mockClear();
  loadRecord({ contextRoot: 'bank' });
  vi.stubGlobal('fetch', requests);
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

it.each([
  ['knows of a network', ({ resolve }: { resolve(isOnline: boolean): void }) => resolve(true), ['signon']],
  ['knows of none', ({ resolve }: { resolve(isOnline: boolean): void }) => resolve(false), []],
  ['never answers', () => {}, ['connectivity', 'signon']],
  ['is not there', undefined, ['connectivity', 'signon']],
])('finds out whether to open the sign-on page when the phone %s', async (_, CheckOnline, expected) => {
  vi.stubGlobal('CheckOnline', CheckOnline);
  const done = signonLoad();
  await vi.advanceTimersByTimeAsync(2_000);
  await done;
  expect(asked()).toEqual(expected);
});
