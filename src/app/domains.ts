import type { Domain } from '#core/domains/domain';

/** All domains of the app: a new one is a folder. */
export const domains = Object.values(
  import.meta.glob<Readonly<Record<string, Domain>>>(['../domains/*/*/domain.ts', '../lumora/domain.ts'], {
    eager: true,
  }),
).flatMap((file) => Object.values(file));
