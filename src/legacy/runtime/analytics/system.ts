/** What the browser says of the device, as the analytics reports name it. */

type Row = readonly [pattern: RegExp, system: string];

/**
 * The first match wins, so the order decides for a browser that names several systems.
 */
const phones: readonly Row[] = [
  [/ipad|iphone|ipod/i, 'iOS'],
  [/android/i, 'Android'],
  [/windows/i, 'Windows'],
];
/**
 * Kept apart because only `getOSVersion` looks for it; `getOS` answers "unknown".
 */
const symbian: Row = [/symbian/i, 'Symbian'];
const blackBerry: Row = [/bb|blackberry/i, 'BlackBerry'];

const firstMatch = (rows: readonly Row[], agent: string) =>
  rows.find(([pattern]) => pattern.test(agent))?.[1];

export const getOS = (agent = navigator.userAgent): string =>
  firstMatch([...phones, blackBerry], agent) ?? 'unknown';

/** Where the version stands. The reports know its first characters only. */
const versions: readonly (readonly [system: string, version: RegExp, label: string])[] = [
  ['iOS', /OS (.{0,3})/, 'iOS '],
  ['Android', /Android (.{0,3})/, 'Android '],
  ['Windows', /Windows Phone OS (.{0,3})/, 'Windows '],
  ['Windows', /Windows Phone (.{0,3})/, 'Windows '],
  ['Symbian', /SymbianOS\/(.{0,3})/, 'Windows-Symbian'],
  ['Symbian', /Symbian\/(.{0,3})/, 'Windows-Symbian'],
  ['BlackBerry', /Version\/(.{0,4})/, 'BlackBerry '],
];

const desktops: readonly Row[] = [
  [/Windows NT 6\.3/, 'Windows 8.1'],
  [/Windows NT 6\.2/, 'Windows 8.0'],
  [/Windows NT 6\.1/, 'Windows 7.0'],
  [/Windows NT 5\.1/, 'Windows xp'],
];

export function getOSVersion(agent = navigator.userAgent): string {
  const system = firstMatch([...phones, symbian, blackBerry], agent);
  // The first row that matches ends the search. "Windows Phone OS" must precede "Windows Phone",
  // which would otherwise take "OS " for the version.
  for (const [owner, version, label] of versions) {
    const found = owner === system && version.exec(agent)?.[1];
    // Tells a match from `false` (another system) and `undefined` (no match). Turns "9_3" into
    // "9.3".
    if (typeof found === 'string') return label + found.replace('_', '.');
  }
  // Reached by desktops, and by phones whose version wasn't found.
  return firstMatch(desktops, agent) ?? '0';
}
