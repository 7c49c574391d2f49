/*
 * Draws the months as buttons with bars scaled against the best rate among them. The parent owns
 * the selection: it passes selectedBar in, and a tap sends the tapped month's index back through
 * historicToolTipShow. Only the selected bar carries its rate as text; the others keep an empty
 * line there, so the layout stays the same in every column.
 */
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { AppUtils } from '#core/market/app-utils';
import { percent } from '../booster';
import type { BoosterMonth } from '../records';
import type { Texts } from '../texts';

/** In hundredths of the screen's height. */
const highest = 14;
/**
 * Gives a month without a rate, or with a tiny one, a thin bar instead of none.
 */
const lowest = 0.5;

/** A bar for each month's rate. The customer chooses the month that he wants to know more about. */
@Component({
  selector: 'hysa-history-chart',
  template: `
    @for (month of months; track month.month; let index = $index) {
      <button
        type="button"
        [attr.aria-pressed]="index === selectedBar"
        (click)="historicToolTipShow.emit(index)"
      >
        <small>{{ index === selectedBar ? percent(month.boosterInterestRate, utils, texts) : '' }}</small>
        <span [style.height.vh]="historicBarDisplay(month)"></span>
        {{ month.month }}
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: end;
    }

    button {
      display: grid;
      flex: 1;
      /* The chosen month's rate is wider than its bar, and must not push it aside. */
      grid-template-columns: 100%;
      justify-items: center;
      gap: var(--space-1);
      min-width: 0;
      min-height: var(--touch);
      padding: 0;
      border: 0;
      background: none;
      color: var(--ink-soft);
      /* Large letters, too, stay within a seventh of the page. */
      font-size: min(var(--text-xs), 4vw);
      cursor: pointer;
    }

    small {
      font-size: min(var(--text-s), 4.5vw);
      white-space: nowrap;
    }

    span {
      width: 60%;
      border-radius: var(--radius-s) var(--radius-s) 0 0;
      background: var(--line);
    }

    [aria-pressed='true'] {
      color: var(--ink);
      font-weight: 600;

      > span {
        background: var(--action);
      }
    }
  `,
})
export class HysaHistoryChartComponent {
  protected readonly utils = inject(AppUtils);
  protected readonly percent = percent;
  @Input({ required: true }) months!: readonly BoosterMonth[];
  @Input({ required: true }) texts!: Texts['hysaHistoricViewContents'];
  /**
   * An index into months, not a month number, so it has to follow the order of that array.
   */
  @Input({ required: true }) selectedBar!: number;
  @Output() readonly historicToolTipShow = new EventEmitter<number>();

  protected historicBarDisplay({ boosterInterestRate: rate }: BoosterMonth): number {
    // A missing, unreadable or zero rate becomes an empty array, which flatMap drops; a NaN would
    // otherwise spoil the maximum. The leading 0 keeps the result at 0, not -Infinity, when no
    // rate is left.
    const best = Math.max(0, ...this.months.flatMap((one) => Number(one.boosterInterestRate) || []));
    // The best rate gets the full 14 and the rest their share: with a best of 4, a rate of 2 gives
    // 14 * 2 / 4 = 7, while 0.1 gives 0.35 and is raised to 0.5. Testing best first avoids
    // dividing by zero.
    return rate && best > 0 ? Math.max(lowest, (highest * Number(rate)) / best) : lowest;
  }
}
