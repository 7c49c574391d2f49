/*
 * Shows one activity in a bottom sheet: its rate, a progress bar, a balance, notices, completed
 * items and the rule behind it, each optional part only where the activity has the data. The
 * parent drives it through hysaPopupResponse, whose setter splits the value into isOpen and shown.
 * Closing runs the other way: the sheet reports it, toggleClose tells the parent, and the parent
 * has to clear the input. The sheet waits for two sets of texts, the popup's own and the names and
 * rules shared with the activity list.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { showDay } from '#base/days';
import { type Decimal, withCurrency } from '#base/money';
import { fillIn, joined, noValue } from '#base/text';
import { lookUp } from '#base/words';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { activityInterest, progressOf } from '../booster';
import type { Activity } from '../records';
import { boosterTags } from '../tags';
import { loadTexts } from '../texts';

/** How far the customer is with one activity, and what counts for it. */
@Component({
  selector: 'hysa-activity-popup',
  imports: [AsyncPipe, controls],
  template: `
    @let texts = texts$ | async;
    @let words = words$ | async;
    @if (texts && words) {
      <zorv-bottomsheet [status]="isOpen" (resetContent)="toggleClose.emit()">
        @if (shown; as activity) {
          <h2>{{ lookUp(words.Names, activity.criteriaCode, noValue) }}</h2>
          <p class="rate">{{ activityInterest(activity, utils, texts, isHysaOldLayout) }}</p>
          @if (activity.progressBar; as bar) {
            @let progress = progressOf(activity);
            <div class="bar" [class.full]="progress?.posted === 100">
              <span [style.width.%]="progress?.posted"></span>
              @if (activity.authorizedAmount) {
                <span class="pending" [style.width.%]="progress?.pending"></span>
              }
            </div>
            <p>
              <strong>{{ withCurrency(bar.unit, number(bar.achieved)) }}</strong> /
              {{ withCurrency(bar.unit, number(bar.target)) }}
            </p>
            @if (activity.authorizedAmount; as pending) {
              <p class="legend">
                <span class="posted">{{ texts.Txt_Legend_Postedtransactions }}</span>
                <span class="pending">
                  {{ texts.Txt_Legend_Pendingtransactions }} {{ withCurrency(bar.unit, number(pending)) }}
                </span>
              </p>
              <p>{{ texts.Txt_CardSpendDetail_Text6 }}</p>
            }
          }
          @if (activity.progressDetails; as balance) {
            <p>
              {{ texts.Txt_MaintainTotalBal_CurrentBal }}
              {{
                withCurrency(
                  balance.unit,
                  balance.achievedAmount | zorvFormatter: utils.amountDecoratorHelperWithoutDecimal
                )
              }}
            </p>
          }
          @if (activity.standing !== 'inactive') {
            @for (condition of activity.subCondition; track $index) {
              @if (condition.outcome === 'UNLOCKED') {
                <notice-box [text]="texts.Txt_Unlocked" />
              } @else if (condition.applicableDate; as day) {
                <notice-box [text]="fillIn(texts.Txt_Applicable, { date: showDay(day) })" />
              }
            }
          }
          @if (activity.completedItems?.length) {
            <div class="card" [attr.aria-label]="texts.Hdr_Insured">
              @for (item of activity.completedItems; track item.desc) {
                <div list-row icon="shield">
                  {{ item.title }}
                  <small>{{ joined(' · ', item.tag, item.desc) }}</small>
                </div>
              }
            </div>
          }
          <details>
            <summary list-row>{{ texts.AccordionTitle }}</summary>
            <p>{{ lookUp(words.Rules, activity.criteriaCode, noValue) }}</p>
          </details>
          <button type="button" class="link" (click)="ask(activity)">{{ texts.Btn_MoreQuestions }}</button>
        }
      </zorv-bottomsheet>
    }
  `,
  styles: `
    .rate {
      color: var(--good);
      font-size: var(--text-xl);
      font-weight: 600;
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

      > .pending {
        background: var(--series-3);
      }
    }

    .full > span {
      background: var(--good);
    }

    .legend {
      display: flex;
      flex-wrap: wrap;
      gap: var(--space-1) var(--space-4);
      color: var(--ink-soft);
      font-size: var(--text-s);

      > span::before {
        content: '';
        display: inline-block;
        width: 0.75em;
        height: 0.75em;
        margin-inline-end: var(--space-2);
        border-radius: 50%;
        background: var(--action);
      }

      > .pending::before {
        background: var(--series-3);
      }
    }
  `,
})
export class HysaActivityPopupComponent {
  private readonly tags = boosterTags();
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('hysaPopupContent');
  /**
   * Holds the Names and Rules, both looked up by criteriaCode; a code without an entry shows
   * noValue instead.
   */
  protected readonly words$ = loadTexts('activities');
  protected readonly fillIn = fillIn;
  protected readonly joined = joined;
  protected readonly lookUp = lookUp;
  protected readonly noValue = noValue;
  protected readonly showDay = showDay;
  protected readonly withCurrency = withCurrency;
  protected readonly activityInterest = activityInterest;
  /**
   * Must be passed to activityInterest just as the activity list does, or the same activity could
   * be shown differently in the list and in its sheet.
   */
  protected readonly isHysaOldLayout = inject(CommonService).getFeatureRuleByKey('isHysaOldLayout') === true;
  /**
   * Supplies the bar's widths in percent. With posted at 60 and pending at 15, the two spans fill
   * 75 of 100 and the background shows through the other 25. The pending span is drawn only when
   * there is an authorizedAmount, and the bar changes to its full colour only when posted is
   * exactly 100.
   */
  protected readonly progressOf = progressOf;
  /**
   * Changed by the setter alone. Closing the sheet emits toggleClose but leaves this as it is
   * until the parent passes undefined.
   */
  protected isOpen = false;
  /** Stays while the sheet sinks. */
  protected shown?: Activity;

  /** The sheet is open while there is one. */
  @Input() set hysaPopupResponse(activity: Activity | undefined) {
    // Compares with undefined only, so an activity opens the sheet whatever its fields hold.
    this.isOpen = activity !== undefined;
    // On undefined the previous activity is kept, so the sheet doesn't go blank while it closes.
    // Before the first activity both sides are undefined, and the sheet's body stays empty.
    this.shown = activity ?? this.shown;
  }

  /**
   * The parent should answer by setting hysaPopupResponse to undefined. Angular calls the setter
   * only when the bound value changes, so tapping the same activity again would otherwise not
   * reopen the sheet.
   */
  @Output() readonly toggleClose = new EventEmitter<void>();
  @Output() readonly questions = new EventEmitter<void>();

  /**
   * Formats achieved, target and pending amounts alike before withCurrency adds the unit. The
   * balance from progressDetails goes through the zorvFormatter pipe instead.
   */
  protected number(amount: Decimal): string {
    return this.utils.amountFormatter(amount);
  }

  /**
   * Takes the activity from the template, where it is known to be defined, rather than reading the
   * optional shown.
   */
  protected ask(activity: Activity): void {
    // The tag is sent before the parent hears of the tap, so it is recorded with this activity
    // before the parent reacts.
    this.tags.moreQuestions(activity);
    this.questions.emit();
  }
}
