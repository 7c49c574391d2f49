import type { AddedLater } from './added-later';
import type { members } from './assign-global-data';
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

type LegacyRecord = Partial<AddedLater> &
  ReturnType<typeof createRecord> &
  ReturnType<typeof members> &
  Tables & { [R in Row as AccessorOf<R>]: () => Value<KeyOf<R>> } & {
    [Key in (typeof selfNamed)[number]]: () => Value<Key>;
  };

/**
 * The global data record of the legacy pages, as `assignGlobalData` leaves it. Accessors answer the shared
 * value itself: what one caller changes in it, all see.
 */
export const KT = ((globalThis as { KT?: object }).KT ??= {}) as LegacyRecord;
