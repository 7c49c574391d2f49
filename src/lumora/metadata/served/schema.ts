import * as v from 'valibot';
import type { PageDocument } from '#core/domains/page';
import type { DomainRegistry } from '#core/domains/registry';
import type { Surroundings } from './event-reader';
import { PageReader } from './page-reader';

const table = v.fallback(v.optional(v.record(v.string(), v.unknown()), {}), {});
const preloadFile = v.object({ pages: table });
const sharedFile = v.object({ events: table, lifecycles: table, dynamicConfigs: table });

const methods = /"(\w+?)(?:Fdm)?:\w+"/g;

/** The pages of the bank's two files, each read when somebody wants it. */
export async function openSchema(
  [preload, shared]: readonly unknown[],
  registry: DomainRegistry,
  leaveOut: Surroundings['leaveOut'],
): Promise<(id: string) => PageDocument | undefined> {
  const { pages } = v.parse(preloadFile, preload);
  const named = new Set(
    Array.from(JSON.stringify([preload, shared]).matchAll(methods), ([, name = '']) => name),
  );
  const providers = new Set<string>();
  for (const name of named) if (await registry.has('providers', name)) providers.add(name);
  const reader = new PageReader(v.parse(sharedFile, shared), {
    hasProvider: (name) => providers.has(name),
    leaveOut,
  });
  return (id) => (Object.hasOwn(pages, id) ? reader.page(pages[id]) : undefined);
}
