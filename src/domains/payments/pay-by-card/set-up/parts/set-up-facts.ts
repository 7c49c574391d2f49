/*
 * Lays out a SetUp in two cards: first the facts of the payee, then the amount, the card, the
 * dates, the fee, the instalment plan and the rewards. All of it is read from the setUp input and
 * nothing is written back. Schedule, fee, plan and rewards appear only where the SetUp has them,
 * and the fee only within a schedule. Whether endDate gives a day decides between the wording for
 * a series and that for a single payment.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { type Day, showDay } from '#base/days';
import type { Decimal } from '#base/money';
import { fillIn, joined } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AppStore } from '#core/stores/app-store';
import type { BusinessContent } from '../../business-content';
import type { MerchantDetail } from '../../enrolments';
import { payeeFacts } from '../facts';
import { reviewedFee } from '../fees';
import { accountRules } from '../payee';
import { earnsEachTime } from '../rewards';
import type { SetUp } from '../set-up';
import { endDateOf, frequencyName } from '../schedule';
import { loadTexts, type Texts } from '../../texts';
import { PlanRates } from './plan-rates';
import { RewardsRow } from './rewards-row';

/** All that a payment by card is, before it is confirmed and after. */
@Component({
  selector: 'set-up-facts',
  imports: [AsyncPipe, controls, PlanRates, RewardsRow],
  template: `
    @if (texts$ | async; as texts) {
      <div class="card">
        @for (fact of payee(texts); track $index) {
          <zorv-label-value
            [labelValue]="fact.listFieldName ?? ''"
            [contentValue]="fact.listFieldValue ?? ''"
          />
        }
      </div>
      <div class="card">
        <zorv-label-value
          [labelValue]="texts.Lbl_Amount"
          [contentValue]="utils.formatWithSign(utils.getLocalCurrency(), setUp.amount)"
        />
        <zorv-label-value
          [labelValue]="texts.Lbl_Card"
          [contentValue]="joined(' ', setUp.card?.cardName, setUp.card?.displayCardNumber)"
        />
        @if (setUp.schedule; as schedule) {
          @if (endDate; as end) {
            <zorv-label-value
              [labelValue]="texts.Lbl_TollwayReg_Rcp_DueDate"
              [contentValue]="day(schedule.startDate)"
            />
            <zorv-label-value
              [labelValue]="texts.Lbl_TollwayReg_Rcp_MntlyPymntEndDt"
              [contentValue]="day(end)"
            />
            <p>
              <small>{{ texts.Txt_TollwayReg_Rcp_MntlyPymntDueDt_Inf1 }}</small>
            </p>
            <zorv-label-value [labelValue]="texts.Lbl_Frequency" [contentValue]="rhythm(texts)" />
          } @else {
            <zorv-label-value
              [labelValue]="texts.Lbl_TollwayReg_RcpDueDt"
              [contentValue]="day(schedule.startDate)"
            />
            <p>
              <small>{{ texts.Txt_TollwayReg_Rcp_SnglPymntDueDt_Inf1 }}</small>
            </p>
          }
          @if (setUp.fee; as fee) {
            @if (instalmentTexts$ | async; as instalmentTexts) {
              <p>{{ reviewedFee(fee, schedule, texts, instalmentTexts, money) }}</p>
            }
          }
        }
        @if (setUp.plan; as plan) {
          <zorv-label-value
            [labelValue]="texts.Lbl_Instalments"
            [contentValue]="
              fillIn(texts.Txt_Plan, {
                count: plan.tenor,
                amount: utils.formatWithSign(utils.getLocalCurrency(), plan.monthlyInstallment),
              })
            "
          />
          <plan-rates [plan]="plan" />
        }
        @if (setUp.card; as card) {
          <rewards-row
            [card]="card"
            [label]="
              setUp.schedule && earnsEachTime(setUp.schedule) ? texts.Lbl_EarnsEachTime : texts.Lbl_Earns
            "
            [schedule]="setUp.schedule"
            [option]="setUp.fee?.option"
          />
        }
      </div>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-4);
    }

    p,
    rewards-row {
      padding: var(--space-2) 0;
    }
  `,
})
export class SetUpFacts {
  protected readonly utils = inject(AppUtils);
  /**
   * Read once here, because inject works only while the component is being created and payee()
   * runs later. It is the key of a label: Lbl_BranchCode where the market shows branch codes, else
   * Lbl_BbsCode where a route code starter is configured, else undefined.
   */
  private readonly branch = accountRules(inject(AppStore).getGlobalConfig()).branch;
  protected readonly texts$ = loadTexts('TollwaySetup_600');
  /**
   * Needed for the fee's sentence alone. Until these texts arrive that sentence is missing, while
   * the other facts already show.
   */
  protected readonly instalmentTexts$ = loadTexts('TollwaySetup_610');
  /**
   * A template reaches only members of its class, so the imported functions it calls are held as
   * fields.
   */
  protected readonly fillIn = fillIn;
  protected readonly joined = joined;
  protected readonly earnsEachTime = earnsEachTime;
  protected readonly reviewedFee = reviewedFee;

  @Input({ required: true }) setUp!: SetUp;
  /**
   * Without it, payeeFacts gets undefined as its display rules.
   */
  @Input() content?: BusinessContent;

  protected payee(texts: Texts['TollwaySetup_600']): readonly Partial<MerchantDetail>[] {
    // The rules are found by the purpose's value, the same one that learn sends as merchantId when
    // it asks for a merchant's details.
    const display = this.content?.Tollway_AXSMerchantDisplay[this.setUp.purpose?.value ?? ''];
    return payeeFacts(this.setUp, { branch: this.branch, display }, texts);
  }

  /**
   * Undefined without a schedule, and also where endDateOf finds no end. The template asks only
   * inside the schedule's block, so there undefined means the second case, and one due date shows
   * in place of start, end and frequency.
   */
  protected get endDate(): Day | undefined {
    return this.setUp.schedule && endDateOf(this.setUp.schedule);
  }

  protected rhythm(texts: Texts['TollwaySetup_600']): string {
    // The defaults serve a schedule that leaves out frequency or count, as well as no schedule at
    // all. One with a count of 6 and no frequency is worded as MONTHLY with 6.
    const { frequency = 'MONTHLY', count = 1 } = this.setUp.schedule ?? {};
    const name = frequencyName(frequency, texts.Txt_TollwayReg_Rcp_Frequency_Monthly, texts);
    return fillIn(texts.Txt_Rhythm, { frequency: name, count });
  }

  /**
   * Passed to reviewedFee as a value, so it has to stay bound to this component. A missing amount
   * goes on to formatWithSign as it is.
   */
  protected readonly money = (amount?: Decimal): string =>
    this.utils.formatWithSign(this.utils.getLocalCurrency(), amount);

  /**
   * Gives the start and the end the same form: the day in two digits, the month by name, the year
   * in four digits.
   */
  protected day(day: Day): string {
    return showDay(day, 'DD MMMM YYYY');
  }
}
