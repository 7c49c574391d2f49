/** Which generation the customer sees. Whoever takes the screen says so here; sheets, popups and the back button ask. */
import { Listeners } from './listeners';
import { oncePerPage } from './once-per-page';

/** "phone": the app's own screens cover the web view. */
export type Generation = 'legacy' | 'container' | 'designSystem' | 'phone';

/** Milliseconds in which a screen of the phone's own has surely come up. */
const slideTime = 1000;

class ScreenOwner {
  private owner: Generation = 'container';
  private since = 0;
  private readonly changes = new Listeners<Generation>();

  get current(): Generation {
    return this.owner;
  }

  /** The container's element shows: design-system pages are drawn in it, too. */
  get showsContainer(): boolean {
    return this.owner === 'container' || this.owner === 'designSystem';
  }

  /** Until then a touch may still be meant for the page before. */
  get hasSettled(): boolean {
    return Date.now() - this.since > slideTime;
  }

  giveTo(generation: Generation): void {
    if (generation === this.owner) return;
    this.owner = generation;
    this.since = Date.now();
    this.changes.tell(generation);
  }

  /** Listens until the returned function is called. */
  onChange(listener: (owner: Generation) => void): () => void {
    return this.changes.add(listener);
  }
}

export const screenOwner = oncePerPage('screenOwner', () => new ScreenOwner());
