import type { LegacyRecordFacade } from '#base/legacy-record';
import { setGlobals } from '#base/page-globals';
import type { AddedLater } from './added-later';
import type { members } from './assign-global-data';
import { hasBeginning, noteBeginning } from './beginnings';
import type { createRecord } from './create-record';
import type { keys, selfNamed } from './keys';
import type { Tables } from './tables/tables';
import type { Values } from './values';

type Row = (typeof keys)[number];
type KeyOf<R extends Row> = R extends readonly [infer Key, string] ? Key : R;
type AccessorOf<R extends Row> = R extends readonly [string, infer Accessor extends string]
  ? Accessor
  : R extends string
    ? `get${Capitalize<R>}`
    : never;

/** Any value may be missing from a market's documents. */
type Value<Key> = (Key extends keyof Values ? Values[Key] : string) | undefined;

type LegacyRecord = Pick<AddedLater, keyof AddedLater> &
  ReturnType<typeof createRecord> &
  ReturnType<typeof members> &
  Tables & { [R in Row as AccessorOf<R>]: () => Value<KeyOf<R>> } & {
    [Key in (typeof selfNamed)[number]]: () => Value<Key>;
  };

/**
 * The global data record of the legacy pages, as `assignGlobalData` leaves it. Accessors answer the shared
 * value itself: what one caller changes in it, all see.
 */
export const KT = (window.KT ??= {}) as LegacyRecord;

/** The newer generations call some of these, and have to find what they expect. */
type Added = AddedLater & LegacyRecordFacade;
type Part<Member> = Member extends (...args: never) => unknown ? Member : Partial<Member>;

/**
 * Adds to the record. What several modules add to one namespace joins the object that came first. Only
 * `runtime/facade.ts` and the `entry.ts` of each page family call it. A value is back as it is added here when a
 * session ends.
 */
export function extendRecord(members: { readonly [Name in keyof Added]?: Part<Added[Name]> }): void {
  const record: Record<string, unknown> = KT;
  if (!hasBeginning(KT)) noteBeginning(KT);
  // A member may be a getter, and stays one.
  for (const [name, member] of Object.entries(Object.getOwnPropertyDescriptors(members))) {
    const present = Object.hasOwn(record, name) && record[name];
    if (typeof present !== 'object' || !present) Object.defineProperty(record, name, member);
    else {
      const added = Object.getOwnPropertyDescriptors(member.value);
      noteBeginning(Object.defineProperties(present, added), Object.keys(added));
    }
  }
  noteBeginning(KT, Object.keys(members));
}

/** Adds page globals that pages write. Each is back as it is added here when a session ends. */
export function addGlobals(globals: Partial<Window>): void {
  setGlobals(globals);
  noteBeginning(window, Object.keys(globals));
}
