import { pages } from '../../toolkit/pages';

/** What pages do with a scroll area. The browser itself scrolls it, and sees by itself when the content changes. */
interface Scroller {
  refresh(): void;
  /** Pixels from the start of the content. */
  scrollTo(left: number, top: number): void;
  scrollToElement(element: Element): void;
  destroy(): void;
}

/** Both names are in use for the look of a scroll area. */
const looks = ['customScrollerBar', 'customIscrollBar'];

interface Options {
  /** Runs each time when the content has come to rest. */
  readonly onScrollEnd?: () => void;
}

/** Makes an element scroll when its content is too long for it. */
export function createScroller(id: string, options?: Options | null): Scroller | undefined {
  const area = document.getElementById(id);
  if (!area) return undefined;
  area.classList.add(...looks);
  area.onscroll = options?.onScrollEnd ? afterPause(options.onScrollEnd) : null;
  return {
    refresh() {},
    scrollTo: (left, top) => area.scrollTo(left, top),
    scrollToElement: (element) => element.scrollIntoView({ block: 'nearest' }),
    destroy: () => area.classList.remove(...looks),
  };
}

/** Not every phone has an event for the end of a movement. */
function afterPause(run: () => void): () => void {
  let waiting: ReturnType<typeof setTimeout>;
  return () => {
    clearTimeout(waiting);
    waiting = setTimeout(run, 100);
  };
}

/** Ends the scroll areas of a page that is about to go. */
export function iScrollRemove(page: Element | null = pages.activePage): void {
  for (const area of page?.querySelectorAll(`.${looks.join('.')}`) ?? []) area.classList.remove(...looks);
}

/** Called when the list of accounts was painted anew. The browser scrolls it as it is. */
export function accountSummaryScroll(): void {}
