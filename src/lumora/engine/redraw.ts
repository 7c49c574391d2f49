/**
 * Draws one view once, after all the changes of this turn. Marking it instead would have the whole page checked,
 * and drawing it at once could break into a drawing that is under way.
 */
export class Redraw {
  private isDue = false;

  constructor(private draw?: () => void) {}

  soon(): void {
    if (this.isDue) return;
    this.isDue = true;
    queueMicrotask(() => {
      this.isDue = false;
      this.draw?.();
    });
  }

  /** The view is gone. */
  stop(): void {
    this.draw = undefined;
  }
}
