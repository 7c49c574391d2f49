/*
 * Finds where the device is and hands it to a callback as two texts. In the app, askers wait in
 * one shared list until the phone's answer reaches the receiver and settles them together; in a
 * browser, each gets his own. A failure becomes two empty texts, so the callback still runs.
 */
import { bridge } from '#bridge/bridge';
import { SiteCatalystAPI } from '../analytics/analytics';
import { firstTags } from '../analytics/first-tags';
import { isThick } from './helper';

/** Two empty texts: nobody knows. */
type Position = readonly [latitude: string, longitude: string];

const unknown: Position = ['', ''];

/** Hands over where the device is, and settles when the callback is through. Never fails. */
export const getCurrLatLng = (callback: (latitude: string, longitude: string) => unknown): Promise<boolean> =>
  (isThick() ? askPhone() : askBrowser())
    .catch(reported(unknown))
    .then((position) => callback(...position))
    .catch(reported(undefined))
    .then(() => true);

/**
 * Makes a handler that tracks the error and goes on with the given value: `unknown` before the
 * callback, nothing after it.
 */
const reported =
  <Value>(instead: Value) =>
  (error: unknown): Value => {
    SiteCatalystAPI.addToSiteCatalystErrorTracking(firstTags.internalError, error);
    return instead;
  };

let waiting: ((position: Position) => void)[] = [];

/** The phone answers here, whoever asked. */
export function setGeoLocationService(latitude: string, longitude: string): void {
  const answered = waiting;
  waiting = [];
  for (const resolve of answered) resolve([latitude, longitude]);
}

const askPhone = () =>
  new Promise<Position>((resolve) => {
    // Joins the list before asking, for the answer may come during the call, as it does from the
    // fallback below. Asked first, this promise would miss it and stay open.
    waiting.push(resolve);
    const ask = bridge.getGeoLocationService ?? (() => setGeoLocationService(...unknown));
    ask();
  });

const askBrowser = () =>
  new Promise<Position>((resolve) => {
    if (!('geolocation' in navigator)) resolve(unknown);
    else
      navigator.geolocation.getCurrentPosition(
        ({ coords }) => resolve([String(coords.latitude), String(coords.longitude)]),
        () => resolve(unknown),
      );
  });
