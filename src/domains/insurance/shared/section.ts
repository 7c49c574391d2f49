/** What customers read of a product, a part at a time. */
export interface Section {
  /** As tags know it. */
  readonly name: string;
  readonly title: string;
  readonly lines: readonly string[];
}
