/*
 * Draws a card with a title, a row of doughnut charts and a legend, all from its inputs and
 * without any event of its own. Charts and legend are separate lists that nothing here matches up:
 * a legend row without a colour takes that of its place, so the rows must stand in the order of
 * the segments to agree with them. Settings of the widget reach every chart alike, while the data,
 * the words in the middle and the aria come from each chart's own entry.
 */
import { Component, Input } from '@angular/core';
import { DoughnutChart } from '../../../primitives/charts/doughnut-chart';
import type { Aria } from '../../../primitives/core/aria';
import { seriesColour, type Share } from '../../../primitives/core/series';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

/**
 * One entry of `chartList`. An empty entry is enough for a chart to be placed, because the
 * template passes on its fields without checking them.
 */
export interface Doughnut {
  readonly dataList?: readonly Share[];
  /** The words in its middle. */
  readonly name?: DoughnutChart['contents'];
  /**
   * Used only where the widget's own `doughnutVariation` is missing or empty, as the template
   * joins the two with `||`.
   */
  readonly doughnutVariation?: string;
  readonly doughnutChartAria?: Aria;
}

/**
 * One line of the legend: a bubble, a name and any number of values. The row itself is also handed
 * to `lumoraAria` on the element around the bubble, so its fields double as aria settings there.
 */
interface LegendRow {
  /** Without one it has the colour of its place, like a segment. */
  readonly bubbleColor?: string;
  /**
   * Without a title the name's block is left out, and the values share the width of the row among
   * themselves.
   */
  readonly title?: string;
  /**
   * Set on the name's block and again on the block of each value.
   */
  readonly role?: string;
  /**
   * Reaches the bubble through `lumoraAria`; the template does not bind it on the texts beside it.
   */
  readonly ariaHidden?: boolean | string;
  /**
   * A `variation` is first looked up in `legendVariationObj` and otherwise used as it stands: with
   * `{ share: 'strong' }`, `share` becomes `strong` while `positive` stays `positive`. All values
   * of a row share one hook, numbered by the row.
   */
  readonly dataList?: readonly { readonly value?: string; readonly variation?: string }[];
}

/** Doughnut charts with a title and a legend. */
@Component({
  selector: 'lumora-widget-basic-v2-label-doughnut-chart',
  imports: [basics, DoughnutChart],
  template: `
    <div class="lv-card lumorav2-card-layout" [class]="widgetBackgroundEffect" [lumoraAria]="a11yAria">
      <div class="row" [class]="wrapperClass">
        <lumora-uiux-v2-label *shows="field('bwTitle', 'lbl01')" class="lv-title" [contentValue]="bwTitle" />
        @if (showDoughnut === true) {
          @for (chart of chartList; track $index) {
            <div class="chart" [class]="chartBootstrapClass">
              <lumora-uiux-v2-doughnut-chart
                [variation]="doughnutVariation || chart.doughnutVariation"
                [elementsList]="chart.dataList"
                [contents]="chart.name"
                [doughnutChartAria]="chart.doughnutChartAria"
                [bonusAmtValue]="bonusAmtValue"
                [arcWidth]="arcWidth"
                [defaultCutOutPercent]="defaultCutOutPerchent"
                [maintainAspectRatio]="maintainAspectRatio"
              />
            </div>
          }
        }
        <div class="lv-stack legend" [class]="classes(legendBootstrapClass, legendClass)">
          @for (row of showLegend === true ? legendItemList : []; track $index; let place = $index) {
            <div class="d-flex" [class]="legendContainerCss" [class.lumora-pb-4]="enablePadding && $last">
              <div class="d-flex lumora-align-self" [class]="legendCssClass" [lumoraAria]="row">
                <span class="bubble" [style.background]="seriesColour(row.bubbleColor, place)"></span>
              </div>
              <div class="texts d-flex flex-grow-1" [class]="innerContainerCss">
                @if (row.title) {
                  <div class="name" [class]="legendClassCss" [attr.role]="row.role">
                    <lumora-uiux-v2-label
                      [class]="classes(legendTitleCss, hook('lbl02', place))"
                      [contentValue]="row.title"
                      [variation]="legendVariationObj?.['legendVariationNormalBlack']"
                    />
                  </div>
                }
                @for (entry of row.dataList; track $index) {
                  <div
                    class="figure flex-grow-1"
                    [class]="
                      classes(legendValueMarginClass, legendValueWidthClass, legendValueTextAlignmentClass)
                    "
                    [attr.role]="row.role"
                  >
                    <lumora-uiux-v2-label
                      [class]="classes(legendValueCss, hook('lbl03', place))"
                      [contentValue]="entry.value"
                      [variation]="legendVariationObj?.[entry.variation ?? ''] ?? entry.variation"
                    />
                  </div>
                }
              </div>
            </div>
          }
        </div>
      </div>
    </div>
  `,
  styles: `
    .row {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: var(--space-4);
    }

    .lv-title,
    .legend {
      flex: 1 1 100%;
    }

    .chart {
      flex: 1 1 7rem;
      min-width: 0;
    }

    .legend {
      gap: var(--space-2);
      font-size: var(--text-s);
    }

    .bubble {
      width: var(--space-3);
      height: var(--space-3);
      margin-inline-end: var(--space-2);
      border-radius: 50%;
    }

    .texts {
      gap: var(--space-2);
    }

    /* The room goes to the name, so that the figures of all rows end on one line. */
    .name {
      flex: 100 1 0;
    }

    .figure {
      min-width: 3em;
      font-variant-numeric: tabular-nums;
      text-align: end;
    }
  `,
})
export class DoughnutCardV2 extends LumoraWidgetBase<never> {
  /** The title. */
  @Input() bwTitle?: string;
  /** Further classes of the card, and of the block in it. */
  @Input() widgetBackgroundEffect?: string;
  @Input() wrapperClass?: string;
  /** The charts, which show only on `true` itself. */
  @Input() chartList?: readonly Doughnut[];
  /**
   * A text such as `'true'`, which a plain attribute would give, does not count.
   */
  @Input() showDoughnut?: boolean;
  /** What holds for all of them, whatever each says. */
  @Input() doughnutVariation?: string;
  @Input() bonusAmtValue?: string;
  @Input() arcWidth?: number;
  /**
   * The spelling is part of the widget's interface; the template passes it to the chart's
   * `defaultCutOutPercent`.
   */
  @Input() defaultCutOutPerchent?: number;
  @Input() maintainAspectRatio?: boolean;
  /**
   * Goes on the block around each chart, not on the chart.
   */
  @Input() chartBootstrapClass?: string;
  /** The legend, which shows only on `true` itself. */
  @Input() legendItemList?: readonly LegendRow[];
  /**
   * When it is anything else the template loops over an empty list: the rows go, but the block
   * that holds them stays in the layout.
   */
  @Input() showLegend?: boolean;
  @Input() legendBootstrapClass?: string;
  @Input() legendClass?: string;
  /** Keeps room under its last row. */
  @Input() enablePadding?: boolean;
  /** Further classes of a row, its bubble, its texts, its title and its values. */
  @Input() legendContainerCss?: string;
  /**
   * Sits on the element around the bubble, since the bubble itself has only its fixed class and
   * its colour.
   */
  @Input() legendCssClass?: string;
  @Input() innerContainerCss?: string;
  @Input() legendClassCss?: string;
  /**
   * Sits on the label, next to the hook `lbl02`, whereas `legendClassCss` sits on the block around
   * it.
   */
  @Input() legendTitleCss?: string;
  /**
   * Sits on the label of a value; the margin, width and alignment classes below go on the block
   * around it.
   */
  @Input() legendValueCss?: string;
  @Input() legendValueMarginClass?: string;
  @Input() legendValueWidthClass?: string;
  @Input() legendValueTextAlignmentClass?: string;
  /** Variations under names that values can use. The titles have that of `legendVariationNormalBlack`. */
  @Input() legendVariationObj?: Readonly<Record<string, string | undefined>>;

  protected override readonly hookKey = 'label-doughnut-chart';
  /**
   * A template reaches only members of its class, so the imported function has to be held here for
   * the bubbles to call it.
   */
  protected readonly seriesColour = seriesColour;
}
