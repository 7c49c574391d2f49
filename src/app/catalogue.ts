import type { Domain, Listing, Names } from '#core/domains/domain';

/** The build fills this in: the names that it has read from each `domain.ts`, by the file's path. */
declare const DOMAIN_NAMES: Readonly<Record<string, Names>>;

/** True only in the site that journeys walk through. */
declare const WITH_TRIAL: boolean;

type File = Readonly<Record<string, Domain>>;

const files = {
  ...import.meta.glob<File>(['/src/domains/*/*/domain.ts', '/src/lumora/domain.ts']),
  ...(WITH_TRIAL ? import.meta.glob<File>('/src/lumora/trial/domain.ts') : {}),
};

/** All domains of the app: a new one is a folder. */
export const catalogue = Object.entries(DOMAIN_NAMES).map(([file, names]): Listing => ({
  names,
  load: async () => Object.values(await files[file]!())[0]!,
}));
