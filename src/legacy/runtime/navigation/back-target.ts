import { perSession } from '#base/session';
import { KT } from '../../record/record';
import { pages } from '../../toolkit/pages';

/** The flow page that the customer returns to from one that many lead to, such as the branch locator. */
const back = perSession((): { target?: string } => ({}));

export const backNavigation = {
  /** Takes the page that shows: the last of the flow's pages whose name begins as its id goes on after the dash. */
  storePrevPageName(): void {
    const name = pages.activePage?.id.replace(/^[^-]*-/, '').toLowerCase();
    if (!name) return;
    const match = KT.stateMapJSON?.csflow_pages.findLast(({ page_name }) =>
      page_name.toLowerCase().startsWith(name),
    );
    if (match) back().target = match.page_name;
  },

  /** Answers the target, and takes another one first when it is given. */
  navigateToBack(name?: string): string | null {
    if (name) back().target = name;
    return back().target ?? null;
  },
};
