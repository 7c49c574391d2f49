import type { Domain, Listing, Names } from '#core/domains/domain';

/** The build fills this in: the names that it has read from each `domain.ts`, by the file's path. */
declare const DOMAIN_NAMES: Readonly<Record<string, Names>>;

const files = import.meta.glob<Readonly<Record<string, Domain>>>([
  '/src/domains/*/*/domain.ts',
  '/src/lumora/domain.ts',
]);

/** All domains of the app: a new one is a folder. */
export const catalogue = Object.entries(DOMAIN_NAMES).map(([file, names]): Listing => ({
  names,
  load: async () => Object.values(await files[file]!())[0]!,
}));
