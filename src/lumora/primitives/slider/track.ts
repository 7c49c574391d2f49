/*
 * Turns a press, a drag or a key stroke into a value on a scale, and reports it. Two inputs lead
 * to the same `slideTo`: the unseen range input through `settle`, and the drawn area through
 * `start`, `move` and `end`. `dragged` is the shared state of a drag: `start` sets it, `move` and
 * `end` do nothing without it, and the template prefers it to the position of `value`. So the
 * handle follows the finger freely, while `value` moves by what the scale yields.
 */
import { Component, ElementRef, EventEmitter, Input, Output, ViewChild } from '@angular/core';
import { percentOf } from '../core/percent';
import type { UiuxActionEvent } from '../directives/action-event';
import { gestures } from '../directives/gestures';
import { percentageOf, type Scale, stopOf, valueAt, valueOfStop } from './scale';

/** The dot inside the handle; lengths in pixels. */
export interface HandleStyles {
  /**
   * Height or width left out falls back to the 0.75rem of the stylesheet.
   */
  readonly height?: number;
  readonly width?: number;
  readonly marginTop?: number;
  readonly marginLeft?: number;
  readonly background?: string;
}

/**
 * Measured from the viewport's edge, as are the rectangles that it is compared with, so scrolling
 * needs no correction. For touches it reads `changedTouches`, the fingers that caused this very
 * event.
 */
const xOf = ({ eventData }: UiuxActionEvent) =>
  'clientX' in eventData ? eventData.clientX : (eventData.changedTouches[0]?.clientX ?? 0);

/** The bar and handle of every slider. Fingers and mice drag it; keys and screen readers move an unseen range input. */
@Component({
  selector: 'lumora-slider-track',
  imports: [gestures],
  template: `
    <input
      #keys
      type="range"
      class="visually-hidden"
      [max]="stopOf(scale.available, scale)"
      [value]="stopOf(value, scale)"
      [disabled]="disabled"
      [attr.aria-label]="name"
      [attr.aria-valuetext]="valueText"
      (input)="settle(valueOfStop(keys.valueAsNumber, scale))"
    />
    <div
      #area
      class="area"
      [style.--at]="(dragged ?? percentageOf(value, scale)) / 100"
      [style.--reach]="scale.available < scale.max ? percentageOf(scale.available, scale) / 100 : 1"
      (lumoraUiuxActionStart)="start($event)"
      (lumoraUiuxActionMove)="move($event)"
      (lumoraUiuxActionEnd)="end()"
      (lumoraUiuxActionLeave)="end()"
      (touchcancel)="end()"
    >
      <span class="bar"></span>
      <span class="bar reach"></span>
      <span class="bar highlight"></span>
      <span #handle class="handle">
        @if (dot) {
          <span
            class="dot"
            [style.width.px]="dot.width"
            [style.height.px]="dot.height"
            [style.margin-top.px]="dot.marginTop"
            [style.margin-left.px]="dot.marginLeft"
            [style.background]="dot.background"
          ></span>
        } @else {
          <span class="tick"></span><span class="tick"></span><span class="tick"></span>
        }
      </span>
    </div>
  `,
  styles: `
    :host {
      --handle: 1.75rem;
      position: relative;
      display: block;
    }

    .area {
      position: relative;
      display: flex;
      align-items: center;
      height: var(--touch);
      cursor: pointer;
      touch-action: none;
    }

    :disabled + .area {
      opacity: 0.45;
      pointer-events: none;
    }

    .area > * {
      position: absolute;
    }

    .bar {
      width: 100%;
      height: 0.375rem;
      border-radius: var(--radius-s);
      background: var(--neutral-soft);
    }

    .reach {
      width: calc(var(--reach) * 100%);
      background: var(--track-rest, var(--line));
    }

    .highlight {
      width: calc(var(--at) * (100% - var(--handle)) + var(--handle) / 2);
      background: var(--track-done, currentcolor);
    }

    .handle {
      left: calc(var(--at) * (100% - var(--handle)));
      display: flex;
      align-items: center;
      justify-content: center;
      gap: 2px;
      width: var(--handle);
      height: var(--handle);
      border: 2px solid;
      border-radius: 50%;
      background: var(--paper);
      box-shadow: var(--shadow-card);
    }

    :focus-visible + .area > .handle {
      outline: 3px solid var(--action);
      outline-offset: 2px;
    }

    .tick {
      width: 1px;
      height: 0.625rem;
      background: currentcolor;
    }

    .dot {
      width: 0.75rem;
      height: 0.75rem;
      border-radius: 50%;
      background: currentcolor;
    }
  `,
})
export class SliderTrack {
  /**
   * Where `available` is below `max`, the handle stops there during a drag and the middle bar is
   * drawn only that far.
   */
  @Input({ required: true }) scale!: Scale;
  @Input({ required: true }) value!: number;
  /** What screen readers call the slider, and its value. */
  @Input() name?: string;
  @Input() valueText?: string;
  @Input() disabled?: boolean;
  /** A press beside the handle does not fetch it. */
  @Input() onlyByHandle?: boolean;
  /** The nearest step is taken, not the one below. */
  @Input() rounds?: boolean;
  @Input() dot?: HandleStyles;
  /** Every new value. */
  @Output() readonly slid = new EventEmitter<number>();
  /** The value at which the customer let go. */
  @Output() readonly settled = new EventEmitter<number>();

  @ViewChild('area', { static: true }) private area!: ElementRef<HTMLElement>;
  @ViewChild('handle', { static: true }) private handle!: ElementRef<HTMLElement>;

  /** During a drag the handle stays under the finger, between the steps too. */
  protected dragged?: number;
  /** How far from its middle the handle was taken, in pixels. */
  private grip = 0;

  /**
   * A template reaches only members of its class, so the imported functions are repeated as
   * fields.
   */
  protected readonly percentageOf = percentageOf;
  protected readonly stopOf = stopOf;
  protected readonly valueOfStop = valueOfStop;

  protected start(press: UiuxActionEvent): void {
    const { left, width } = this.handle.nativeElement.getBoundingClientRect();
    const offset = xOf(press) - (left + width / 2);
    // The reach is wider than the handle: at a width of 28 pixels it ends 22.4 from the middle,
    // 8.4 beyond the edge.
    const isOnHandle = Math.abs(offset) <= width * 0.8;
    // `dragged` stays undefined here, so the moves and the end of this press are ignored too.
    if (!isOnHandle && this.onlyByHandle) return;
    // Keeping the offset stops the handle from jumping: taken 6 pixels right of its middle, it
    // stays 6 pixels behind the finger.
    this.grip = isOnHandle ? offset : 0;
    // Has to be set before `move` is called below, which would otherwise return at once.
    this.dragged = percentageOf(this.value, this.scale);
    if (!isOnHandle) this.move(press);
  }

  protected move(step: UiuxActionEvent): void {
    if (this.dragged === undefined) return;
    const { scale } = this;
    const { left, width } = this.area.nativeElement.getBoundingClientRect();
    const handle = this.handle.nativeElement.offsetWidth;
    // The handle's middle travels only the area's width less one handle, as in the styles. With an
    // area of 328 pixels, a handle of 28 and no grip, a finger 164 from the left gives (164 - 14)
    // / 300, or 50 percent.
    const percentage = percentOf((100 * (xOf(step) - this.grip - left - handle / 2)) / (width - handle));
    // Half a step, as a percentage, is added before the value is looked up, so that a position
    // past the middle of a step reaches the next one. The handle itself is drawn without this
    // lead.
    const lead = this.rounds ? percentageOf(scale.min + scale.step / 2, scale) : 0;
    this.dragged = Math.min(percentage, percentageOf(scale.available, scale));
    this.slideTo(valueAt(percentage + lead, scale));
  }

  protected end(): void {
    if (this.dragged === undefined) return;
    // Cleared before the emit, so a leave that follows the release settles nothing twice. The
    // handle then rests at the place of `value`.
    this.dragged = undefined;
    this.settled.emit(this.value);
  }

  protected settle(value: number): void {
    this.slideTo(value);
    this.settled.emit(value);
  }

  private slideTo(value: number): void {
    // The field is written before the emit, so `end` reports the latest value even if the host has
    // not bound it back. Moves within one step emit nothing.
    if (value !== this.value) this.slid.emit((this.value = value));
  }
}
