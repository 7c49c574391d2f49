/*
 * Puts the synchronous and the asynchronous check through the same four cases and expects the same
 * verdict of both: only status 200 while the browser is online counts as up.
 */
import { expect, it, vi } from 'vitest';
import { loadRecord } from '../../testing/record';
import { isNetworkAvailable, probeNetwork } from './network';

loadRecord({ docRoot: 'QVRWEB' });

it.each([
  { status: 200, onLine: true, isUp: true },
  { status: 304, onLine: true, isUp: false },
  { status: 0, onLine: true, isUp: false },
  { status: 200, onLine: false, isUp: false },
])('knows whether the bank answers: $status, online $onLine', async ({ status, onLine, isUp }) => {
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(onLine);
  const send = vi.spyOn(XMLHttpRequest.prototype, 'send').mockReturnValue();
  vi.spyOn(XMLHttpRequest.prototype, 'status', 'get').mockReturnValue(status);
  expect(isNetworkAvailable()).toBe(isUp);
  // Offline, `&&` stops before any request is made.
  expect(send).toHaveBeenCalledTimes(onLine ? 1 : 0);

  // Without an answer `fetch` rejects, where the synchronous request shows status 0.
  const answer = status ? Promise.resolve({ status } as Response) : Promise.reject(new TypeError());
  vi.spyOn(globalThis, 'fetch').mockReturnValue(answer);
  answer.catch(() => {});
  await expect(probeNetwork()).resolves.toBe(isUp);
});
