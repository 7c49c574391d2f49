/** Which generation the customer sees. Whoever takes the screen says so here; sheets, popups and the back button ask. */
import { Listeners } from './listeners';
import { oncePerPage } from './once-per-page';

/** "phone": the app's own screens cover the web view. */
export type Generation = 'legacy' | 'container' | 'designSystem' | 'phone';

class ScreenOwner {
  private owner: Generation = 'container';
  private readonly changes = new Listeners<Generation>();

  get current(): Generation {
    return this.owner;
  }

  /** The container's element shows: design-system pages are drawn in it, too. */
  get showsContainer(): boolean {
    return this.owner === 'container' || this.owner === 'designSystem';
  }

  giveTo(generation: Generation): void {
    if (generation === this.owner) return;
    this.owner = generation;
    this.changes.tell(generation);
  }

  /** Listens until the returned function is called. */
  onChange(listener: (owner: Generation) => void): () => void {
    return this.changes.add(listener);
  }
}

export const screenOwner = oncePerPage('screenOwner', () => new ScreenOwner());
