import { bridge } from '#bridge/bridge';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { addQuietNeighbours } from '../testing/neighbours';
import { pages } from '../toolkit/pages';
import { r47Flow } from './hand-over';

addQuietNeighbours();

const expired = vi.fn();
document.addEventListener('r47:KTSessionExpired', expired);

/** A phone that shows and clears its splash at once, or fails to clear it. */
const phone = (clears: boolean) => ({
  displaySplashScreen: vi.fn((_: unknown, done: () => void) => done()),
  clearSplashScreen: vi.fn((done: () => void) => void (clears && done())),
});

beforeEach(() => {
  vi.clearAllMocks();
  vi.useFakeTimers();
  Object.assign(bridge, phone(true));
  document.body.innerHTML = `
    <div id="kettro-quenlo" data-role="page" class="old"></div>
    <div id="kettro-account-summary" data-role="page" class="ui-page-active displayPage"></div>`;
});
afterEach(() => {
  void r47Flow.disableSplash();
  r47Flow.isQjvFlow = false;
  vi.useRealTimers();
});

it('takes the customer into the container and back', async () => {
  await r47Flow.r47FlowV2();
  expect(pages.activePage?.id).toBe('kettro-quenlo');
  expect(location.hash).toBe('#/qjvapp');
  expect(r47Flow).toMatchObject({ isQjvFlow: true, splashEnabled: true });

  void r47Flow.appLaunchedV2();
  await vi.advanceTimersByTimeAsync(500);
  expect(r47Flow.splashEnabled).toBe(false);

  void r47Flow.backFromR47FlowV2();
  await vi.advanceTimersByTimeAsync(749);
  expect(pages.activePage?.id).toBe('kettro-account-summary');
  expect(location.hash).toBe('#accsummary');
  expect(r47Flow).toMatchObject({ isQjvFlow: false, splashEnabled: true });
  await vi.advanceTimersByTimeAsync(1);
  expect(r47Flow.splashEnabled).toBe(false);
});

it('returns to the legacy page when the container never reports in', async () => {
  await r47Flow.r47FlowV2();
  await vi.advanceTimersByTimeAsync(21_000);
  expect(pages.activePage?.id).toBe('kettro-account-summary');
  expect(r47Flow).toMatchObject({ isQjvFlow: false, splashEnabled: false });
});

it('lets a container that reported in stay, though an earlier start never came to that', async () => {
  await r47Flow.r47FlowV2();
  await r47Flow.r47FlowV2();
  void r47Flow.appLaunchedV2();
  await vi.advanceTimersByTimeAsync(21_000);
  expect(r47Flow.isQjvFlow).toBe(true);
});

it.each([
  [true, 0],
  [false, 5_000],
])('waits for a phone that clears its splash (%s) %d ms', async (clears, time) => {
  Object.assign(bridge, phone(clears));
  const start = Date.now();
  let cleared = 0;
  void r47Flow.disableSplash().then(() => (cleared = Date.now() - start));
  await vi.advanceTimersByTimeAsync(6_000);
  expect(cleared).toBe(time);
});

it('tells of the end of the session always, and leaves the container only from within', async () => {
  const before = document.body.innerHTML;
  r47Flow.sessionExpired();
  expect(expired).toHaveBeenCalledTimes(1);
  expect(document.body.innerHTML).toBe(before);

  await r47Flow.r47FlowV2();
  r47Flow.sessionExpired();
  expect(expired).toHaveBeenCalledTimes(2);
  expect(r47Flow.isQjvFlow).toBe(false);
  expect(document.querySelector('.zorv-container-wrapper')).toBeNull();
});

it('puts an empty page in place of the container, the same one each time', () => {
  r47Flow.renderBlankView();
  pages.change('kettro-quenlo');
  r47Flow.renderBlankView();
  expect(pages.activePage?.id).toBe('kt-blank-view');
  expect(document.querySelectorAll('#kt-blank-view')).toHaveLength(1);
});
