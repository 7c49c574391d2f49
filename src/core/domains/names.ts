/**
 * What the domains bring, as the compiler knows it: a page that names anything else does not build. A domain adds
 * its tables in its `domain.ts`:
 *
 *     declare module '#core/domains/names' {
 *       interface Providers extends Loaded<typeof providers> {}
 *       interface Pages extends Loaded<typeof pages> {}
 *     }
 *
 * The tables are constants of their own, without a type: pages name one another, and a table that was checked
 * where it stands would depend on itself.
 */

/** Provider classes. */
export interface Providers {}

/** Page documents. */
export interface Pages {}

/** Widget classes. */
export interface Widgets {}

/** Slices of the domain store. */
export interface Slices {}

/** What the entries of a table load; of a class, its instance. */
export type Loaded<Table> = {
  [Name in keyof Table]: Table[Name] extends () => Promise<infer Thing>
    ? Thing extends new () => infer Instance
      ? Instance
      : Thing
    : never;
};
