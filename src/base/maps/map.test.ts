/*
 * Shows maps against a mocked `append`, which collects the script elements instead of loading
 * them, while fake timers stand in for the wait. The script module keeps its current script from
 * one test to the next, so the second test needs a language that the first has not used.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { showMap } from './map';
import { mapScriptLoaded } from './script';

const plan = { centre: { lat: 1, lng: 2 }, markers: [] };
const show = (language: string) => showMap(document.body, plan, { language });
let scripts: HTMLScriptElement[];

beforeEach(() => {
  scripts = [];
  vi.useFakeTimers();
  vi.spyOn(document.head, 'append').mockImplementation(
    (script) => void scripts.push(script as HTMLScriptElement),
  );
});
afterEach(() => void vi.useRealTimers());

it('loads the script once for a language, and draws no map that is gone by then', async () => {
  const takeAway = vi.fn();
  const draw = vi.fn(() => takeAway);
  const [gone, map] = [show('en'), show('en')];
  gone.destroy();
  mapScriptLoaded(draw);
  await map.drawn;
  map.destroy();
  expect([draw.mock.calls.length, takeAway.mock.calls.length]).toEqual([1, 1]);
  show('pl').destroy();
  expect(scripts.map((script) => [script.getAttribute('mapLang'), script.className])).toEqual([
    ['en', 'googleMapApiScript scriptLoaded'],
    ['pl', 'googleMapApiScript'],
  ]);
  mapScriptLoaded(draw);
});

it('gives up at the time limit, and tries again for the next map', async () => {
  // The expectation is attached before the clock moves, or the rejection would come while nobody
  // handles it.
  const failure = expect(show('th').drawn).rejects.toThrow('has not loaded');
  await vi.advanceTimersByTimeAsync(10_000);
  await failure;
  // The failure has cleared the current script, so the same language adds a second element.
  show('th').destroy();
  expect(scripts).toHaveLength(2);
});
