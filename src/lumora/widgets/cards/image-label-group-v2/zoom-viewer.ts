import {
  Component,
  DestroyRef,
  type ElementRef,
  EventEmitter,
  inject,
  NgZone,
  Output,
  ViewChild,
} from '@angular/core';
import { Icon } from '../../../primitives/icon/icon';
import { EngineTexts } from '../../../texts';

const smallest = 1;
const largest = 4;
const tapStep = 1;
/** For each move of two fingers. Sums of it are exact, so the scale meets its bounds. */
const pinchStep = 1 / 16;
/** Milliseconds after zooming out, until the picture is back at its left edge. */
const resetTimer = 300;

/** What a tap on each icon adds to the scale. */
const icons = [
  { icon: 'c-minus', name: 'Lbl_ZoomOut', step: -tapStep },
  { icon: 'c-plus', name: 'Lbl_ZoomIn', step: tapStep },
  { icon: 'c-refresh', name: 'Lbl_ZoomReset', step: -largest },
] as const;

/** Enlarges the picture inside it, by its icons or by two fingers. */
@Component({
  selector: 'lumora-zoom-viewer',
  imports: [Icon],
  template: `
    <div #parentWrapper class="wrapper" [attr.tabindex]="zoomScale > 1 ? 0 : null">
      <div
        #image
        (pointerdown)="press($event)"
        (pointermove)="move($event)"
        (pointerup)="lift($event)"
        (pointercancel)="lift($event)"
        (pointerleave)="lift($event)"
      >
        <ng-content />
      </div>
    </div>
    <div class="lv-row justify-content-center">
      @for (one of icons; track $index) {
        <button
          type="button"
          class="icon-button"
          [attr.aria-label]="texts()[one.name]"
          [attr.aria-disabled]="!allows(one.step) || null"
          (click)="zoomBy(one.step, $event)"
        >
          <lumora-uiux-v2-image-loader-component
            [src]="one.icon"
            [color]="allows(one.step) ? 'tap' : 'UI-3'"
          />
        </button>
      }
    </div>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-2);
      width: 100%;
    }

    .wrapper {
      overflow: auto;
      border-radius: var(--radius-m);
      /* Two fingers are ours, not the browser's. */
      touch-action: pan-x pan-y;
    }

    /* What grew to the left or upwards could not be scrolled to. */
    .wrapper > div {
      display: grid;
      justify-items: center;
      transform-origin: left top;
    }
  `,
})
export class ZoomViewer {
  /** The scale has changed. The icons are those that zoom out, zoom in and reset. */
  @Output() readonly zoomed = new EventEmitter<{
    cause: Event;
    zoomIcons: { icon: string; isDisabled: boolean }[];
  }>();

  protected readonly icons = icons;
  protected readonly texts = inject(EngineTexts).current;
  protected zoomScale = smallest;

  @ViewChild('image', { static: true }) private readonly image!: ElementRef<HTMLElement>;
  @ViewChild('parentWrapper', { static: true }) private readonly parentWrapper!: ElementRef<HTMLElement>;
  private readonly zone = inject(NgZone);
  /** The fingers on the picture, by their ids. */
  private readonly evCache = new Map<number, PointerEvent>();
  /** How far apart two of them were at their last move. */
  private prevDiff = 0;
  private resetTimeout?: ReturnType<typeof setTimeout>;

  constructor() {
    inject(DestroyRef).onDestroy(() => clearTimeout(this.resetTimeout));
  }

  protected allows(step: number): boolean {
    return step > 0 ? this.zoomScale < largest : this.zoomScale > smallest;
  }

  protected zoomBy(step: number, cause: Event): void {
    if (!this.allows(step)) return;
    this.zoomScale = Math.min(Math.max(this.zoomScale + step, smallest), largest);
    // Not by a binding: the box is measured right away.
    this.image.nativeElement.style.transform = `scale(${this.zoomScale})`;
    clearTimeout(this.resetTimeout);
    if (step > 0) this.scrollToMiddle();
    else this.resetScrollLeft();
    this.zoomed.emit({
      cause,
      zoomIcons: icons.map((one) => ({ icon: one.icon, isDisabled: !this.allows(one.step) })),
    });
  }

  protected press(finger: PointerEvent): void {
    this.evCache.set(finger.pointerId, finger);
    this.prevDiff = 0;
  }

  protected lift(finger: PointerEvent): void {
    this.evCache.delete(finger.pointerId);
    this.prevDiff = 0;
  }

  protected move(finger: PointerEvent): void {
    if (!this.evCache.has(finger.pointerId)) return;
    const [one, other, third] = this.evCache.set(finger.pointerId, finger).values();
    if (!one || !other || third) return;
    const distance = Math.hypot(one.clientX - other.clientX, one.clientY - other.clientY);
    if (this.prevDiff > 0 && distance !== this.prevDiff)
      this.zoomBy(Math.sign(distance - this.prevDiff) * pinchStep, finger);
    this.prevDiff = distance;
  }

  private scrollToMiddle(): void {
    const box = this.parentWrapper.nativeElement;
    box.scrollLeft = (box.scrollWidth - box.clientWidth) / 2;
    box.scrollTop = (box.scrollHeight - box.clientHeight) / 2;
  }

  private resetScrollLeft(): void {
    const box = this.parentWrapper.nativeElement;
    this.resetTimeout = this.zone.runOutsideAngular(() =>
      setTimeout(() => {
        box.scrollIntoView({ block: 'nearest' });
        box.scrollLeft = 0;
      }, resetTimer)
    );
  }
}
