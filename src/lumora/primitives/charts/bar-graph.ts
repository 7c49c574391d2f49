/*
 * Draws a row of upright bars scaled to the largest, and keeps the place of the chosen one in
 * `chosen`. The template takes its bars from `bars`, which gives placeholders while it shimmers,
 * and hands each one's `shareOf` to the style sheet as the height. A click goes through `choose`,
 * which marks the bar and then tells the parent. New bars or a new preselection set `chosen` back
 * through `lvOnChanges`, so the parent's inputs win over an earlier click.
 */
import { Component, EventEmitter, Input, Output } from '@angular/core';
import type { Aria } from '../core/aria';
import type { Changes } from '../core/changes';
import { type Share, sizeOf } from '../core/series';
import { LumoraUiuxBase } from '../core/uiux-base';
import { fillOf, vocabulary } from '../core/variations';
import { Label } from '../label/label';

/** Its tooltip says `displayValue` under `tooltipText`. */
export interface Bar extends Share {
  /**
   * The tooltip shows only if `displayValue` is there too. A screen reader hears this text before
   * the value, or the label where it is not given.
   */
  readonly tooltipText?: string;
}

/**
 * Either word gives the same look.
 */
const isRounded = vocabulary({ rounded: true, round: true });
/**
 * Without `displayValue` and `tooltipText`, they open no tooltip, even if a place is already
 * preselected while it shimmers.
 */
const placeholders: readonly Bar[] = [3, 5, 4, 6, 2, 4].map((value) => ({ value }));

/** Upright bars, of which one can be chosen. Square ones tell of it in a tooltip, `rounded` ones in a plain line. */
@Component({
  selector: 'lumora-uiux-v2-bar-graph',
  imports: [Label],
  template: `
    <div
      class="lv-bar-graph-container lvq-attr-bargraph"
      role="group"
      [class]="customerSegment"
      [class.rounded]="isRoundedBars"
      [attr.aria-label]="aria?.ariaLabel"
    >
      <div class="above" aria-hidden="true">
        @let bar = bars[chosen];
        @if (bar?.displayValue && bar?.tooltipText) {
          <div
            [class]="isRoundedBars ? 'caption' : 'tooltip'"
            [style.--at]="100 * ((chosen + 0.5) / bars.length) + '%'"
          >
            <lumora-uiux-v2-label
              [contentValue]="bar?.tooltipText"
              [variation]="toolTipTaglineVariation ?? 'tiny'"
            />
            <lumora-uiux-v2-label
              [contentValue]="bar?.displayValue"
              [variation]="tooltipTextVariation ?? 'strong'"
            />
          </div>
        }
      </div>
      <div class="bars" [style.--lines]="getGridLineNo" [class.lined]="getGridLineNo">
        @for (bar of bars; track $index) {
          @if (shimmers) {
            <span class="column"
              ><span class="bar shimmer" [style.--share]="shareOf(bar)"></span><span></span
            ></span>
          } @else {
            <button
              type="button"
              class="column"
              [attr.aria-pressed]="$index === chosen"
              [attr.aria-label]="(bar.tooltipText ?? bar.label ?? '') + ' ' + (bar.displayValue ?? bar.value)"
              (click)="choose(bar, $index)"
            >
              <span
                class="bar"
                [style.--share]="shareOf(bar)"
                [style.color]="fillOf(bar.color ?? look)"
              ></span>
              <span>{{ bar.label }}</span>
            </button>
          }
        }
      </div>
    </div>
  `,
  styles: `
    :host {
      --plot: 8rem;
      display: block;
    }

    .above {
      display: flex;
      min-height: 3.75rem;
      align-items: flex-start;
    }

    /* It moves back by the share of its own width at which its bar stands, so it never leaves the graph. */
    .tooltip {
      position: relative;
      left: var(--at);
      padding: var(--space-1) var(--space-3);
      border-radius: var(--radius-s);
      background: var(--brand);
      color: var(--on-action);
      translate: calc(-1 * var(--at));
    }

    .tooltip::after {
      content: '';
      position: absolute;
      top: 100%;
      left: calc(var(--at) - 5px);
      border: 5px solid transparent;
      border-top-color: var(--brand);
    }

    .bars {
      display: flex;
    }

    .lined {
      background: repeating-linear-gradient(
          var(--line) 0 1px,
          transparent 1px calc(var(--plot) / var(--lines))
        )
        top / 100% calc(var(--plot) + 1px) no-repeat;
    }

    .column {
      display: grid;
      flex: 1;
      grid-template: var(--plot) 1.5rem / minmax(0, 1fr);
      place-items: end center;
      min-width: 0;
      padding: 0;
      border: 0;
      background: none;
      color: var(--ink-soft);
      font-size: var(--text-xs);
      white-space: nowrap;
    }

    button {
      cursor: pointer;
    }

    .bar {
      width: min(60%, 2rem);
      height: max(2px, var(--share) * 100%);
      border-radius: 2px 2px 0 0;
      transition: var(--calm) var(--ease);
      transition-property: height, opacity;
    }

    button > .bar {
      background: currentcolor;
      color: var(--action);
    }

    .rounded .bar {
      width: min(60%, 0.875rem);
      border-radius: var(--radius-l);
    }

    [aria-pressed='true'] {
      color: var(--ink);
      font-weight: 600;
    }

    .bars:has([aria-pressed='true']) [aria-pressed='false'] > .bar {
      opacity: 0.4;
    }
  `,
})
export class BarGraph extends LumoraUiuxBase {
  /** The bars, from the left. */
  @Input() barGraphInput?: readonly Bar[];
  /** The place of the bar that is chosen at first. */
  @Input() preSelectTabIndex?: number;
  /** So many lines stand behind the bars. */
  @Input() getGridLineNo?: number;
  /** The looks of the tooltip's first and second line. */
  @Input() toolTipTaglineVariation?: string;
  /**
   * Where these are not given, the first line is 'tiny' and the second 'strong'.
   */
  @Input() tooltipTextVariation?: string;
  /** A class, such as that of a theme. */
  @Input() customerSegment?: string;
  /** Names the graph. */
  @Input('barGraphAria') override aria?: Aria;
  /** The bar that the customer chose, with its place. */
  @Output() readonly barGraphTabBtnEmmiter = new EventEmitter<Bar & { readonly index: number }>();

  /**
   * -1 means none: `bars[-1]` is undefined, so no tooltip shows, no button is pressed and no bar
   * is dimmed. A place past the end acts the same. The tooltip points at the middle of its bar:
   * place 1 of 4 gives 100 * 1.5 / 4 = 37.5%.
   */
  protected chosen = -1;
  /**
   * Held for the template. A bar without a colour of its own is filled by the look of the whole
   * graph.
   */
  protected readonly fillOf = fillOf;

  /**
   * The scale and the tooltip's position go by this list too, not by the input, so they fit what
   * is drawn.
   */
  protected get bars(): readonly Bar[] {
    return this.shimmers ? placeholders : (this.barGraphInput ?? []);
  }

  protected get isRoundedBars(): boolean {
    return Boolean(isRounded(this.look));
  }

  /**
   * From 0 to 1 for sizes that are not negative: 20 beside 80 gives 0.25. If all are zero,
   * dividing by 1 avoids NaN, and the style sheet keeps the bars 2px high.
   */
  protected shareOf(bar: Bar): number {
    return sizeOf(bar) / (Math.max(...this.bars.map(sizeOf)) || 1);
  }

  /**
   * Choosing the same bar again does not release it, and is emitted again.
   */
  protected choose(bar: Bar, index: number): void {
    this.chosen = index;
    // A copy, so the parent's own bar gains no `index`. The place is written last and holds over
    // an `index` that the bar may bring along.
    this.barGraphTabBtnEmmiter.emit({ ...bar, index });
  }

  /**
   * New bars drop the customer's choice, since the old place may now belong to another bar. A
   * parent that passes a new array each time therefore resets it each time; changes of other
   * inputs leave it alone.
   */
  protected override lvOnChanges(changes: Changes): void {
    // Without a preselection it falls back to -1, no bar. `Number` also takes a place that arrives
    // as text, so that `$index === chosen` can match.
    if (changes['preSelectTabIndex'] || changes['barGraphInput'])
      this.chosen = Number(this.preSelectTabIndex ?? -1);
  }
}
