/*
 * Draws the tracker's rate as a bar on the way to the target rate. meterOf does the arithmetic
 * once per rendering, and the template only places its results: one span for the activities and,
 * with tactical interest, a second one for the bonus, plus a label above the end of the bar and a
 * legend. When meterOf gives nothing, the whole meter is left out.
 */
import { Component, inject, Input } from '@angular/core';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { meterOf, percent } from '../booster';
import type { BoosterTracker } from '../records';
import type { Texts } from '../texts';

/** How near the customer's rate is to the best one, and where it will be next month. */
@Component({
  selector: 'hysa-progress-meter',
  imports: [controls],
  template: `
    @if (meterOf(tracker); as meter) {
      @if (meter.hasTacticalInterest) {
        <div class="tooltip" [class.hidden]="meter.totalBarWidth > 85" [style.left.%]="meter.totalBarWidth">
          {{ percent(meter.totalBarValue, utils, texts) }}
        </div>
      }
      <div class="bar" [class.full]="meter.totalBarWidth === 100">
        <span [style.width.%]="meter.activityValue"></span>
        @if (meter.hasTacticalInterest) {
          <span class="bonus" [style.width.%]="meter.totalBarWidth - meter.activityValue"></span>
        }
      </div>
      <p>
        @if (meter.hasTacticalInterest) {
          <span class="legend">{{ texts.Txt_Legend_NextMonthRate }}</span>
          <span class="legend bonus">{{ texts.Txt_Legend_BonusRate }}</span>
        }
        <span class="target">
          <line-icon name="star" />
          {{ fillIn(texts.Txt_Target, { rate: percent(tracker.targetInterestRate, utils, texts) }) }}
        </span>
      </p>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-2);
    }

    .tooltip {
      position: relative;
      justify-self: start;
      translate: -50%;
      font-size: var(--text-s);
      font-weight: 600;
    }

    .hidden {
      visibility: hidden;
    }

    .bar {
      display: flex;
      overflow: hidden;
      height: 0.75rem;
      border-radius: var(--radius-s);
      background: var(--line);

      > span {
        background: var(--action);
      }

      > .bonus {
        background: var(--series-2);
      }
    }

    p {
      display: flex;
      flex-wrap: wrap;
      gap: var(--space-1) var(--space-4);
      color: var(--ink-soft);
      font-size: var(--text-s);
    }

    .legend::before {
      content: '';
      display: inline-block;
      width: 0.75em;
      height: 0.75em;
      margin-inline-end: var(--space-2);
      border-radius: 50%;
      background: var(--action);
    }

    .legend.bonus::before {
      background: var(--series-2);
    }

    .target {
      display: flex;
      align-items: center;
      gap: var(--space-1);
      margin-inline-start: auto;
    }
  `,
})
export class HysaProgressMeterComponent {
  protected readonly utils = inject(AppUtils);
  /**
   * The bonus span is the difference of two widths: with totalBarWidth at 70 and activityValue at
   * 45, it takes 25 percent and the bar ends at 70. The label is centred on that same 70. Above 85
   * it is made invisible, as it could run over the right edge, but it keeps its space, so the bar
   * doesn't jump.
   */
  protected readonly meterOf = meterOf;
  /**
   * Formats the label and the target in the same way; the label takes totalBarValue, a rate, and
   * not totalBarWidth, which is a position.
   */
  protected readonly percent = percent;
  protected readonly fillIn = fillIn;
  @Input({ required: true }) tracker!: BoosterTracker;
  /**
   * Given by the parent already loaded, so the meter has no waiting state of its own.
   */
  @Input({ required: true }) texts!: Texts['hysaContents'];
}
