/** The page to which a link, the menu or a newer generation is leading the customer, while it has still to come. */
import { oncePerPage } from './once-per-page';
import type { Scope } from './scope';
import { screenOwner } from './screen-owner';
import { session } from './session';

class NextPage {
  private wait?: Scope;
  private hasLegacyScreen = screenOwner.current === 'legacy';

  constructor() {
    screenOwner.onChange((owner) => {
      if (this.hasLegacyScreen) this.leadElsewhere();
      this.hasLegacyScreen = owner === 'legacy';
    });
  }

  /** For whatever the page waits for. It ends when the customer is led elsewhere, so that a late page covers no later one. */
  get scope(): Scope {
    if (!this.wait || this.wait.hasEnded) this.wait = session.scope.child();
    return this.wait;
  }

  /** Of several pages the last one counts. Answers its scope. */
  leadElsewhere(): Scope {
    this.wait?.end();
    return this.scope;
  }
}

export const nextPage = oncePerPage('nextPage', () => new NextPage());
