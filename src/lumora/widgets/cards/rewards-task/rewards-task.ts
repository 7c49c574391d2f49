/*
 * Draws a progress ring beside a product name, a task description and four captions. A truthy
 * targetTransaction picks the segment circle, which also gets the completed count; otherwise the
 * meter shows the percentage. The variation is turned into a small record of ring settings, while
 * the layout decides whether the captions sit in a grid of two columns. The whole body is a single
 * tap target that reports actionClicked without data of its own.
 */
import { Component, Input } from '@angular/core';
import type { Percent } from '../../../primitives/core/percent';
import { vocabulary } from '../../../primitives/core/variations';
import { ProgressMeter } from '../../../primitives/progress-meter/progress-meter';
import { SegmentCircle } from '../../../primitives/progress-meter/segment-circle';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

/**
 * What a variation changes in the ring. The class and the stroke width reach both rings,
 * textSizeCss only the percentage meter, and strokeColorDefault only the segment circle.
 */
interface RingLook {
  readonly progressClass?: string;
  readonly strokeWidth?: number;
  readonly textSizeCss?: string;
  readonly strokeColorDefault?: string;
}

/**
 * No entry fills in all the settings, and the ring gets undefined for the rest: "thin" sets a
 * width of 3 and a text class, but no colour and no progress class.
 */
const lookOf = vocabulary<RingLook>({
  thin: { strokeWidth: 3, textSizeCss: 'lumora-font-normal' },
  thick: { strokeWidth: 9, textSizeCss: 'lumora-font-bold' },
  grey: { strokeColorDefault: 'white' },
  expired: { progressClass: 'lumora-opacity' },
});

/**
 * How far a task has got: as a share, or payment by payment. Variations: "thin", "thick", "expired".
 * The layout "rows" puts the two captions side by side.
 */
@Component({
  selector: 'lumora-widget-basic-basic-rewards-task',
  imports: [basics, ProgressMeter, SegmentCircle],
  template: `
    <div
      class="lv-row lv-body"
      [class]="cssClass"
      [class.flex-row-reverse]="showRight"
      [lumoraAria]="a11yAria"
      [taps]="tap('actionClicked', undefined, undefined)"
    >
      @if (targetTransaction) {
        <lumora-uiux-progress-segment-circle
          class="lvq-attr-basic-rewards-task-progress-segment-circle"
          [class]="cssVariation.progressClass"
          [circumference]="segmentCircumference"
          [spaceDefaultSize]="2"
          [strokeWidth]="strokeWidth ?? cssVariation.strokeWidth"
          [targetTransaction]="targetTransaction"
          [completedTransaction]="completedTransaction"
          [strokeColorDefault]="cssVariation.strokeColorDefault"
        />
      } @else {
        <lumora-uiux-progress-meter
          *shows="field('circularProgessBarPercent', 'lvq-attr-basic-rewards-task-progress-meter')"
          class="lvq-progress-meter"
          [class]="cssVariation.progressClass"
          [meterPercent]="circularProgessBarPercent"
          [progressRadius]="circularProgressRadius ?? 32"
          [strokeWidth]="cssVariation.strokeWidth"
          [textSizeCss]="cssVariation.textSizeCss"
        />
      }
      <div class="lv-stack lv-fill">
        <lumora-uiux-label *shows="field('productType')" class="lv-note" [contentValue]="productType" />
        <lumora-uiux-label
          *shows="field('desc')"
          class="lv-title"
          [contentValue]="desc"
          [enableHtml]="enableHtml"
        />
        <div
          class="texts flex-grow-1 flex-column"
          [class]="labelClass"
          [class.lvq-progress-meter]="circularProgessBarPercent"
        >
          @for (name of texts; track name) {
            <lumora-uiux-label
              *shows="field(name, 'lvq-attr-basic-rewards-task-lbl' + ($index + 1))"
              [class]="$even ? 'lv-note' : 'lv-figure'"
              [style.grid-area]="inRows ? name : null"
              [contentValue]="this[name]"
            />
          }
        </div>
      </div>
    </div>
  `,
  styles: `
    .lv-row {
      gap: var(--space-4);
    }

    :host([data-layout*='rows']) .texts {
      display: grid;
      grid-template: 'remainingLabel timeLabel' 'remainingValue timeValue' / 1fr 1fr;
      column-gap: var(--space-3);
    }
  `,
})
export class RewardsTask extends LumoraWidgetBase<'actionClicked'> {
  /** The share that is done, and the size of its ring. */
  @Input() circularProgessBarPercent?: Percent;
  /**
   * Read by the percentage meter only, where a missing value becomes 32. A radius of 0 is kept,
   * since ?? replaces only null and undefined.
   */
  @Input() circularProgressRadius?: number | string;
  /** With a target the ring has a segment for each payment. */
  @Input() targetTransaction?: number | string;
  /**
   * Has no effect without a target, because only the segment circle reads it.
   */
  @Input() completedTransaction?: number | string;
  /**
   * Read by the segment circle only; the meter is sized by circularProgressRadius.
   */
  @Input() segmentCircumference?: number;
  /**
   * Read by the segment circle only, where it wins over the variation: 5 together with "thick"
   * gives 5, not 9. The percentage meter takes its width from the variation alone.
   */
  @Input() strokeWidth?: number | string;
  /** The ring stands behind the texts. */
  @Input() showRight?: boolean;
  /** The product that it is about, and the task, which may be markup. */
  @Input() productType?: string;
  @Input() desc?: string;
  /**
   * Passed to the label of desc only; the product and the captions do not get it.
   */
  @Input() enableHtml?: boolean;
  /** What remains to be done, and the time for it. */
  @Input() remainingLabel?: string;
  /**
   * Shown as given, and not derived from the target or the share.
   */
  @Input() remainingValue?: string;
  @Input() timeLabel?: string;
  @Input() timeValue?: string;
  /**
   * Goes on the block around the captions, not on each of them.
   */
  @Input() labelClass?: string;
  /** Further classes of the whole. */
  @Input() cssClass?: string;

  /**
   * The order counts: even places are drawn as notes and odd ones as figures, and the place plus
   * one ends the hook, so timeLabel at index 2 is a note with lbl3. Each name must also match an
   * input, which the template reads as this[name], and an area in the grid-template style.
   */
  protected readonly texts = ['remainingLabel', 'remainingValue', 'timeLabel', 'timeValue'] as const;

  protected get cssVariation(): RingLook {
    // The empty record lets the template read its settings even when the lookup finds nothing;
    // each of them is then undefined.
    return lookOf(this.variation) ?? {};
  }

  protected get inRows(): boolean {
    // Has to agree with the data-layout selector in the styles, because the areas that the
    // captions name exist only in that grid. Without a layout the result is false and no area is
    // set.
    return Boolean(this.layoutVariation?.includes('rows'));
  }
}
