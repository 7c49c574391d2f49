/**
 * What a dotted path leads to in a record, or nothing. Keys that hold dots themselves are found too. Inherited
 * members are not: no path leads to "constructor", and from there to code made of text.
 */
export function memberAt(record: unknown, path: string): unknown {
  if (typeof record !== 'object' || record === null) return undefined;
  if (Object.hasOwn(record, path)) return (record as Record<string, unknown>)[path];
  const dot = path.indexOf('.');
  return dot < 0 ? undefined : memberAt(memberAt(record, path.slice(0, dot)), path.slice(dot + 1));
}

/** The text there. Where there is none, an empty one. */
export function textAt(record: unknown, path: string): string {
  const text = memberAt(record, path);
  return typeof text === 'string' ? text : '';
}
