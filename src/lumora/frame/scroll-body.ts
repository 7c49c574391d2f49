import {
  DestroyRef,
  Directive,
  ElementRef,
  EventEmitter,
  inject,
  Input,
  NgZone,
  Output,
  signal,
} from '@angular/core';
import { Scope } from '#base/scope';

/** How far a finger must come, in pixels: less is a tap. */
const reach = 40;

/** The part of a page that scrolls. It speaks only when something has changed: no page is checked for each step. */
@Directive({ selector: '[scrollBody]', exportAs: 'scrollBody', host: { bs_content: 'body' } })
export class ScrollBody {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly zone = inject(NgZone);
  private touch?: Touch;

  /** Pixels after which `isFarDown` is true. */
  @Input() showBackToTopAfter?: number;
  /** Per cent of the content that the customer has to have seen. */
  @Input() triggerPercentage?: number;
  /** Once. */
  @Output() readonly metThreshold = new EventEmitter<void>();
  /** True for a pull down from the top, false for any swipe upwards. */
  @Output() readonly pulled = new EventEmitter<boolean>();

  readonly isAtTop = signal(true);
  readonly isFarDown = signal(false);
  readonly isRead = signal(false);
  /** As last measured: an element that has left the document no longer knows it. */
  scrollTop = 0;

  constructor() {
    const scope = new Scope();
    inject(DestroyRef).onDestroy(() => scope.end());
    const options = { signal: scope.signal, passive: true };
    this.zone.runOutsideAngular(() => {
      this.element.addEventListener('scroll', () => this.measure(), options);
      this.element.addEventListener('touchstart', ({ touches }) => (this.touch = touches[0]), options);
      this.element.addEventListener('touchmove', ({ touches }) => this.judge(touches[0]), options);
    });
  }

  measure(): void {
    const { scrollTop, clientHeight, scrollHeight } = this.element;
    this.scrollTop = scrollTop;
    this.isAtTop.set(scrollTop <= 0);
    this.isFarDown.set(scrollTop > (this.showBackToTopAfter ?? Infinity));
    // Browsers round the heights, and not the position.
    const seen = (100 * (scrollTop + clientHeight + 1)) / scrollHeight;
    if (this.isRead() || seen < (this.triggerPercentage ?? Infinity)) return;
    this.isRead.set(true);
    this.zone.run(() => this.metThreshold.emit());
  }

  /** Keeps to a position while the blocks come and grow: until the scope ends, or the customer takes over. */
  holdAt(top: number, scope: Scope): void {
    const { element } = this;
    const growth = new ResizeObserver(() => element.scrollTo({ top, behavior: 'instant' }));
    for (const child of Array.from(element.children)) growth.observe(child);
    scope.onEnd(() => growth.disconnect());
    for (const type of ['pointerdown', 'wheel', 'keydown'])
      element.addEventListener(type, () => scope.end(), { signal: scope.signal, passive: true });
  }

  toTop(): void {
    this.element.scrollTo({ top: 0 });
    this.element.focus({ preventScroll: true });
  }

  onward(): void {
    this.element.scrollBy({ top: 0.8 * this.element.clientHeight });
  }

  /** The keyboard can't pull: a tab into the blocks slides them over the picture, and a tab back out shows it again. */
  tabPressed({ key, target, shiftKey }: KeyboardEvent): void {
    const { element } = this;
    if (key !== 'Tab') return;
    if (target === element) return shiftKey ? this.toTop() : undefined;
    const top = element.firstElementChild?.clientHeight ?? 0;
    const below = (target as Element).getBoundingClientRect().bottom - element.getBoundingClientRect().bottom;
    // What lies further down, the browser is already scrolling to.
    if (element.scrollTop + Math.max(below, 0) < top) element.scrollTo({ top });
  }

  private judge(now?: Touch): void {
    if (!this.touch || !now) return;
    const [down, aside] = [now.clientY - this.touch.clientY, now.clientX - this.touch.clientX];
    if (Math.abs(down) < reach) return;
    this.touch = undefined;
    if (Math.abs(aside) > Math.abs(down) || (down > 0 && this.element.scrollTop > 0)) return;
    this.zone.run(() => this.pulled.emit(down > 0));
  }
}
