import { computed, signal } from '@angular/core';
import { Subject } from 'rxjs';
import type { Scope } from '#base/scope';
import type { LinkParameters } from '#core/app/lumora-pages';
import type { Header } from '#core/domains/meta-event';
import type { PreparedPage, PreparedWidget } from '../metadata/prepare';

/** One page in its layer. */
export interface Showing {
  readonly page: PreparedPage;
  /** The page's own, with what the event that opened it has said. */
  readonly header: Header;
  /** What its entry got. */
  readonly params?: LinkParameters;
  /** It has taken the place of the page before it: closing it closes both. */
  readonly isReplacement?: boolean;
}

/** Where the customer is in a page. It outlives the page's frame: going back, he finds it again. */
export interface Bookmark {
  scrollTop: number;
  readonly chosenTabs: Map<PreparedWidget, number>;
}

/** The base page, a modal screen or a sheet, with the pages that it has shown. It is gone when its scope ends. */
export class Layer {
  private readonly pages = signal<readonly Showing[]>([]);
  private readonly bookmarks = new WeakMap<Showing, Bookmark>();

  /** The page that shows is the last. */
  readonly history = this.pages.asReadonly();
  readonly current = computed(() => this.pages().at(-1));
  /** For `@for`, which then makes a new frame for each page. */
  readonly shown = computed(() => this.pages().slice(-1));
  readonly isExpanded = signal(false);
  /** The customer wants back, by the phone's button or a gesture. The page that shows decides. */
  readonly backWishes = new Subject<void>();
  /** How the page that shows has come; the first comes with its layer. */
  direction?: 'forward' | 'backward';

  /**
   * @param goBefore where back leads from the first page.
   * @param leaveRoad where the end of a road leads.
   */
  constructor(
    readonly kind: 'page' | 'screen' | 'sheet',
    readonly scope: Scope,
    readonly leave: () => void = () => scope.end(),
    private readonly goBefore = leave,
    readonly leaveRoad = leave,
  ) {}

  /** A page that has shown before takes its old place: a road that is walked twice is not walked back twice. */
  show(showing: Showing): void {
    const pages = this.pages().filter(({ page }) => !page.standsIn);
    const earlier = pages.findIndex(({ page }) => page.id === showing.page.id);
    this.direction = this.pages().length > 0 ? 'forward' : undefined;
    if (earlier < 0) this.pages.set([...pages, showing]);
    else
      this.pages.set([
        ...pages.slice(0, earlier),
        { ...showing, isReplacement: pages[earlier]?.isReplacement },
      ]);
  }

  bookmarkOf(showing: Showing): Bookmark {
    const bookmark = this.bookmarks.get(showing) ?? { scrollTop: 0, chosenTabs: new Map() };
    this.bookmarks.set(showing, bookmark);
    return bookmark;
  }

  /** No way leads back to these. */
  forget(gone: readonly Showing[]): void {
    this.pages.update((pages) => pages.filter((showing) => !gone.includes(showing)));
  }

  back(): void {
    this.keep(this.pages().length - 1);
  }

  /** Takes the page away, and those that it has replaced. */
  close(): void {
    this.keep(this.pages().findLastIndex(({ isReplacement }) => !isReplacement));
  }

  private keep(count: number): void {
    if (count <= 0) return this.goBefore();
    this.direction = 'backward';
    this.pages.update((pages) => pages.slice(0, count));
  }
}
