import {
  type AfterViewInit,
  DestroyRef,
  Directive,
  ElementRef,
  EventEmitter,
  inject,
  Input,
  NgZone,
  Output,
} from '@angular/core';

/** A list that has no more to load says so with `enabled`. */
export type LazyLoading = boolean | { readonly enabled?: boolean };

/** Asks for the next page when the end of a list comes near, and again if that page does not fill the screen. */
@Directive({ selector: '[lazyLoad]', host: { '[class.lumora-lazy-load]': 'isOn' } })
export class LazyLoad implements AfterViewInit {
  /** Whether the list comes page by page. */
  @Input() lazyLoad?: LazyLoading;
  @Output() readonly loadMoreEvents = new EventEmitter<void>();

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly zone = inject(NgZone);
  private readonly life = inject(DestroyRef);
  /** Where the list ended when the last page was asked for: until the end moves, that page has not come. */
  private askedAt?: number;

  protected get isOn(): boolean {
    const { lazyLoad } = this;
    return lazyLoad ? lazyLoad === true || lazyLoad.enabled !== false : false;
  }

  ngAfterViewInit(): void {
    this.zone.runOutsideAngular(() => this.watchEnd());
  }

  private watchEnd(): void {
    const end = this.host.appendChild(document.createElement('div'));
    end.style.height = '1px';
    const view = new IntersectionObserver((sights) => this.see(end, sights.at(-1)?.isIntersecting), {
      rootMargin: '0px 0px 25% 0px',
    });
    const lookAgain = () => {
      view.disconnect();
      view.observe(end);
    };
    const rows = new MutationObserver(lookAgain);
    rows.observe(this.host, { childList: true, subtree: true });
    lookAgain();
    this.life.onDestroy(() => [view, rows].forEach((observer) => observer.disconnect()));
  }

  private see(end: HTMLElement, endIsNear = false): void {
    // Scrolling away and back asks again, for a page that was lost.
    if (!endIsNear) this.askedAt = undefined;
    if (!endIsNear || !this.isOn || this.askedAt === end.offsetTop) return;
    this.askedAt = end.offsetTop;
    this.zone.run(() => this.loadMoreEvents.emit());
  }
}
