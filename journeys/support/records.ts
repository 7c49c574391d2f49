/** Whoever changes one thing finds all else as it was: journeys see that in the bank's books. */
import { isDeepStrictEqual } from 'node:util';

/** Gives the names of what is different in a record since then. */
export function watchRecord(find: () => object | undefined): () => readonly string[] {
  const read = (): Readonly<Record<string, unknown>> => ({ ...find() });
  const before = read();
  return () => {
    const now = read();
    return Object.keys({ ...before, ...now }).filter((name) => !isDeepStrictEqual(before[name], now[name]));
  };
}
