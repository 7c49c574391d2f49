/*
 * Runs both functions over the same browser texts, since they can disagree: for Symbian the system
 * is unknown, yet a version is found.
 */
import { expect, it } from 'vitest';
import { getOS, getOSVersion } from './system';

// Three characters of "13_3" are "13_", which gives "iOS 13.". A version that no pattern finds is
// "0".
it.each([
  ['(iPhone; CPU iPhone OS 9_3_5 like Mac OS X)', 'iOS', 'iOS 9.3'],
  ['(iPhone; CPU iPhone OS 13_3 like Mac OS X)', 'iOS', 'iOS 13.'],
  ['(Linux; Android 4.4.2; SM-G900)', 'Android', 'Android 4.4'],
  ['(linux; android)', 'Android', '0'],
  ['(compatible; MSIE 9.0; Windows Phone OS 7.5)', 'Windows', 'Windows 7.5'],
  ['(Windows Phone 8.1; ARM)', 'Windows', 'Windows 8.1'],
  ['(Windows NT 6.1; Win64)', 'Windows', 'Windows 7.0'],
  ['(Windows NT 10.0; Win64)', 'Windows', '0'],
  ['(BB10; Touch) Version/10.3.2', 'BlackBerry', 'BlackBerry 10.3'],
  ['(SymbianOS/9.4; Series60)', 'unknown', 'Windows-Symbian9.4'],
  ['(X11; Linux x86_64)', 'unknown', '0'],
])('finds in %s the system %s and the version %s', (agent, system, version) => {
  expect(getOS(agent)).toBe(system);
  expect(getOSVersion(agent)).toBe(version);
});
