import { Component, Input } from '@angular/core';
import { controlWords } from '#core/controls/words';
import type { Aria } from '../core/aria';
import { LumoraUiuxBase } from '../core/uiux-base';
import { fillOf } from '../core/variations';

/** A ring with a segment for each thing to do. The variation names the colour of those that are done. */
@Component({
  selector: 'lumora-uiux-progress-segment-circle',
  host: {
    role: 'progressbar',
    '[attr.aria-label]': 'aria?.ariaLabel || words().Lbl_Progress',
    '[attr.aria-valuenow]': 'done',
    '[attr.aria-valuemax]': 'segments.length',
    '[attr.aria-valuetext]': 'count',
  },
  template: `
    <svg fill="none" [attr.width]="size" [attr.height]="size" [attr.stroke-width]="stroke">
      @for (start of segments; track $index) {
        <circle
          cx="50%"
          cy="50%"
          [attr.r]="(size - stroke) / 2"
          [attr.stroke-dasharray]="arc + ' ' + length"
          [attr.stroke-dashoffset]="-start"
          [style.stroke]="$index < done ? (fillOf(look) ?? 'var(--action)') : fillOf(strokeColorDefault)"
        />
      }
    </svg>
    <span>{{ count }}</span>
  `,
  styles: `
    :host {
      display: inline-grid;
      flex: none;
      place-items: center;
      font-size: var(--text-s);
      font-weight: 600;
    }

    :host > * {
      grid-area: 1 / 1;
    }

    svg {
      stroke: var(--line);
      transform: rotate(-90deg);
    }
  `,
})
export class SegmentCircle extends LumoraUiuxBase {
  /** How many there are to do, and how many are done. */
  @Input() targetTransaction?: number | string;
  @Input() completedTransaction?: number | string;
  /** The ring's length, its thickness and the gap between segments, in pixels. */
  @Input() circumference?: number;
  @Input() strokeWidth?: number | string;
  @Input() spaceDefaultSize?: number;
  /** The colour of segments that are still to do. */
  @Input() strokeColorDefault?: string;
  /** Names it. */
  @Input('progressMeterAria') override aria?: Aria;

  protected readonly fillOf = fillOf;
  protected readonly words = controlWords();

  protected get length(): number {
    return this.circumference || 180;
  }

  protected get stroke(): number {
    return Number(this.strokeWidth) || 6;
  }

  protected get size(): number {
    return this.length / Math.PI + this.stroke;
  }

  /** Where along the ring each begins. */
  protected get segments(): number[] {
    const length = Number(this.targetTransaction) || 0;
    return Array.from({ length }, (_, place) => (place * this.length) / length + this.gap / 2);
  }

  protected get arc(): number {
    return this.length / this.segments.length - this.gap;
  }

  protected get done(): number {
    return Math.min(Number(this.completedTransaction) || 0, this.segments.length);
  }

  protected get count(): string {
    return `${this.done}/${this.segments.length}`;
  }

  private get gap(): number {
    return Number(this.targetTransaction) > 1 ? (this.spaceDefaultSize ?? 2) : 0;
  }
}
