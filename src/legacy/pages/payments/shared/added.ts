import { onlyOne } from '#base/told';

/**
 * Whom the customer has just added: the bank doesn't name him, but he wasn't on its list before. Nothing where that
 * doesn't tell. Whoever was chosen until then isn't meant any more.
 */
export function addedTo<Entry>(
  before: readonly Entry[],
  now: readonly Entry[],
  idOf: (entry: Entry) => string,
): Entry | undefined {
  const known = new Set(['', ...before.map(idOf)]);
  return onlyOne(now.filter((entry) => !known.has(idOf(entry))));
}
