/*
 * Lists a month's criteria with icon and name, and marks how each one stands. The mark comes from
 * two values: isDone for the single criterion and isOver for the month as a whole. A criterion
 * that isn't done counts as missed once the month is over and as not yet done before that. The
 * rows wait for the activity names, while the words for the marks come from the parent.
 */
import { AsyncPipe } from '@angular/common';
import { Component, Input } from '@angular/core';
import { noValue } from '#base/text';
import { lookUp } from '#base/words';
import { controls } from '#core/controls/controls';
import { isDone } from '../booster';
import { icons } from '../icons';
import type { MonthCriterion } from '../records';
import { loadTexts, type Texts } from '../texts';

/** What the customer has done, or missed, in one month. */
@Component({
  selector: 'historical-month-details',
  imports: [AsyncPipe, controls],
  template: `
    @if (words$ | async; as words) {
      <div>
        @for (row of historicMonthDetailsArray; track row.criteriaCode) {
          @let isUnlocked = isDone(row);
          <div list-row [icon]="lookUp(icons, row.criteriaCode, undefined)">
            {{ lookUp(words.Names, row.criteriaCode, noValue) }}
            @if (isUnlocked !== undefined) {
              <span end [class.unlocked]="isUnlocked">
                {{ isUnlocked ? texts.Txt_Unlocked : isOver ? texts.Txt_Missed : texts.Txt_NotYet }}
                <line-icon [name]="isUnlocked ? 'tick' : isOver ? 'close' : 'calendar'" />
              </span>
            }
          </div>
        }
      </div>
    }
  `,
  styles: `
    span {
      display: flex;
      align-items: center;
      gap: var(--space-1);
      color: var(--ink-soft);
      font-size: var(--text-s);
    }

    .unlocked {
      color: var(--good);
    }
  `,
})
export class HistoricalMonthDetails {
  protected readonly words$ = loadTexts('activities');
  protected readonly icons = icons;
  /**
   * Has three results: true gives a tick, false a mark that depends on isOver, and undefined no
   * mark at all, only the name.
   */
  protected readonly isDone = isDone;
  protected readonly lookUp = lookUp;
  protected readonly noValue = noValue;
  @Input({ required: true }) texts!: Texts['hysaHistoricViewContents'];
  @Input({ required: true }) historicMonthDetailsArray!: readonly MonthCriterion[];
  /**
   * Without this input, an unfinished criterion is shown as missed; a month still running needs an
   * explicit false.
   */
  @Input() isOver = true;
}
