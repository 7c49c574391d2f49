type Page<Name extends string, Item> = Readonly<Record<Name, readonly Item[]>> & {
  /** Where the next one begins, if there is one. */
  readonly nextStartIndex?: string;
};

/** One page of a list, under the name that the reply has for it. */
export function paged<Name extends string, Item>(
  name: Name,
  all: readonly Item[],
  query: URLSearchParams,
  size = 10,
) {
  const start = Number(query.get('nextStartIndex') ?? 0);
  const next = start + size;
  const nextStartIndex = next < all.length ? String(next) : undefined;
  return { [name]: all.slice(start, next), nextStartIndex } as Page<Name, Item>;
}
