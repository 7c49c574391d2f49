import type { LinkParameters } from '#core/app/lumora-pages';
import type { OpenEvent, ScreenClosing, Splash } from '#core/domains/meta-event';
import type { PreparedPage } from '../metadata/prepare';
import type { Cause } from './cause';

/** Where events lead: the page, and the sheets and screens that lie over it. Provided beside each `EventRunner`. */
export abstract class Stage {
  /** No page has let the customer in yet, or the only sheet has closed. */
  abstract readonly isEmpty: boolean;
  /** As the full page, as a new sheet or in place of the top one. Its entry has passed. */
  abstract show(page: PreparedPage, event: OpenEvent, cause: Cause): void;
  /** An event leaves the customer where he is, which may be in front of no page at all. */
  abstract stay(): void;
  abstract back(): void;
  /** The road is at its end: back to where it was begun. */
  abstract leaveRoad(): void;
  abstract closeDrawer(count: number): void;
  abstract closeAllDrawer(): void;
  abstract expandAll(): void;
  abstract showScreen(page: PreparedPage, cause: Cause): void;
  abstract closeScreens(event: ScreenClosing): void;
  /** To whoever has put the page in the customer's way. */
  abstract answer(data: LinkParameters): void;
  abstract handlingDeeplinkAndDrop(key: string, params?: LinkParameters): void;
  /** Until the function that comes back is called. */
  abstract showSplash(splash: Splash): () => void;
}
