/*
 * Shows one savings account with its rate, its bonuses, its activities by standing and its past
 * months. A single load fetches tracker and history together, waits for the texts and reports the
 * opening of the page before the template gets its value. That value has three outcomes: an
 * account, no account, or a failure. Two fields decide which sheet is open, the chosen activity
 * and the flag for the questions, and the child parts change them through their events. Whether
 * tips show is one flag for the whole page, kept in local storage.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { catchError, forkJoin, map, of, switchMap, tap, throwError } from 'rxjs';
import { fillIn } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { StorageService } from '#core/device/storage-service';
import { AppUtils } from '#core/market/app-utils';
import { OfferBanner } from '#domains/wealth/wealth-analysis/public';
import { NO_ACCOUNT, percent, SavingsBooster } from '../booster';
import { ActivityList } from '../parts/activity-list';
import { HysaActivityPopupComponent } from '../parts/activity-popup';
import { ClosableTip } from '../parts/closable-tip';
import { HistoricalMonthView } from '../parts/history';
import { HysaProgressMeterComponent } from '../parts/progress-meter';
import { HysaFaq } from '../parts/questions';
import type { Activity, BoosterTracker } from '../records';
import { boosterTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** The customer has closed the tips. */
const tipsClosed = 'HYSA_TIPS_CLOSED';

/** What a customer's savings earn, and what he can do for a better rate. */
@Component({
  selector: 'hysa-home',
  imports: [
    ActivityList,
    AsyncPipe,
    ClosableTip,
    controls,
    HistoricalMonthView,
    HysaActivityPopupComponent,
    HysaFaq,
    HysaProgressMeterComponent,
    OfferBanner,
  ],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" (back)="wayBack.leave()" />
        <main class="page-body">
          @if (booster.value; as found) {
            @if (found.tracker; as tracker) {
              @let bonuses = tracker.bonustInterestRateDetails;
              <section class="card">
                <p>{{ tracker.accountName }} {{ tracker.displayAccountNumber }}</p>
                @if (bonuses.currentMonth; as bonus) {
                  <p class="reminder">
                    {{ fillIn(texts.Txt_CurrentBonus, { name: bonus.tacticalOfferName }) }}
                  </p>
                }
                <p class="rate">
                  {{ texts.Txt_HYSAInterestList_CurrentIntRate
                  }}<span
                    >&nbsp;{{ texts.Symbol_Pipe }}&nbsp;<strong>{{
                      rate(tracker.currentMonthInterestRate, texts)
                    }}</strong></span
                  >
                </p>
                <hysa-progress-meter [tracker]="tracker" [texts]="texts" />
                <p class="reminder">{{ daysleftMsg(tracker, texts) }}</p>
              </section>
              @if (bonuses.nextMonth; as bonus) {
                <div class="card">
                  <div list-row icon="offer">
                    {{ texts.Txt_HYSA_BonusRate }}
                    <small>{{ bonus.tacticalOfferName }}</small>
                    <strong end>{{ rate(bonus.tacticalInterestRate, texts) }}</strong>
                  </div>
                </div>
              }
              @if (tracker.welcomeBonusInterestRate; as welcome) {
                <div class="card">
                  <div list-row icon="offer">
                    {{ texts.Txt_HYSA_BonusRate_NTB }} {{ texts.Symbol_Plus }}{{ rate(welcome, texts) }}
                    <small>{{ texts.Txt_Welcome }}</small>
                  </div>
                </div>
              }
              @if (bonuses.currentMonth; as bonus) {
                <div class="card">
                  <div list-row icon="offer">
                    {{ texts.Txt_TacticalTitle }} {{ texts.Symbol_Plus
                    }}{{ rate(bonus.tacticalInterestRate, texts) }}
                    <small>{{ bonus.tacticalOfferName }}</small>
                    <small>{{ texts.Txt_TacticalOffer }}</small>
                  </div>
                </div>
              }
              @for (section of sectionsOf(tracker, texts); track section.title) {
                <hysa-activity
                  [title]="section.title"
                  [signs]="texts"
                  [hysaActivityArray]="section.activities"
                  (chosen)="activity = $event"
                >
                  @if (section.isOngoing && enableToolTip) {
                    <closable-tip
                      [text]="texts.Txt_HYSAInterestList_ToolTip"
                      (disableToolTip)="toolTipClose()"
                    />
                  }
                </hysa-activity>
              }
              <div class="card">
                <button type="button" list-row icon="help" (click)="faqBtmSheet = true">
                  {{ texts.Link_HYSA_HowItWorks }}
                </button>
              </div>
              <offer-banner of="savingsBooster" [title]="texts.Txt_HYSATrackerOffer_Title" />
              @if (booster.hasFailed) {
                <loading-state [of]="booster" [failure]="texts.Err_Load" />
              } @else {
                <historical-month-view
                  [historicMonthlyViewArray]="found.months"
                  [enableToolTip]="enableToolTip"
                  (disableToolTip)="toolTipClose()"
                />
              }
            } @else {
              <p class="empty-list">{{ texts.Txt_NoAccount }}</p>
            }
          } @else {
            <loading-state [of]="booster" [failure]="texts.Err_Load" />
          }
        </main>
        <hysa-activity-popup
          [hysaPopupResponse]="activity"
          (toggleClose)="activity = undefined"
          (questions)="faqBtmSheet = true"
        />
        <hysa-faq [faqPopUp]="faqBtmSheet" (faqPopupClose)="faqBtmSheet = false" />
      </zorv-page>
    }
  `,
  styles: `
    section {
      display: grid;
      gap: var(--space-3);
    }

    .rate {
      font-size: var(--text-l);
    }

    .rate > span {
      white-space: nowrap;
    }

    .reminder {
      color: var(--ink-soft);
      font-size: var(--text-s);
    }
  `,
})
export class HysaHomeComponent {
  private readonly api = inject(SavingsBooster);
  private readonly storage = inject(StorageService);
  /**
   * boosterTags calls inject, so it has to run while the component is being constructed, as a
   * field initializer does, and not later in a handler.
   */
  private readonly tags = boosterTags();
  private readonly utils = inject(AppUtils);
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('hysaContents');
  protected readonly fillIn = fillIn;
  /**
   * Tips show unless exactly true was stored, so a customer with nothing stored yet sees them. The
   * ongoing section and the history both go by this flag.
   */
  protected enableToolTip = this.storage.getItemLocalStorage(tipsClosed) !== true;
  /**
   * Set when a row of an activity list is chosen, and handed to the popup. Closing the popup sets
   * it back to undefined.
   */
  protected activity?: Activity;
  /**
   * Opened from two places, the help row on the page and the link in the activity popup; the
   * sheet's own close event resets it.
   */
  protected faqBtmSheet = false;

  /**
   * forkJoin gives its value once both calls are done, and an error in either would end it. The
   * history therefore gets an empty list to fall back on, and the page can still show the account,
   * with the failure message where the months would be. NO_ACCOUNT is turned into a value without
   * a tracker, for which the template has a text of its own; other errors are thrown on. This
   * stands before switchMap so that a visit without an account is reported as well, with an empty
   * reminder. The report needs the texts, hence the wait for them.
   */
  protected readonly booster = new Loading((dispensable) =>
    forkJoin({
      tracker: this.api.getTracker(),
      months: this.api.hysaInterestHistoryListApi().pipe(
        map((reply) => reply.monthlyTracker),
        dispensable([]),
      ),
    }).pipe(
      catchError((why: unknown) =>
        why instanceof CallFailure && why.customCode === NO_ACCOUNT
          ? of({ tracker: undefined, months: [] })
          : throwError(() => why),
      ),
      switchMap((found) =>
        this.texts$.pipe(
          tap((texts) => this.tags.open(found.tracker ? this.daysleftMsg(found.tracker, texts) : '')),
          map(() => found),
        ),
      ),
    ),
  );

  /**
   * Adds the market's utilities to the call, so that the template needs to pass just the rate and
   * the texts.
   */
  protected rate(percentage: string, texts: Texts['hysaContents']): string {
    return percent(percentage, this.utils, texts);
  }

  /**
   * Serves both the card and the report of the opened page, so a change in wording reaches both.
   */
  protected daysleftMsg({ daysLeft: count }: BoosterTracker, texts: Texts['hysaContents']): string {
    // An untold number must not look like 0 days, so it gives no message at all.
    if (count === undefined) return '';
    // One day has a text of its own without a number to fill in. 0 takes the plural text, as 5
    // does.
    return count === 1 ? texts.Txt_DayLeft : fillIn(texts.Txt_DaysLeft, { count });
  }

  /**
   * Splits the activities by standing, in a fixed order of sections, and drops the empty ones.
   * With two that are not qualified and one inactive, it gives Ongoing with two and Inactive with
   * one, and no Completed. The template tracks sections by title, so the three titles have to
   * differ.
   */
  protected sectionsOf({ activities }: BoosterTracker, texts: Texts['hysaContents']) {
    // Filtering keeps the order in which the activities came from the bank within each section.
    const having = (wanted: Activity['standing']) => activities.filter(({ standing }) => standing === wanted);
    return [
      {
        title: texts.Txt_HYSAInterestList_Ongoing,
        activities: having('notQualified'),
        isOngoing: true,
      },
      { title: texts.Txt_HYSAInterestList_Completed, activities: having('qualified'), isOngoing: false },
      { title: texts.Txt_HYSAInterestList_Inactive, activities: having('inactive'), isOngoing: false },
    ].filter((section) => section.activities.length > 0);
  }

  /**
   * Closing one tip closes them all: the field hides them now, the stored value on later visits.
   * It has to be the boolean true, because the field's initial value is compared strictly with
   * that.
   */
  protected toolTipClose(): void {
    this.enableToolTip = false;
    this.storage.setItemLocalStorage(tipsClosed, true);
  }
}
