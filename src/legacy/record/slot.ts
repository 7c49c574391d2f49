/** The merged rules and content documents of the market and locale. */
export type Downloaded = Readonly<Record<string, unknown>>;

/** The global data record while it is built; the typed view that pages use is `KT` in `record.ts`. */
export type RecordUnderConstruction = Record<string, unknown>;

/** Gives the record an accessor that always answers the same value, never a copy. */
export function slot(record: RecordUnderConstruction, accessor: string, value: unknown): void {
  record[accessor] = () => value;
}

/** A downloaded value wins over the built-in one as soon as its key is there, whatever it holds. */
export const ifPresent = (downloaded: Downloaded, key: string, builtIn: unknown): unknown =>
  Object.hasOwn(downloaded, key) ? downloaded[key] : builtIn;

/** A downloaded value wins over the built-in one when it counts as true; an empty record does. */
export const ifTrue = (downloaded: Downloaded, key: string, builtIn: unknown): unknown =>
  (Object.hasOwn(downloaded, key) && downloaded[key]) || builtIn;
