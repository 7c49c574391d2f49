/** What it changes on a road that the bank says one thing otherwise. */
import { type Difference, differences } from './differences';
import type { Doubt } from './doubts';
import type { Road } from './road';

/** Each difference is told once, with all doubts that lead to it. */
export interface Finding extends Difference {
  readonly doubts: readonly Doubt[];
}

/** @param walkWith takes the same road while the bank says this. */
export async function findingsOn(
  plain: Road,
  doubts: readonly Doubt[],
  walkWith: (doubt: Doubt) => Promise<Road>,
): Promise<readonly Finding[]> {
  const found = new Map<string, Finding>();
  for (const doubt of doubts)
    for (const difference of differences(plain, await walkWith(doubt), doubt)) {
      const key = `${difference.isFault} ${difference.words}`;
      found.set(key, { ...difference, doubts: [...(found.get(key)?.doubts ?? []), doubt] });
    }
  return [...found.values()];
}
