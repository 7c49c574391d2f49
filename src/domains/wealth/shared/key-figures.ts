/** What a quote has to say of a share, where some of it may be missing. */
import type { Decimal } from '#base/money';

interface Figure {
  readonly title: string;
  readonly value: string | undefined;
}

/** Without those that nobody knows. */
export const keyFigures = (figures: readonly Figure[]) =>
  figures.flatMap(({ title, value }) => (value ? [{ title, value }] : []));

/** "38.59 – 38.91". Half of it says nothing. */
export const pair = (
  [one, other]: readonly [Decimal | undefined, Decimal | undefined],
  show: (price: Decimal) => string,
  between = ' – ',
): string | undefined => (one && other ? `${show(one)}${between}${show(other)}` : undefined);
