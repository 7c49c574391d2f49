import { afterEach, expect, it, vi } from 'vitest';
import { loadRecord } from '../../testing/record';
import { isTmxNewFlow, profilingGlobals, setSessionUUID } from './profiling';

afterEach(() => vi.unstubAllGlobals());

const rules = {
  isThin: 'false',
  TMXfpServer: 'https://profile.example',
  tmxApplicable: { orgID: 'bank', tmxAndroidSupportedVersion: '4.9.0', tmxIosSupportedVersion: '5.0' },
};

it('profiles the device under each id that the phone brings, and keeps the first one', () => {
  loadRecord(rules);
  const profile = vi.fn();
  vi.stubGlobal('doTMXConfigAndProfile', profile);
  Object.assign(globalThis, profilingGlobals);
  setSessionUUID('one');
  setSessionUUID('two');
  expect(globalThis).toMatchObject({ tmxSessionid: 'one', tmxNewSessionId: 'two' });
  expect(profile).toHaveBeenLastCalledWith('bank', 'profile.example', 'two', undefined);
});

it.each([
  ['Android', '4.9.1', true],
  ['Android', '4.10', false],
  ['Android', null, true],
  ['iPhone', '4.9.1', true],
  ['iPhone', '4.9', false],
  ['Windows', '9.9.9', false],
])('knows whether the app on %s of the version %s waits for the page', (agent, localappVersion, waits) => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(agent);
  loadRecord(rules);
  vi.stubGlobal('localappVersion', localappVersion);
  expect(isTmxNewFlow()).toBe(waits);
});
