/** What the bank leaves out of its replies, or writes now in one way and now in another. Readers of replies stand on it. */
import { type BankAmount, readDecimal } from './money';

declare const told: unique symbol;

/**
 * A value as the bank has told it. The mark changes nothing but what the linter sees: where such a value is missing, it
 * refuses a made-up one in its place.
 */
export type Told<Value> = Value & { readonly [told]?: true };

/** An entry that has this field for sure. */
export type Having<Name extends keyof Entry, Entry> = Entry & {
  readonly [Own in Name]-?: NonNullable<Entry[Own]>;
};

/** One that is missing hasn't come. */
export type List<Entry> = ArrayLike<Entry> | undefined;

/**
 * The entries that somebody can use. What makes an entry one is a field, such as its id, or a reader that leaves out what
 * nobody can use.
 */
export interface Lister<Missing = never> {
  <Name extends keyof Entry, Entry>(name: Name, list: List<Entry>): readonly Having<Name, Entry>[] | Missing;
  <Entry, Own>(
    read: (entry: Entry, place: number) => Own | readonly Own[],
    list: List<Entry>,
  ): readonly Own[] | Missing;
}

type By = PropertyKey | ((entry: unknown, place: number) => unknown);

const usable = (by: By, list: List<unknown>): readonly unknown[] =>
  Array.from(list ?? []).flatMap((entry, place) =>
    typeof by === 'function' ? by(entry, place) : Reflect.get(Object(entry), by) ? [entry] : [],
  );

/** For a list that means none by not coming, or that nobody would miss. */
export const listedOrNone = usable as Lister;

/** For a list that the bank may not have told: then there is nothing, as where nobody can use any of its entries. */
export const listedIfTold = ((by: By, list: List<unknown>) => {
  const found = usable(by, list);
  return found.length > 0 || list?.length === 0 ? found : undefined;
}) as Lister<undefined>;

/** The only entry. Of several the customer has yet to choose one. */
export const onlyOne = <Entry>(entries: ArrayLike<Entry>): Entry | undefined =>
  entries.length === 1 ? entries[0] : undefined;

/** The first entry: the latest, the best, or the one that stands there until the customer chooses. */
export const foremost = <Entry>(entries: ArrayLike<Entry> = []): Entry | undefined => entries[0];

/** The entry that stands there until the customer chooses: the one that a rule prefers, else the first. */
export const proposed = <Entry>(
  entries: readonly Entry[] | undefined,
  isPreferred: (entry: Entry) => boolean,
): Entry | undefined => entries?.find(isPreferred) ?? entries?.[0];

/** What the bank means by saying nothing, as agreed with it. All else that it leaves out stays unknown. */
export const unlessTold = <Value>(value: Value | undefined, meant: Value): Value => value ?? meant;

/** A number, whichever way it is written. Nothing for what is missing, and for what is none. */
export function numberIn(value: BankAmount | boolean): Told<number> | undefined {
  const decimal = typeof value === 'boolean' ? undefined : readDecimal(value);
  return decimal && Number(decimal);
}

/** Whether a flag is set that some replies write as a text. Nothing for one that the bank has left out. */
export function isSet(flag: string | number | boolean): boolean;
export function isSet(flag: string | number | boolean | undefined): boolean | undefined;
export function isSet(flag: string | number | boolean | undefined): boolean | undefined {
  return flag === undefined
    ? undefined
    : ['y', 'yes', 'true', 'on', '1'].includes(String(flag).toLowerCase());
}

/** Only a flag that says yes is one. Silence and all other words are none. */
export const isYes = (flag: string | number | boolean | undefined): boolean => isSet(flag) === true;

/** Only a flag that says no is one. Silence and all other words are none. */
export const isNo = (flag: string | number | boolean | undefined): boolean =>
  ['n', 'no', 'false', 'off', '0'].includes(String(flag).toLowerCase());
