/** The merged rules and content documents of the market and locale. */
export type Downloaded = Readonly<Record<string, unknown>>;

/** The global data record while it is built; the typed view that pages use is `KT` in `record.ts`. */
export type RecordUnderConstruction = Record<string, unknown>;

/** Gives the record an accessor that always answers the same value, never a copy. */
export function slot(record: RecordUnderConstruction, accessor: string, value: unknown): void {
  record[accessor] = () => value;
}
