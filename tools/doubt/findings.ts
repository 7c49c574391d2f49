/** Walks one way again and again, while the bank says one thing otherwise, and gathers what that changes. */
import type { DomainRegistry } from '#core/domains/registry';
import { type Difference, differences } from './differences';
import { type Doubt, doubtsOf } from './doubts';
import { explore, type Road, walk } from './road';
import type { Start } from './starts';

/** The same difference is told once, with all that lead to it. */
export interface Finding extends Difference {
  readonly doubts: readonly Doubt[];
}

export interface Findings {
  readonly plain: Road;
  readonly doubts: readonly Doubt[];
  readonly all: readonly Finding[];
}

export async function findingsOn(start: Start, registry: DomainRegistry): Promise<Findings> {
  const { plain, lessons } = await explore(start, registry);
  const doubts = [...plain.replies].flatMap(([service, data]) => doubtsOf(service, data));
  const found = new Map<string, Finding>();
  for (const doubt of doubts)
    for (const difference of differences(plain, await walk(start, registry, { doubt, lessons }), doubt)) {
      const key = `${difference.isFault} ${difference.words}`;
      found.set(key, { ...difference, doubts: [...(found.get(key)?.doubts ?? []), doubt] });
    }
  return { plain, doubts, all: [...found.values()] };
}
