/** Which ways there are to walk. */
import { dirname, join } from 'node:path';
import type { Domain } from '#core/domains/domain';
import { DomainRegistry } from '#core/domains/registry';
import { allMarkets, type MarketName, marketNamed } from '#stand-ins/bank/markets';
import { waysOf } from '#stand-ins/bank/ways';
import type { Way } from '#stand-ins/way';
import { readCatalogue } from '../catalogue';
import { root } from '../site';

export interface Start {
  readonly way: Way;
  readonly market: MarketName;
}

/**
 * Those whose feature's folder, group or label has these words: in this market, or else each in the first
 * that has it.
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
        // A feature's file is imported only when its load is called. The first value that it
        // exports is taken as the domain, whatever its name.
        load: async () =>
          Object.values((await import(join(root, file))) as Record<string, Domain>)[0] as Domain,
      })),
    ),
  );
  // The key is the way object itself, so a way that several markets share is kept once, with the
  // first market that has it.
  const starts = new Map<Way, Start>();
  for (const market of wanted ? [marketNamed(wanted)] : allMarkets)
    for (const way of waysOf(market)) {
      // A way belongs to the first file whose links include its key. Without such a file it is
      // skipped.
      const [file] = catalogue.find(([, { links }]) => links?.includes(way.key)) ?? [];
      // The words must stand in the joined text exactly, case included: "Block" finds the label
      // "Block a card", "block card" doesn't.
      const isMeant = file && `${dirname(file)}, ${way.group}, ${way.label}`.includes(words);
      if (!isMeant || starts.has(way)) continue;
      starts.set(way, { way, market: market.name as MarketName });
    }
  return { starts: [...starts.values()], registry };
}
