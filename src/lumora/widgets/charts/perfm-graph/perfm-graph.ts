/*
 * Shows a value with its change, the extremes of a period, a choice of periods, a line chart and
 * chips. New `chartData` passes through `lvDataChange`, which turns it into a `plan` or into none;
 * the template then picks one thing for the chart's place, in the order message, failed library,
 * canvas, and nothing while loading. A tap on a period only marks and reports it, so the chart
 * stays as it is until other `chartData` comes in. Words are looked up by `lang`, and the choice
 * of chips is read from the chips themselves.
 */
import { Component, inject, Input, signal, ViewChild } from '@angular/core';
import { BlockFailure } from '../../../primitives/block-failure/block-failure';
import { ChartCanvas, type ChartPlan } from '../../../primitives/charts/chart-canvas';
import { LineChartLegend } from '../../../primitives/charts/line-chart-legend';
import type { Chip } from '../../../primitives/chips/chips';
import type { Aria } from '../../../primitives/core/aria';
import type { Changes } from '../../../primitives/core/changes';
import type { Selection } from '../../../primitives/core/selection';
import { isPlaceholder } from '../../../primitives/core/uiux-base';
import type { UiuxActionEvent } from '../../../primitives/directives/action-event';
import { EngineTexts } from '../../../texts';
import { ChipsV2 } from '../../choices/chips-v2/chips-v2';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';
import { type Course, linePlan } from './line-plan';

/**
 * Values keyed by language code. A lookup gives `undefined` for a language that is missing, with
 * no step to another language.
 */
type ByLanguage<Value = string> = Readonly<Record<string, Value | undefined>>;

/**
 * The two captions are found through the `caption` keys in `extremes`, so a key renamed here must
 * be renamed there too.
 */
interface GraphTexts {
  readonly txt_TRScreenLow?: ByLanguage;
  readonly txt_TRScreenHIgh?: ByLanguage;
  /** Says why there is no chart. */
  readonly errorMsg?: ByLanguage;
}

/** How a value has moved over a period that the customer chooses, in both generations. */
@Component({
  selector: 'lumora-widget-basic-v2-perfm-graph, lumora-widget-basic-perfm-graph',
  imports: [basics, BlockFailure, ChartCanvas, ChipsV2, LineChartLegend],
  template: `
    <div class="lv-stack whole" [lumoraAria]="a11yAria">
      <div class="lv-stack">
        @if (has('title') || has('icon')) {
          <div class="lv-cluster">
            <lumora-uiux-v2-label
              *shows="field('title', '', { aria: 'titleAria' })"
              class="lv-title"
              [contentValue]="title"
              [variation]="titleVariation"
            />
            <lumora-uiux-v2-image-loader-component
              *shows="field('icon', 'ldr1', { aria: 'iconAria' })"
              class="lumorav2-lbl-icon-container"
              [class]="iconCssClass"
              [src]="icon"
              [variation]="iconSize ?? 'small'"
              [color]="iconColor ?? 'tap'"
              [isTouchTargetSupport]="true"
              [taps]="tap('iconClicked', 'ldr1')"
            />
          </div>
        }
        <lumora-uiux-v2-label
          *shows="field('value', '', { aria: 'valueAria' })"
          class="lv-figure"
          [class]="ValueCssClass"
          [contentValue]="value"
          [variation]="valueVariation ?? 'primary'"
        />
        <lumora-uiux-v2-label
          *shows="field('subValue', '', { aria: 'subValueAria' })"
          [class]="subValueCssClass"
          [contentValue]="subValue"
          [variation]="subValueVariation"
        />
        <lumora-uiux-v2-label
          *shows="field('desc', '', { aria: 'descAria' })"
          class="lv-note"
          [class]="descCssClass"
          [contentValue]="desc"
          [variation]="descVariation"
        />
      </div>

      @if (content && showLowValue && showHighestValue) {
        <div class="extremes">
          @for (end of extremes; track end.name) {
            <div>
              <lumora-uiux-v2-label
                class="lv-note"
                [contentValue]="content[end.caption]?.[lang]"
                [labelAria]="captionAria(end.captionAria)"
              />
              <lumora-uiux-v2-label
                class="lv-figure"
                [contentValue]="this[end.name]"
                [labelAria]="ariaOf(end.name + 'Aria')"
              />
            </div>
          }
        </div>
      }

      <div class="lv-stack whole" [class.lv-box]="showGraphBackgroud" [class.spread]="spreadGraph">
        @if (isGiven && showOptions) {
          <div class="periods">
            @for (option of yearOptionFor; track $index) {
              <lumora-uiux-v2-label
                class="lumora-graph-navibar-option lvq-attr-bw-perfm-lbl1"
                [class]="hook('graph-option', $index)"
                [class.selected]="option === selected"
                [attr.aria-current]="option === selected"
                [contentValue]="optionVals?.[$index]?.[lang]"
                [labelAria]="optionAria?.[$index]?.[lang]"
                [lumoraUiuxActionClickDisable]="mutes('lbl1')"
                (lumoraUiuxActionClick)="itemClicked($event, option)"
              />
            }
          </div>
        }
        <div class="chart" [class]="chartCanvasCntr" [class.shimmer]="isLoading">
          @if (hasFailed) {
            <lumora-uiux-v2-label
              class="lv-note failure"
              role="status"
              [contentValue]="content?.errorMsg?.[lang] ?? texts().Txt_NoChart"
            />
          } @else if (lacksLibrary()) {
            <lumora-block-failure (retry)="lacksLibrary.set(false)" />
          } @else if (plan && !isLoading) {
            <canvas
              class="lvq-attr-bw-perfm-graph-chart"
              [class]="isKESLVariation ? 'lumora-chart-canvas-kesl' : 'lumora-chart-canvas'"
              [attr.id]="canvasId"
              [lumoraChart]="plan"
              [lumoraAria]="chartAria"
              (chartFailed)="lacksLibrary.set(true)"
            ></canvas>
          }
        </div>
        @if (chartData?.lines; as lines) {
          @if (lines.length > 1 && !hasFailed) {
            <lumora-uiux-v2-line-chart-legend [lineChartLegend]="lines" />
          }
        }
      </div>

      <div class="lv-stack">
        <lumora-uiux-v2-label
          *shows="field('titleChip', '', { aria: 'titleChipAria' })"
          class="lv-note"
          [contentValue]="titleChip"
          [variation]="chipTitleVariation"
        />
        @if (chipOptions?.length) {
          <lumora-widget-basic-v2-chips
            [class]="chipCssClass"
            [options]="chipOptions"
            [variation]="chipsVariation"
            [layoutVariation]="chipsLayoutVariation"
            [isChoiceChip]="isChoiceChip"
            [state]="stateOf('chipOptions')"
            [a11yAria]="{ ariaLabel: titleChip }"
            (dataFromChips)="report('selectionUpdated', undefined, $event)"
          />
        }
      </div>
    </div>
  `,
  styles: `
    .whole {
      gap: var(--space-3);
    }

    .extremes {
      display: flex;
      justify-content: space-between;
    }

    .extremes > :last-child {
      text-align: end;
    }

    .periods {
      display: flex;
      gap: var(--space-1);
    }

    .periods > .lumora-graph-navibar-option {
      flex: 1;
      padding-block: var(--space-3);
      border-radius: var(--radius-l);
      color: var(--ink-soft);
      font-size: var(--text-s);
      font-weight: 600;
      text-align: center;
    }

    .periods > .selected {
      background: var(--action);
      color: var(--on-action);
    }

    .chart {
      position: relative;
      height: 11rem;
    }

    .chart:has(.lumora-chart-canvas-kesl) {
      height: 16rem;
    }

    .spread {
      margin-inline: calc(-1 * var(--space-4));
      border-radius: 0;
    }

    .spread:not(.lv-box) > :not(.chart) {
      margin-inline: var(--space-4);
    }

    lumora-block-failure {
      height: 100%;
    }

    .chart > .failure {
      display: grid;
      height: 100%;
      place-items: center;
      text-align: center;
    }
  `,
})
export class PerfmGraph extends LumoraWidgetBase<'iconClicked' | 'itemClicked' | 'selectionUpdated'> {
  /** The title, and the icon behind it. */
  @Input() title?: string;
  @Input() titleVariation?: string;
  /**
   * Shows without a title as well, and reports `iconClicked` when tapped.
   */
  @Input() icon?: string;
  /**
   * `small` if not given. The default is set with `??`, so an empty text is passed on as it is.
   */
  @Input() iconSize?: string;
  @Input() iconColor?: string;
  @Input() iconCssClass?: string;
  /** Where the value stands now, and how it has changed. */
  @Input() value?: string;
  /**
   * `primary` if not given.
   */
  @Input() valueVariation?: string;
  @Input() ValueCssClass?: string;
  @Input() subValue?: string;
  @Input() subValueVariation?: string;
  @Input() subValueCssClass?: string;
  @Input() desc?: string;
  @Input() descVariation?: string;
  @Input() descCssClass?: string;
  /** The widget's words, and the language in which they and the periods are shown. */
  @Input() content?: GraphTexts;
  /**
   * Has to match the keys in `content`, `optionVals` and `optionAria`. With `pl`, a period that
   * has only `{ en: 'Month' }` is drawn without words.
   */
  @Input() lang = 'en';
  /** The lowest and the highest value of the period. They show together or not at all. */
  @Input() low?: string;
  @Input() high?: string;
  /**
   * Both flags have to be set, and `content` has to be there, since the captions come from it.
   */
  @Input() showLowValue?: boolean;
  @Input() showHighestValue?: boolean;
  /** The periods, the words of each, and the chosen one. */
  @Input() yearOptionFor?: readonly string[];
  /**
   * Belongs to `yearOptionFor` by place: the second entry here names the second period there.
   */
  @Input() optionVals?: readonly ByLanguage[];
  /**
   * Matched by place and language in the same way as `optionVals`.
   */
  @Input() optionAria?: readonly ByLanguage<Aria>[];
  /**
   * Holds an entry of `yearOptionFor`, not its words. Each period is compared with it by `===`, so
   * an entry that occurs twice would be marked twice.
   */
  @Input() selected?: string;
  /**
   * Even when this is on, the periods wait until `isGiven`.
   */
  @Input() showOptions?: boolean = true;
  /** What is drawn. */
  @Input() chartData?: Partial<Course>;
  @Input() canvasId?: string;
  @Input() chartCanvasCntr = 'lumora-chart-container';
  /** The chart has a ground; reaches the screen's edges; is as high as on the desktop site. */
  @Input() showGraphBackgroud?: boolean;
  /**
   * Negative side margins widen the block; without a ground, its other parts get the same margin
   * back, so that only the chart runs to the edge.
   */
  @Input() spreadGraph?: boolean;
  /**
   * Changes the class of the canvas, and the styles raise the place from 11rem to 16rem where they
   * find that class.
   */
  @Input() isKESLVariation?: boolean;
  /** The message takes the chart's place. Unless this says otherwise, it does where there is nothing to draw. */
  @Input() showErrorMsg?: boolean;
  /** The chips under the chart, and their title. */
  @Input() titleChip?: string;
  @Input() chipTitleVariation?: string;
  /**
   * An empty list draws no chips. A choice among them is passed on as `selectionUpdated`.
   */
  @Input() chipOptions?: readonly Chip[];
  @Input() chipsVariation?: string;
  @Input() chipsLayoutVariation?: string;
  @Input() isChoiceChip?: boolean;
  @Input() chipCssClass?: string;

  /**
   * Present only while the template draws the chips, hence optional.
   */
  @ViewChild(ChipsV2) private readonly chips?: ChipsV2;

  protected override readonly hookKey = 'perfm';
  /**
   * The same keys stand in the template: `ldr1` in the icon's `tap` and `lbl1` in the `mutes` of
   * the periods. They have to change together.
   */
  protected override readonly builtInTaps = ['ldr1', 'lbl1'];
  /**
   * Called in the template for the message that stands in when `content` has no `errorMsg` in the
   * language.
   */
  protected readonly texts = inject(EngineTexts).current;
  /**
   * Each entry ties together an input, its caption and the caption's aria; the value's own aria is
   * found under the name plus `Aria`, such as `lowAria`. `as const` keeps the names literal, which
   * lets the template index the widget and `content` with them. The order counts too: the styles
   * align the last one to the end.
   */
  protected readonly extremes = [
    { name: 'low', caption: 'txt_TRScreenLow', captionAria: 'txt_TRScreenLowAria' },
    { name: 'high', caption: 'txt_TRScreenHIgh', captionAria: 'txt_TRScreenHIghAria' },
  ] as const;
  /** Kept, because each new plan moves the chart. */
  protected plan?: ChartPlan;
  /**
   * Set when the canvas reports `chartFailed`, which replaces the canvas with the failure block. A
   * retry clears it, and the canvas is then created afresh and tries again.
   */
  protected readonly lacksLibrary = signal(false);

  /** What the customer has chosen of the chips that show. */
  get selection(): Selection | undefined {
    // `undefined` while no chips are drawn.
    return this.chips?.selection;
  }

  /**
   * True if the whole widget waits or `chartData` alone does. It also keeps a plan that is already
   * there from being drawn.
   */
  protected get isLoading(): boolean {
    return Boolean(this.shimmerStatus) || isPlaceholder(this.stateOf('chartData'));
  }

  /** Until then its place is empty. */
  protected get isGiven(): boolean {
    // An empty `content` object counts as given, so a widget with texts but no data shows the
    // message and not a blank.
    return Boolean(this.content ?? this.chartData);
  }

  protected get hasFailed(): boolean {
    // `showErrorMsg` has three states: `true` puts the message over a chart that could be drawn,
    // `false` holds it back even without a plan and leaves the place empty, and when it is not set
    // the lack of a plan decides.
    return this.isGiven && !this.isLoading && (this.showErrorMsg ?? !this.plan);
  }

  /** Without a name the chart is decoration: the figures around it say what matters. */
  protected get chartAria(): Aria {
    const aria = this.ariaOf('chartAria');
    // The role comes before the spread, so that a role in the given aria replaces `img`. Without a
    // label, whatever else was given is dropped and the canvas is hidden from assistive
    // technology.
    return aria?.ariaLabel ? { role: 'img', ...aria } : { ariaHidden: true };
  }

  /**
   * Keeps `plan` in step with `chartData`. It is the only place that sets the plan, so code that
   * needs another chart has to go through the input.
   */
  override lvDataChange(changes: Changes): void {
    // Without this check a change of any other input, such as `lang`, would make a new plan and
    // move the chart again.
    if (!changes['chartData']) return;
    // The empty object covers `chartData` being taken away: there are no lines then, and the old
    // plan is dropped.
    const { labels, lines, scale } = this.chartData ?? {};
    // New data gets a fresh try at the library, even if the last try failed.
    this.lacksLibrary.set(false);
    // Served pages write an empty text for a list that they lack.
    const hasValues = lines?.length && lines.some(({ values }) => values?.some((value) => value !== null));
    // One value in one line is enough, and 0 counts as a value: `[null, 0]` gives a plan, `[null,
    // null]` does not. `undefined` matters here, since `hasFailed` and the template both read it
    // as nothing to draw.
    this.plan = hasValues ? linePlan({ labels: labels ?? [], lines, scale }) : undefined;
  }

  /**
   * The aria of a caption is kept by language under its key, unlike that of the values, which
   * `ariaOf` gives directly. If the key or the language is missing, the result is `undefined`.
   */
  protected captionAria(key: string): Aria | undefined {
    return this.ariasOf(key)?.[this.lang] as Aria | undefined;
  }

  /**
   * A tap on the period that is already chosen is reported again, as nothing here compares the
   * two.
   */
  protected itemClicked(tap: UiuxActionEvent, option: string): void {
    // Set before the report, so that a listener which reads the widget finds the new choice.
    this.selected = option;
    this.report('itemClicked', tap, option);
  }
}
