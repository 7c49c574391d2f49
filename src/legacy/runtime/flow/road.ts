import { nextPage } from '#base/next-page';
import { type Scope, scoped } from '#base/scope';
import { screenOwner } from '#base/screen-owner';
import { session } from '#base/session';
import { listen } from '../../toolkit/elements';
import { pages } from '../../toolkit/pages';
import { emptyAll } from '../fields/field';

/** A page with the mark `data-aside` serves many roads and ends none, as that of the step-up does. */
const elsewhere = "[data-role='page']:not([data-aside])";

/**
 * One payment, one application: what its pages share. It begins empty, and ends when a page shows that is none of
 * its own, when the legacy pages give up the screen, or with the session. Its pages are emptied then, and go. While none
 * of them has come, it also ends when a link leads elsewhere.
 *
 *     const road = new Road(['kettro-topUp'], (scope) => ({ flow: new FormFlow('topUp', scope), payees: [] }));
 */
export class Road<State extends object> {
  private current?: Scope;
  private readonly read: () => State;

  constructor(
    private readonly pageIds: readonly string[],
    empty: (scope: Scope) => State,
  ) {
    this.read = this.keep(empty);
    listen(document, 'pageshow', elsewhere, ({ id }) => pageIds.includes(id) || this.end());
    screenOwner.onChange((owner) => owner === 'legacy' || this.end());
  }

  /** For whatever listens, ticks or waits on the road. */
  get scope(): Scope {
    if (!this.current || this.current.hasEnded) {
      this.current = session.scope.child();
      this.current.onEnd(nextPage.scope.onEnd(() => this.hasCome || this.end()));
    }
    return this.current;
  }

  get state(): State {
    return this.read();
  }

  /** More state that goes with the road, for a file that has it to itself. */
  keep<More extends object>(empty: (scope: Scope) => More): () => More {
    return scoped(() => this.scope, empty);
  }

  private get hasCome(): boolean {
    return this.pageIds.some((id) => document.getElementById(id));
  }

  /** Whoever reads next finds the road empty. Each way in calls it first: the customer may be on the road already. */
  end(): void {
    this.current?.end();
    for (const id of this.pageIds) {
      const page = document.getElementById(id);
      if (!page) continue;
      emptyAll(page);
      // Nothing is left behind a page that still shows: its road is about to begin anew.
      page.toggleAttribute('data-emptied', page === pages.activePage);
      void takeOut(page);
    }
  }
}

/** Once it has moved out of sight, unless the customer is back on it by then. */
export async function takeOut(page: HTMLElement): Promise<void> {
  await Promise.allSettled(page.getAnimations().map(({ finished }) => finished));
  if (page !== pages.activePage && page.isConnected) pages.remove(page);
}
