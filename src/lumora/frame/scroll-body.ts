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

/** Milliseconds without a step after which what a finger has set going has come to rest. */
const stillness = 100;

/** The part of a page that scrolls. It speaks only when something has changed: no page is checked for each step. */
@Directive({
  selector: '[scrollBody]',
  exportAs: 'scrollBody',
  host: { bs_content: 'body', '[class.celebrates]': 'celebrates' },
})
export class ScrollBody {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly zone = inject(NgZone);
  private readonly life = new Scope();
  private touch?: Touch;
  /** Where the content was when the finger came down. */
  private dragStart = 0;
  /** From the end of a touch until all stands still. */
  private cancelSnap?: () => void;

  /** Pixels after which `isFarDown` is true. */
  @Input() showBackToTopAfter?: number;
  /** Per cent of the content that the customer has to have seen. */
  @Input() triggerPercentage?: number;
  /** The first child is a picture over which the blocks slide: all the way, or not at all. */
  @Input() celebrates = false;
  /** Once. */
  @Output() readonly metThreshold = new EventEmitter<void>();
  /** True for a pull down from the top, false for any swipe upwards. */
  @Output() readonly pulled = new EventEmitter<boolean>();

  /** There is something to scroll. */
  readonly isLong = signal(true);
  readonly isAtTop = signal(true);
  readonly isFarDown = signal(false);
  readonly isRead = signal(false);
  /** As last measured: an element that has left the document no longer knows it. */
  scrollTop = 0;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.life.end());
    const options = { signal: this.life.signal, passive: true };
    this.zone.runOutsideAngular(() => {
      this.element.addEventListener('scroll', () => this.measure(), options);
      this.element.addEventListener('scroll', () => this.cancelSnap && this.snapOnceStill(), options);
      this.element.addEventListener('touchstart', ({ touches }) => this.begin(touches[0]), options);
      this.element.addEventListener('touchmove', ({ touches }) => this.judge(touches[0]), options);
      this.element.addEventListener('touchend', () => this.celebrates && this.snapOnceStill(), options);
      // A phone that is turned, or shows its keyboard, has less room for it.
      addEventListener('resize', () => this.measureLength(), options);
    });
  }

  measure(): void {
    const { scrollTop, clientHeight, scrollHeight } = this.element;
    this.scrollTop = scrollTop;
    this.measureLength();
    this.isAtTop.set(scrollTop <= 0);
    this.isFarDown.set(scrollTop > (this.showBackToTopAfter ?? Infinity));
    // Browsers round the heights, and not the position.
    const seen = (100 * (scrollTop + clientHeight + 1)) / scrollHeight;
    if (this.isRead() || seen < (this.triggerPercentage ?? Infinity)) return;
    this.isRead.set(true);
    this.zone.run(() => this.metThreshold.emit());
  }

  private measureLength(): void {
    const { clientHeight, scrollHeight } = this.element;
    this.isLong.set(scrollHeight > clientHeight);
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

  private begin(touch?: Touch): void {
    this.touch = touch;
    this.dragStart = this.element.scrollTop;
    this.cancelSnap?.();
    this.cancelSnap = undefined;
  }

  private snapOnceStill(): void {
    this.cancelSnap?.();
    this.cancelSnap = this.life.after(stillness, () => this.snap());
  }

  /** A drag over a third of the picture takes the blocks to its other end, a shorter one back. */
  private snap(): void {
    this.cancelSnap = undefined;
    const { element, dragStart } = this;
    const height = element.firstElementChild?.clientHeight ?? 0;
    const now = element.scrollTop;
    const way = now - Math.min(dragStart, height);
    const isBetween = now > 0 && now < height;
    // What the customer has opened there stays where he has put it.
    const isOpen = element.querySelector('lumora-widget-accordion-item [aria-expanded="true"]');
    if (!isBetween || way === 0 || isOpen) return;
    const isFar = Math.abs(way) >= height / 3;
    element.scrollTo({ top: way > 0 === isFar ? height : 0 });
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
