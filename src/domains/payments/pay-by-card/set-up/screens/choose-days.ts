/*
 * Lets the customer choose when the card pays and which fee or instalment plan goes with it. Each
 * change of the days runs through change, which stores the schedule in the shared state and then
 * asks for the fees again. The offers shown follow from that schedule and the last answer, so a
 * fee counts only while it is among them. The screen is left in two ways: with a fee and no plan
 * to the review, or with a plan and its own fee to the instalments.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { map, of, tap } from 'rxjs';
import { showDay, today } from '#base/days';
import type { Decimal } from '#base/money';
import { fillInName } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { PayDate } from '../../../shared/pay-date';
import { planCost } from '../../rates';
import type { Fees, Frequency, InstalmentPlan } from '../../records';
import { TollwayDataService } from '../../tollway-data-service';
import { feeOfPlan, feeOptions, feeQuestion, feesFor, isNoFee } from '../fees';
import { FeeLine } from '../parts/fee-line';
import { RewardsRow } from '../parts/rewards-row';
import { SetUpHeader } from '../parts/set-up-header';
import { setUpRoad, steps, takeTerms } from '../road';
import { endDates, frequencies, frequencyName, isRecurring, type Schedule } from '../schedule';
import type { Fee } from '../set-up';
import { failed } from '../tags';
import { loadTexts, type Texts } from '../../texts';

/** When the card pays, and what that costs. */
@Component({
  selector: 'set-up-days',
  imports: [AsyncPipe, controls, FeeLine, PayDate, RewardsRow, SetUpHeader],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <set-up-header [title]="texts.Hdr_Schedule" />
        <main class="page-body">
          @if (state.card; as card) {
            <rewards-row [card]="card" [label]="texts.Lbl_Earns" [option]="fee?.option" />
          }
          <zorv-button-toggle
            [attr.aria-label]="texts.Hdr_Schedule"
            [buttonList]="tabs(texts)"
            (selectedOptionBtn)="change({ type: $event.id })"
          />
          <pay-date
            [label]="isRecurring ? texts.Lbl_FirstDay : texts.Lbl_Day"
            [first]="firstDay"
            [day]="schedule.startDate"
            (dayChange)="change({ startDate: $event })"
          />
          @if (isRecurring) {
            <zorv-custom-select
              [desc]="texts.Lbl_Frequency"
              [options]="rhythms(texts)"
              [chosen]="schedule.frequency"
              (newValue)="setFrequency($event)"
            />
            <zorv-custom-select
              [desc]="texts.Lbl_TollwayReg_Schd_Mntlypymt_EndDt"
              [options]="dateSchList(texts)"
              [chosen]="schedule.count?.toString() ?? ''"
              (newValue)="weeklySelection($event)"
            />
          }
          @if (fees.value; as fees) {
            @if (feeOptions(schedule, fees); as options) {
              @if (isRecurring) {
                @if (options.length) {
                  <fieldset class="card">
                    <legend>{{ texts.Lbl_Fee }}</legend>
                    @for (fee of options; track fee.option) {
                      <label>
                        <input
                          type="radio"
                          class="tick-box"
                          name="fee"
                          [checked]="fee.option === this.fee?.option"
                          (change)="chooseFee(fee)"
                        />
                        <fee-line [fee]="fee" [schedule]="schedule" />
                      </label>
                    }
                  </fieldset>
                }
              } @else {
                @for (fee of options; track fee.option) {
                  <div class="card"><fee-line [fee]="fee" [schedule]="schedule" /></div>
                }
              }
            }
            @if (fees.easyPaymentPlans?.at(-1); as longest) {
              <div class="card">
                <button type="button" list-row (click)="isChoosingPlan = true">
                  {{ texts.Txt_TollwayReg_Sel_EPP_Desc }}
                  @if (namesInstalment) {
                    <small>
                      {{ texts.Txt_TollwayReg_Sel_EPP_fee }} {{ money(longest.monthlyInstallment) }}
                      {{ texts.Txt_TollwayReg_Sel_EPP_months }}
                    </small>
                  }
                </button>
              </div>
              <zorv-bottomsheet [status]="isChoosingPlan" (resetContent)="isChoosingPlan = false">
                <h2>{{ texts.Txt_TollwayReg_Sel_EPP_Desc }}</h2>
                <p>{{ texts.Txt_InstalmentsFrom }}</p>
                <div class="card">
                  @for (plan of fees.easyPaymentPlans; track plan.tenor) {
                    <button type="button" list-row (click)="choosePlan(plan)">
                      {{
                        fillInName(texts.Txt_Plan, {
                          count: plan.tenor,
                          amount: money(plan.monthlyInstallment),
                        })
                      }}
                      <small>{{ planCost(plan, country, texts) }}</small>
                    </button>
                  }
                </div>
              </zorv-bottomsheet>
            }
          } @else {
            <loading-state [of]="fees" [failure]="texts.Err_Load" />
          }
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Next" [disabled]="!fee" (onTapEmitter)="goNext()" />
        </div>
      </zorv-page>
    }
  `,
  styles: `
    legend {
      color: var(--ink-soft);
      font-size: var(--text-s);
    }

    label:has(.tick-box) {
      padding-block: var(--space-2);
    }
  `,
})
export class ChooseDays {
  private readonly service = inject(TollwayDataService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly utils = inject(AppUtils);
  private readonly animation = inject(AnimationService);

  readonly texts$ = loadTexts('TollwaySetup_500');
  /**
   * A template sees only members of its class, so the imported functions it calls are held here as
   * fields.
   */
  readonly fillInName = fillInName;
  readonly feeOptions = feeOptions;
  readonly planCost = planCost;
  readonly country = inject(CommonService).countryCode;
  /** Elsewhere no instalment is named before the customer looks at the plans. */
  readonly namesInstalment = !['AE', 'TH'].includes(this.country);
  readonly state = setUpRoad.state;
  /**
   * Falls back to today if the state holds no first day.
   */
  readonly firstDay = this.state.firstDay ?? today();
  isChoosingPlan = false;
  /** Who wants to pay none wants that on other days, too. */
  private paysNoFee = isNoFee(this.state.fee);

  /** A late answer to the question before counts no more. */
  readonly fees = new Loading<Fees>(() => {
    // While the question can't be put, an empty answer stands in for the fees. It counts as
    // loaded, so the template shows no loading state and there are no plans to choose.
    const question = feeQuestion(this.state);
    if (!question) return of({});
    return this.service.apiTollwayFees(question).pipe(
      tap({ error: () => this.leadToFailure() }),
      // On this screen he can choose other days.
      map((fees) => feesFor(this.schedule, fees)),
    );
  });

  /**
   * Runs after the fields are set, and this matters twice: change needs the loader of the fees,
   * and the wish to pay no fee has been read from the state before change drops the fee there. A
   * stored schedule that is still possible is left alone, and its fee with it.
   */
  constructor() {
    const { schedule } = this;
    // What was chosen yesterday may be over.
    if (!this.state.schedule || schedule.startDate < this.firstDay) this.change({ startDate: this.firstDay });
  }

  /**
   * The stored schedule, or a first proposal that isn't stored by reading it. It repeats only if
   * the chosen group pays monthly, and it has no count, so its end is open.
   */
  get schedule(): Schedule {
    return (
      this.state.schedule ?? {
        type: this.state.group?.mode === 'MONTHLY' ? 'FUTURE_DATE_RECURRING' : 'FUTURE_DATE',
        startDate: this.firstDay,
        frequency: 'MONTHLY',
      }
    );
  }

  get isRecurring(): boolean {
    // The name called here is the imported function; the getter itself is reached only through
    // this.
    return isRecurring(this.schedule);
  }

  /**
   * The ids are the schedule's own types, so the chosen tab can be passed to change as it is. The
   * constant assertion keeps them from widening to plain text.
   */
  tabs({ Txt_Once, Txt_Again }: Texts['TollwaySetup_500']) {
    const { type } = this.schedule;
    return [
      { id: 'FUTURE_DATE', label: Txt_Once, selected: type === 'FUTURE_DATE' },
      { id: 'FUTURE_DATE_RECURRING', label: Txt_Again, selected: type === 'FUTURE_DATE_RECURRING' },
    ] as const;
  }

  rhythms(texts: Texts['TollwaySetup_500']) {
    const { Txt_TollwayReg_Sel_Recurring_Freq_Monthly: monthly } = texts;
    return frequencies.map((value) => ({ value, label: frequencyName(value, monthly, texts) }));
  }

  /** The days on which the last of so many payments can be made. */
  dateSchList({ Txt_End }: Texts['TollwaySetup_500']) {
    // The first end date belongs to the second payment, hence the 2 added to the index. Monthly
    // from 15 January, index 0 is 15 February with a count of 2, and the last, index 23, is 15
    // January two years later with 25. In schedule.ts, endDateOf takes the 2 off again, so the two
    // must change together.
    return endDates(this.schedule).map((end, index) => {
      const count = String(index + 2);
      return { value: count, label: fillInName(Txt_End, { day: showDay(end), count }) };
    });
  }

  /**
   * Counts the failure as a page of its own and leads to the screen for it, with the name of this
   * one as the place he came from.
   */
  private leadToFailure(): void {
    this.analytics.triggerSiteCatalyst('PAGELOAD', failed('Schedule Payment'));
    this.animation.routingService('forward', '', steps.notLoaded, {
      queryParams: { cameFrom: 'tollwaySetup500' },
    });
  }

  change(to: Partial<Schedule>): void {
    // Lays the change over the whole schedule, so the first change also stores the proposed
    // values. It must come before the fees are asked for, as their question is made from the
    // state.
    takeTerms({ schedule: { ...this.schedule, ...to } });
    this.fees.again();
  }

  /** So many payments end on another day. */
  setFrequency(frequency: Frequency): void {
    // The count must go, because each frequency has its own number of end dates. Ten weekly
    // payments are possible, but ANNUALLY has only two end dates, for 2 and 3 payments, and a
    // count of 10 would find none. Written as undefined, it overrides the old count when the two
    // are merged.
    this.change({ frequency, count: undefined });
  }

  weeklySelection(count: string): void {
    // Serves every frequency. The list holds its values as text, so "3" becomes the number 3 that
    // endDateOf reckons with.
    this.change({ count: Number(count) });
  }

  /** What he pays unless he chooses instalments. Who pays once has no other choice. */
  get fee(): Fee | undefined {
    // Looked up anew among the present offers, so an old fee that is no longer offered doesn't
    // count. While the fees are loading the offers are made from an empty answer.
    const options = feeOptions(this.schedule, this.fees.value ?? {});
    if (!this.isRecurring) return options[0];
    // After a change of days the state has no fee, and the customer must choose again before he
    // can go on. Only the wish to pay none is carried over, and it finds the matching offer by
    // itself.
    return options.find((one) => (this.paysNoFee ? isNoFee(one) : one.option === this.state.fee?.option));
  }

  chooseFee(fee: Fee): void {
    // Set directly, as takeTerms is for the choices that make a fee void. The wish is kept apart
    // from it, so that it outlives the next change of days.
    this.state.fee = fee;
    this.paysNoFee = isNoFee(fee);
  }

  goNext(): void {
    // A single payment's fee has only been worked out so far, and here it is stored for the
    // review. The plan is cleared because he may have chosen one and come back; left in the state,
    // it would be sent along with the request.
    Object.assign(this.state, { fee: this.fee, plan: undefined });
    this.animation.routingService('forward', '', steps.review);
  }

  choosePlan(plan: InstalmentPlan): void {
    this.isChoosingPlan = false;
    // Fee and plan are replaced together, so a fee ticked above doesn't remain beside the plan.
    // Both must be stored before the next screen opens, as its guard asks for the plan.
    Object.assign(this.state, { fee: feeOfPlan(plan), plan });
    this.animation.routingService('forward', '', steps.instalments);
  }

  /**
   * Writes an amount in the market's own currency, for the instalments in the template.
   */
  money(amount?: Decimal): string {
    return this.utils.formatWithSign(this.utils.getLocalCurrency(), amount);
  }
}
