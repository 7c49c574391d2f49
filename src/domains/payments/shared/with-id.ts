/** Finds the one whose id the bank means: its payment services know some accounts by a part of that id. An equal one wins. */
export const withId = <Item>(
  all: readonly Item[],
  idOf: (item: Item) => string | undefined,
  id: string,
): Item | undefined => all.find((item) => idOf(item) === id) ?? all.find((item) => idOf(item)?.includes(id));
