/** Chance that can be repeated. */
export interface Dice {
  /** From 0 on. */
  below(limit: number): number;
  oneOf<Item>(items: readonly Item[]): Item | undefined;
}

/** Equal words always fall the same way, so that a walk can be taken again. */
export function diceOf(words: string): Dice {
  let state = [...words].reduce((sum, letter) => Math.imul(sum, 31) + letter.charCodeAt(0), 7);
  const next = () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
  const below = (limit: number) => Math.floor(next() * limit);
  return { below, oneOf: (items) => items[below(items.length)] };
}
