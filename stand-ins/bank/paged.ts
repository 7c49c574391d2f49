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

/** One page of a list for legacy pages, which know pages by their numbers, from 0. */
export function numberedPage<Item>(
  all: readonly Item[],
  { pageId: sent }: Readonly<Record<string, string>>,
  size: number,
) {
  const pageId = Number(sent ?? 0);
  const lastPageId = Math.max(0, Math.ceil(all.length / size) - 1);
  return { items: all.slice(pageId * size, (pageId + 1) * size), pageId, lastPageId };
}
