/** Which ways there are to walk. */
import { join } from 'node:path';
import type { Domain } from '#core/domains/domain';
import { DomainRegistry } from '#core/domains/registry';
import { allMarkets, marketNamed, type MarketName } from '#stand-ins/bank/markets';
import { waysOf } from '#stand-ins/bank/ways';
import type { Way } from '#stand-ins/way';
import { readCatalogue } from '../catalogue';
import { root } from '../site';

export interface Start {
  readonly way: Way;
  readonly market: MarketName;
}

/**
 * Those to design-system pages whose feature's folder, group or label has these words: in this market, or else each in
 * the first of its markets.
 */
export async function startsFor(
  words: string,
  wanted?: string,
): Promise<{ readonly starts: readonly Start[]; readonly registry: DomainRegistry }> {
  const catalogue = Object.entries(await readCatalogue(false));
  const registry = new DomainRegistry([], () =>
    Promise.resolve(
      catalogue.map(([file, names]) => ({
        names,
        load: async () =>
          Object.values((await import(join(root, file))) as Record<string, Domain>)[0] as Domain,
      })),
    ),
  );
  const all = new Map<Way, Start>();
  for (const market of wanted ? [marketNamed(wanted)] : allMarkets)
    for (const way of waysOf(market))
      if (!all.has(way)) all.set(way, { way, market: market.name as MarketName });
  const starts: Start[] = [];
  for (const start of all.values()) {
    const { key, group, label, isLegacy } = start.way;
    const folder = catalogue.find(([, names]) => names.links?.includes(key))?.[0] ?? '';
    if (isLegacy || !`${folder}, ${group}, ${label}`.includes(words)) continue;
    if ((await registry.link(key))?.pages) starts.push(start);
  }
  return { starts, registry };
}
