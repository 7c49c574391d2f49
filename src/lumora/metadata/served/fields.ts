/** Words for the fields of the documents that the bank serves. A field whose value makes no sense counts as missing. */
import * as v from 'valibot';

export const maybe = <const Schema extends v.GenericSchema>(schema: Schema) =>
  v.fallback(v.optional(schema), undefined);

export const text = maybe(v.string());
export const number = maybe(v.number());
export const flag = maybe(v.boolean());

/** What is read entry by entry, so that a wrong one takes no other along. */
export const list = maybe(v.array(v.unknown()));
export const entries = maybe(v.record(v.string(), v.unknown()));

/** The entries that make sense. */
export const listOf = <const Schema extends v.GenericSchema>(schema: Schema) =>
  maybe(
    v.pipe(
      v.array(v.unknown()),
      v.transform((all) => all.filter((one): one is v.InferInput<Schema> => v.is(schema, one))),
    ),
  );

export type Entries = Readonly<Record<string, unknown>>;

/** What can't be read is left out. */
export const readEach = <Thing>(
  given: Entries = {},
  read: (entry: unknown, name: string) => Thing | undefined,
) =>
  Object.fromEntries(
    Object.entries(given).flatMap(([name, entry]) => {
      const thing = read(entry, name);
      return thing === undefined ? [] : [[name, thing]];
    }),
  ) as Readonly<Record<string, Thing>>;
