import type { Aria } from './aria';

/** One of the things that chips and button groups offer. */
export interface Choice {
  readonly name: string;
  readonly value: string;
  /** Chosen from the start. */
  readonly checked?: boolean;
  readonly chipsAria?: Aria;
}

/** Where one can be chosen it tells of that one, and where several can, of all that are. */
export interface Selection {
  readonly clickedItem?: string;
  readonly clickedItems?: readonly string[];
  /** Whether the tapped one is chosen now. */
  readonly selected: boolean;
  /** The control chose by itself. */
  readonly defaultSelected: boolean;
}

export const checkedValues = (choices?: readonly Choice[] | null): string[] =>
  (choices ?? []).filter(({ checked }) => checked).map(({ value }) => value);

/** The values with this one taken out if it is there, and added if not. */
export const toggled = <Value>(values: readonly Value[], value: Value): Value[] =>
  values.includes(value) ? values.filter((other) => other !== value) : [...values, value];

/** What to report once a tap on this value has left these chosen. */
export const selectionAfter = (value: string, chosen: readonly string[], takesOne: boolean): Selection => ({
  ...(takesOne ? { clickedItem: value } : { clickedItems: chosen }),
  selected: chosen.includes(value),
  defaultSelected: false,
});
