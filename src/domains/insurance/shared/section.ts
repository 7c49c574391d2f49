import type { Received } from '#bank/fields';
import type { section } from '#bank/records/insurance';

/** What customers read of a product, a part at a time. */
export interface Section {
  /** As tags know it. */
  readonly name: string;
  readonly title: string;
  readonly lines: readonly string[];
}

/** `titles`: by name, for those to which the bank gives none. */
export const sectionsIn = (
  told: readonly Received<typeof section>[] = [],
  titles: Readonly<Record<string, string>> = {},
): readonly Section[] =>
  told.map(({ name = '', title = titles[name] ?? name, lines = [] }) => ({ name, title, lines }));
