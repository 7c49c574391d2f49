/** "Hong Kong Standard Time" as "HKST". A name of one word stays whole. */
export function shortZone(name: string): string {
  const words = name.split(' ').filter(Boolean);
  return words.length > 1 ? words.map(([initial]) => initial).join('') : name;
}

/** As the customer's phone names it. */
export function zoneAt(time: Date): string {
  const parts = new Intl.DateTimeFormat('en', { timeZoneName: 'long' }).formatToParts(time);
  return shortZone(parts.find(({ type }) => type === 'timeZoneName')?.value ?? '');
}
