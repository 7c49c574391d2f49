import type { Received } from '#bank/fields';
import type { section } from '#bank/records/insurance';

/** What customers read of a product, a part at a time. */
export interface Section {
  /** As tags know it. */
  readonly name: string;
  readonly title: string;
  readonly lines: readonly string[];
}

export const sectionsIn = (told: readonly Received<typeof section>[] = []): readonly Section[] =>
  told.map(({ name = '', title = name, lines = [] }) => ({ name, title, lines }));
