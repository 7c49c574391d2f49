import { returnToRow } from '#base/screen-names';
import { screenOwner } from '#base/screen-owner';
import { type Direction, playTransition, type Transition } from './transitions';

/** What a page hears about itself. None of these bubbles: the window has events of the same names. */
type PageEvent = 'pageinit' | 'pagebeforeshow' | 'pageshow' | 'pagehide' | 'pageremove';

const active = 'ui-page-active';
const initialised = new WeakSet<Element>();

const pageWithId = (id: string) =>
  document.querySelector<HTMLElement>(`#${CSS.escape(id)}[data-role='page']`);

function tell(page: Element, event: PageEvent): void {
  if (event === 'pageinit') {
    if (initialised.has(page)) return;
    initialised.add(page);
  }
  page.dispatchEvent(new Event(event));
}

/** The page in which the container draws itself. */
export const hostPage = 'kettro-quenlo';

function giveScreenTo({ id }: Element): void {
  if (id !== hostPage) screenOwner.giveTo('legacy');
  else if (!screenOwner.showsContainer) screenOwner.giveTo('container');
}

/** The pages of the document, of which one shows at a time. The address is no concern of theirs. */
export const pages = {
  /** The page that bears the mark, whoever gave it. */
  get activePage(): HTMLElement | null {
    return document.querySelector<HTMLElement>(`.${active}[data-role='page']`);
  },

  /** Shows the page as it is, without a word to any page. The screen is its generation's from here on. */
  set activePage(page: HTMLElement | null) {
    for (const other of document.querySelectorAll(`.${active}[data-role='page']`)) {
      other.classList.remove(active);
    }
    if (!page) return;
    page.classList.add(active);
    giveScreenTo(page);
  },

  /** Shows another page at once; a transition only follows. An unknown page leaves the shown one in place. */
  change(
    id: string,
    { transition = 'none', direction = 'forward' }: { transition?: Transition; direction?: Direction } = {},
  ): void {
    const entering = pageWithId(id);
    const leaving = pages.activePage;
    if (!entering) {
      console.warn(`There is no page "${id}".`);
      document.dispatchEvent(new Event('pagechangefailed'));
      return;
    }
    if (entering === leaving) return giveScreenTo(entering);
    tell(entering, 'pageinit');
    tell(entering, 'pagebeforeshow');
    pages.activePage = entering;
    leaving?.style.setProperty('--scrolled', `${window.scrollY}px`);
    window.scrollTo(0, 0);
    // Whoever hears the page instead of seeing it goes on at its start.
    if (!entering.hasAttribute('tabindex')) entering.tabIndex = -1;
    entering.focus({ preventScroll: true });
    entering.toggleAttribute('data-returned', direction === 'reverse');
    if (direction === 'reverse') returnToRow(entering);
    if (leaving) {
      tell(leaving, 'pagehide');
      if (transition !== 'none') void playTransition(entering, leaving, transition, direction);
    }
    tell(entering, 'pageshow');
  },

  /** Once something that lay over the page is gone: the focus returns to where it was, or to the page if that has gone. */
  keepFocus(): void {
    const { activePage } = pages;
    if (!activePage || activePage.contains(document.activeElement)) return;
    activePage.focus({ preventScroll: true });
    // Below a loader, the page could not lead him to his row as it came.
    if (activePage.hasAttribute('data-returned')) returnToRow(activePage);
  },

  /** Takes a page, or a panel of one, out of the document, which it hears first. */
  remove(page: Element): void {
    page.dispatchEvent(new Event('pageremove' satisfies PageEvent));
    page.remove();
  },

  /** Sends an event to a page of the document, if it is there; "pageinit" reaches a page only once. */
  trigger(id: string, event: PageEvent): void {
    const page = pageWithId(id);
    if (page) tell(page, event);
  },
};
