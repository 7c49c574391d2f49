import { fillOf } from './variations';

/** One part of a whole, in a chart or a bar. */
export interface Share {
  readonly label?: string;
  readonly value: number | string;
  /** The value as it is to be shown. */
  readonly displayValue?: string;
  /** Without one it has the colour of its place. */
  readonly color?: string;
}

const colours = 6;

export const seriesColour = (color: string | undefined, place: number): string =>
  color?.startsWith('series-')
    ? `var(--${color})`
    : (fillOf(color) ?? `var(--series-${(place % colours) + 1})`);

/** What is negative or no number takes no room. */
export const sizeOf = ({ value }: Share): number => Math.max(Number(value) || 0, 0);

/** What a screen reader hears in place of the picture. */
export const inWords = (shares?: readonly Share[] | null): string =>
  (shares ?? [])
    .map(({ label, value, displayValue }) => `${label ?? ''} ${displayValue ?? value}`.trim())
    .join(', ');
