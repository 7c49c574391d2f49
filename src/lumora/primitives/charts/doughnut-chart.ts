import { Component, Input, signal } from '@angular/core';
import { controlWords } from '#core/controls/words';
import { BlockFailure } from '../block-failure/block-failure';
import { type Aria, AriaAttributes } from '../core/aria';
import type { Changes } from '../core/changes';
import { inWords, seriesColour, type Share, sizeOf } from '../core/series';
import { LumoraUiuxBase } from '../core/uiux-base';
import { vocabulary } from '../core/variations';
import { Icon } from '../icon/icon';
import { Label } from '../label/label';
import { ChartCanvas, type ChartPlan } from './chart-canvas';
import { type Focus, poseOf } from './ring';

const widthOf = vocabulary({ small: '4.5rem', medium: '10rem' });
const isSmall = vocabulary({ small: true });

/** Shares of a whole around a few words. Variations: `medium`, and `small`, which has no room for the words. */
@Component({
  selector: 'lumora-uiux-v2-doughnut-chart',
  imports: [AriaAttributes, BlockFailure, ChartCanvas, Icon, Label],
  template: `
    <div class="lumorav2-donut-chart" [class]="chartCssClass" [style.width]="width">
      @if (shimmers) {
        <span class="shimmer"></span>
      } @else {
        @if (hasFailed()) {
          <span class="blank" [lumoraAria]="attributes"></span>
        } @else {
          <div class="picture">
            <canvas
              updateMode="active"
              [lumoraChart]="plan()"
              [lumoraAria]="attributes"
              (chartFailed)="hasFailed.set(true)"
            ></canvas>
          </div>
        }
        @if (!isSmallChart) {
          <div class="centre" [style.width.%]="cutOut - 5">
            <lumora-uiux-v2-label
              [contentValue]="contents?.[0]"
              [variation]="contentVariation ?? 'small-neutral'"
            />
            <lumora-uiux-v2-label class="lv-figure" [class]="contentFontCss" [contentValue]="contents?.[1]" />
            @if (bonusAmtValue) {
              <lumora-uiux-v2-label variation="tiny-strong-positive" [contentValue]="bonusAmtValue" />
            }
            @if (contents?.[3]; as tag) {
              <lumora-uiux-v2-label
                [contentValue]="tag"
                [variation]="contentTagVariation ?? 'tiny-neutral'"
              />
            }
          </div>
        }
        @if (isCompeleteStatus) {
          <lumora-uiux-v2-image-loader-component
            src="c-success"
            color="positive"
            [class.corner]="!isSmallChart"
            [svgAria]="{ ariaLabel: words().Lbl_Done }"
          />
        }
      }
    </div>
    @if (hasFailed() && !isSmallChart) {
      <lumora-block-failure (retry)="hasFailed.set(false)" />
    }
  `,
  styles: `
    :host {
      display: block;
    }

    .lumorav2-donut-chart {
      position: relative;
      display: grid;
      place-items: center;
      width: 14rem;
      max-width: 100%;
      margin-inline: auto;
      aspect-ratio: 1;
    }

    .picture,
    .blank,
    .shimmer {
      position: absolute;
      inset: 0;
    }

    .blank,
    .shimmer {
      border-radius: 50%;
      background: var(--line);
      -webkit-mask: radial-gradient(closest-side, transparent 65%, black 66%);
      mask: radial-gradient(closest-side, transparent 65%, black 66%);
    }

    .centre {
      position: relative;
      text-align: center;
    }

    .corner {
      position: absolute;
      right: 0;
      bottom: 0;
    }
  `,
})
export class DoughnutChart extends LumoraUiuxBase {
  /** The segments. */
  @Input() elementsList?: readonly Share[];
  /** In the middle: a caption, a figure and, as the fourth entry, a remark. */
  @Input() contents?: readonly (string | undefined)[];
  /** The looks of those three. */
  @Input() contentVariation?: string;
  @Input() contentFontCss?: string;
  @Input() contentTagVariation?: string;
  /** Stands under the figure. */
  @Input() bonusAmtValue?: string;
  /** The gap between segments, in pixels. */
  @Input() arcWidth?: number;
  /** The hole, in percent of the radius. */
  @Input() defaultCutOutPercent?: number;
  /** Passed to the library; the chart's box is square either way. */
  @Input() maintainAspectRatio?: boolean;
  /** Brings the segment of this label forward; if there is none, all are dimmed. */
  @Input() selectedElementLabel?: string;
  /** A mark says that the goal is reached. */
  @Input() isCompeleteStatus?: boolean;
  /** Further classes of its box. */
  @Input() chartCssClass?: string;
  /** Without a name the segments are read out. */
  @Input('doughnutChartAria') override aria?: Aria;

  protected override readonly defaultVariation = 'lumora-doughtnut-full-size-overdue';
  protected readonly words = controlWords();
  protected readonly hasFailed = signal(false);
  private focus: Focus = 'none';
  protected readonly plan = signal(this.planNow());

  protected get width(): string | undefined {
    return widthOf(this.look);
  }

  protected get isSmallChart(): boolean {
    return Boolean(isSmall(this.look));
  }

  protected get cutOut(): number {
    return this.defaultCutOutPercent ?? 65;
  }

  protected get attributes(): Aria {
    const ariaLabel = this.aria?.ariaLabel || inWords(this.elementsList);
    return ariaLabel ? { role: 'img', ...this.aria, ariaLabel } : { ariaHidden: true };
  }

  protected override lvOnChanges(changes: Changes): void {
    if (changes['selectedElementLabel'] || changes['elementsList']) {
      const place = this.elementsList?.findIndex(({ label }) => label === this.selectedElementLabel) ?? -1;
      this.focus = !this.selectedElementLabel ? 'none' : place < 0 ? 'missing' : place;
    }
    this.plan.set(this.planNow());
  }

  private planNow(): ChartPlan {
    return (paint) => {
      const given = this.elementsList ?? [];
      const sizes = given.map(sizeOf);
      const { cutOut, rotation, opacities } = poseOf(sizes, this.focus, this.cutOut);
      const colours = given.map(({ color }, place) => paint(seriesColour(color, place), opacities[place]));
      const parts = sizes.filter(Boolean).length;
      // Of nothing there is still a ring, and one alone has no seam.
      const dataset = {
        data: parts ? sizes : [1],
        backgroundColor: parts ? colours : [paint('var(--line)')],
        borderWidth: parts > 1 ? (this.arcWidth ?? (this.isSmallChart ? 2 : 5)) : 0,
        borderColor: paint('var(--paper)'),
      };
      // An "active" change is drawn in the colours for hovering, which the library would otherwise make up.
      const active = { hoverBackgroundColor: dataset.backgroundColor, hoverBorderColor: dataset.borderColor };
      return {
        type: 'doughnut',
        data: { datasets: [{ ...dataset, ...active }] },
        options: {
          cutout: `${cutOut}%`,
          rotation,
          maintainAspectRatio: Boolean(this.maintainAspectRatio),
          events: [],
        },
      };
    };
  }
}
