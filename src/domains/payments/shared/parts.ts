/** A part of a long list, and where the next one begins if there is one. */
export interface Part<Entry> {
  readonly entries: readonly Entry[];
  readonly nextStartIndex?: string;
}

/** A list that ends where it began has no end: the index must be another. */
export const joinedWith = <Entry>(before: Part<Entry>, more: Part<Entry>): Part<Entry> => ({
  entries: [...before.entries, ...more.entries],
  nextStartIndex: more.nextStartIndex === before.nextStartIndex ? undefined : more.nextStartIndex,
});
