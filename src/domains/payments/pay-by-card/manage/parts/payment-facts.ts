/*
 * Lays out the facts of one payment by card: a summary, the card that pays, the payment's details
 * and, where the enrolment has them, the standing order, the instalment plan, the recipient's
 * account and the one-time fee. The parent hands in the enrolment, the names and whether something
 * is still to be paid, and this component only reads them. Nothing is drawn until the texts
 * arrive. The paying card is looked up in the customer's profile by the id in the enrolment, and
 * its reward balance by the same id in a separate call that may fail without harm to the other
 * sections.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { catchError, of } from 'rxjs';
import { behindMask } from '#base/text';
import { type RewardAccounts, RewardsApi } from '#business/api/rewards-api';
import { appConstants } from '#core/analytics/app-constants';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import { accountBy, isSameAccount } from '#core/stores/customer-profile';
import type { BusinessContent } from '../../business-content';
import type { Enrolment } from '../../enrolments';
import { ratesOf } from '../../rates';
import { detailsOf, purposeOf, recipientOf, summaryOf } from '../../names';
import {
  counted,
  dateText,
  detailWords,
  frequencyText,
  isLumpSumPaid,
  paysFeeEachTime,
  periodText,
  planOf,
  rateText,
  rateTitle,
  scheduleText,
} from '../terms';
import { loadTexts, type Texts } from '../texts';

/**
 * Either code makes rewardText speak of miles; a code outside this list is worded as points. The
 * elements are typed as unknown so that includes takes a category code of whatever type.
 */
const miles: readonly unknown[] = [appConstants.REWARDCURRENCY_MILES, appConstants.REWARDCURRENCY_MILES_FULL];

/** All that is known of one payment by card. */
@Component({
  selector: 'payment-facts',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <div class="card summary">
        <h2>{{ recipientOf(enrolment, texts.Txt_TollwayPymtList_MCST) }}</h2>
        @for (item of summaryOf(enrolment, names); track $index) {
          <p>{{ item.listFieldName ? item.listFieldName + ': ' : '' }}{{ item.listFieldValue }}</p>
        } @empty {
          @if (purposeOf(enrolment, names); as purpose) {
            <p>{{ purpose }}</p>
          }
        }
        <strong>{{ money(enrolment.transactionAmount) }}</strong>
        @if (country === 'AU' && enrolment.payeeAccountDetails) {
          <p>{{ texts.Txt_TollwayPymtDetail_Country }}</p>
        }
        @if (!isMonthly && frequencyText(enrolment, texts); as frequency) {
          <p>{{ frequency }}</p>
        } @else if (paysFeeEachTime(enrolment)) {
          <p>{{ feeText(texts) }}</p>
        }
        <p>{{ scheduleText(enrolment, detailWords(texts)) }}</p>
      </div>

      <card-section [title]="texts.Txt_TollwayPymtDetail_BillTo">
        <div class="facts">
          <p><span [markup]="card?.accountName | zorvCommonSuperscript"></span> {{ card?.accountNumber }}</p>
          @if (rewards$ | async; as rewards) {
            <small>{{ rewardText(rewards, texts) }}</small>
          }
          @if (isActive) {
            <small>{{ texts.Txt_TollwayPymtDetail_CardChangeDesc1 }}</small>
          }
        </div>
      </card-section>

      @if (enrolment.standingInstruction; as order) {
        <card-section [title]="texts.Txt_TollwayPymtDetail_PaymentSchedule">
          <zorv-label-value
            [labelValue]="texts.Lbl_TollwayPymtDetail_Frequency"
            [contentValue]="frequencyText(enrolment, texts)"
          />
          @if (country === 'AE' && !isMonthly) {
            <zorv-label-value
              [labelValue]="texts.Lbl_TollwayPymtDetail_NumberOfPayments"
              [contentValue]="'' + (order.standingInstructionDuration ?? '')"
            />
            <payment-schedule-widget
              class="facts"
              [freq]="enrolment.paymentScheduleType ?? ''"
              [dateSchList]="dateSchList"
            />
          } @else {
            <zorv-label-value
              [labelValue]="texts.Lbl_TollwayPymtDetail_Period"
              [contentValue]="periodText(order)"
            />
            <zorv-label-value
              [labelValue]="texts.Lbl_TollwayPymtDetail_Duration"
              [contentValue]="
                counted(
                  order.standingInstructionDuration,
                  isMonthly ? texts.Txt_TollwayPymtDetail_Months : texts.Txt_TollwayPymtDetail_Payments
                )
              "
            />
          }
        </card-section>
      }

      @if (planOf(enrolment); as plan) {
        <card-section [title]="texts.Txt_TollwayPymtDetail_PaymentSchedule">
          <zorv-label-value
            [labelValue]="texts.Txt_TollwayPymtDetail_EPP_RepaymentPeriod"
            [contentValue]="counted(plan.tenor, texts.Txt_TollwayReg_Sel_EPP_Months)"
          />
          <zorv-label-value
            [labelValue]="texts.Txt_TollwayReg_Sel_EPP_Monthly_repayment"
            [contentValue]="texts.Txt_TollwayReg_Sel_EPP_symbol + money(plan.monthlyInstallment)"
          />
          @for (row of ratesOf(plan, country); track row.rate) {
            <zorv-label-value
              [labelValue]="rateTitle(row.rate, texts)"
              [contentValue]="rateText(row.percent, texts)"
            />
          }
        </card-section>
      }

      <card-section [title]="texts.Txt_TollwayPymtDetail_Details">
        <zorv-label-value
          [labelValue]="texts.Lbl_TollwayPymtDetail_TxnID"
          [contentValue]="enrolment.enrollmentReferenceNumber"
        />
        @for (row of detailsOf(enrolment); track $index) {
          <zorv-label-value [labelValue]="row.listFieldName" [contentValue]="row.listFieldValue" />
        }
        @if (enrolment.payeeAccountDetails && enrolment.paymentDescription; as remark) {
          <zorv-label-value [labelValue]="texts.Lbl_TollwayPymtDetail_Description" [contentValue]="remark" />
        }
      </card-section>

      @if (enrolment.payeeAccountDetails; as account) {
        <card-section [title]="texts.Txt_TollwayPymtDetail_RecipientDetails">
          <zorv-label-value
            [labelValue]="texts.Lbl_TollwayPymtDetail_RecipientBankName"
            [contentValue]="account.payeeBankName"
          />
          <zorv-label-value
            [labelValue]="texts.Lbl_TollwayPymtDetail_RecipientActNo"
            [contentValue]="behindMask(account.displayPayeeAccountNumber, mask)"
          />
        </card-section>
      }

      @if (enrolment.transactionFeeOption === 'DISCOUNTED_LUMPSUM') {
        <card-section [title]="texts.Txt_TollwayPymtDetail_ServiceFee_onetime">
          <zorv-label-value
            [labelValue]="texts.Lbl_TollwayPymtDetail_ServiceFee_onetime"
            [contentValue]="
              money(enrolment.transactionFee) +
              (isLumpSumPaid(enrolment) ? ', ' + texts.Txt_TollwayPymtDetail_Paid : '')
            "
          />
        </card-section>
      }
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    .summary {
      display: grid;
      gap: var(--space-1);
      text-align: center;
    }

    .facts {
      display: grid;
      gap: var(--space-1);
      padding: var(--space-2) 0;
    }

    strong {
      font-size: var(--text-l);
      font-variant-numeric: tabular-nums;
    }
  `,
})
export class PaymentFacts {
  private readonly utils = inject(AppUtils);
  /**
   * Has to stand above mask, whose initialiser already reads it: class fields are set from top to
   * bottom.
   */
  private readonly store = inject(AppStore);

  protected readonly texts$ = loadTexts('TollwayManage_110');
  /** Whoever can't be told what his card has earned sees the rest. */
  protected readonly rewards$ = inject(RewardsApi)
    .getRewardsAccountsData()
    .pipe(catchError(() => of(null)));
  /**
   * Read once, when the component is built. It decides whether the country line can show (AU, with
   * a payee account), whether the payment dates are listed through the widget (AE, unless
   * monthly), and it is handed to ratesOf.
   */
  protected readonly country = inject(CommonService).countryCode;
  protected readonly mask = this.store.getGlobalConfig().getMaskCharacter();
  /**
   * This and the imported functions below are put on the instance because an Angular template
   * finds names on its component, not among the imports of the module.
   */
  protected readonly behindMask = behindMask;
  protected readonly counted = counted;
  /**
   * Gives scheduleText its words from this screen's texts; the list calls the same scheduleText
   * with words from listWords.
   */
  protected readonly detailWords = detailWords;
  /**
   * Used twice: in the summary, where an empty result lets the fee line be tried instead, and in
   * the schedule section, where the result is shown as it is.
   */
  protected readonly frequencyText = frequencyText;
  protected readonly rateTitle = rateTitle;
  protected readonly rateText = rateText;
  protected readonly recipientOf = recipientOf;
  /**
   * When this gives no items, the summary falls back on the one line of purposeOf, and leaves that
   * out too if it is empty.
   */
  protected readonly summaryOf = summaryOf;
  protected readonly purposeOf = purposeOf;
  protected readonly detailsOf = detailsOf;
  protected readonly scheduleText = scheduleText;
  protected readonly periodText = periodText;
  protected readonly paysFeeEachTime = paysFeeEachTime;
  /**
   * A falsy result hides the instalment section. feeText chooses its words by the same call, so
   * section and wording agree on whether there is a plan.
   */
  protected readonly planOf = planOf;
  /**
   * Asked only when the fee option is DISCOUNTED_LUMPSUM; true puts a comma and the text for paid
   * behind the amount.
   */
  protected readonly isLumpSumPaid = isLumpSumPaid;
  /**
   * The template tracks these rows by their rate, so the rates have to differ from row to row.
   */
  protected readonly ratesOf = ratesOf;

  /**
   * Angular sets inputs after the constructor has run, so field initialisers can't read this one.
   * Whatever depends on it is therefore a getter or a method.
   */
  @Input({ required: true }) enrolment!: Enrolment;
  /**
   * Handed on to summaryOf and purposeOf. It is partial, so an entry may be missing.
   */
  @Input({ required: true }) names!: Partial<BusinessContent>;
  /** Something is still to be paid. */
  @Input({ required: true }) isActive!: boolean;

  /**
   * Monthly payments get no frequency line in the summary, which goes straight to the fee check.
   * In the schedule section their duration is counted in months instead of payments: a duration of
   * 6 is worded with the text for months. They also skip the AE list of dates.
   */
  protected get isMonthly(): boolean {
    return this.enrolment.paymentScheduleType === 'FUTURE_DATE_RECURRING';
  }

  /**
   * One text for each scheduled date, in the order of the enrolment; without dates the list is
   * empty, not undefined.
   */
  protected get dateSchList(): readonly string[] {
    return (this.enrolment.paymentScheduleDates ?? []).map(({ paymentScheduleDate: day }) => dateText(day));
  }

  /**
   * Looked up anew at each read, so it follows the profile in the store. The template reads it
   * with ?., so that an undefined card leaves name and number blank and the rest of the section
   * stands.
   */
  protected get card() {
    return accountBy(this.store.getCustomerProfile(), this.enrolment.creditCard.cardId);
  }

  /**
   * Amounts come as text and may be absent; they go to the formatter unchanged, together with the
   * market's currency.
   */
  protected money(amount?: string): string {
    return this.utils.formatWithSign(this.utils.getLocalCurrency(), amount);
  }

  /**
   * Asked for only when no frequency line is shown and paysFeeEachTime holds. If money gives
   * $2.50, the line reads "+ $2.50" followed by the wording for a one-time fee when there is a
   * plan, or for the plain service fee when there is none.
   */
  protected feeText(texts: Texts['TollwayManage_110']): string {
    const text = planOf(this.enrolment)
      ? texts.Txt_TollwayPymtDetail_OnetimefpoServiceFee
      : texts.Txt_TollwayPymtDetail_ServiceFee;
    return `+ ${this.money(this.enrolment.transactionFee)} ${text}`;
  }

  /** Of the card that pays, whichever the customer looks at elsewhere. */
  protected rewardText({ rewardAccounts }: RewardAccounts, texts: Texts['TollwayManage_110']): string {
    const profile = this.store.getCustomerProfile();
    // The ids are compared by way of the profile, not with ===. The first account that matches is
    // taken.
    const own = rewardAccounts.find(({ cardId }) =>
      isSameAccount(profile, cardId, this.enrolment.creditCard.cardId),
    );
    // With no reward account for this card the line stays blank, rather than showing the balance
    // of another card.
    if (!own) return '';
    const text = miles.includes(own.rewardCategoryCode)
      ? texts.Txt_TollwayPymtDetail_ZorvMiles
      : texts.Txt_TollwayPymtDetail_RewardPoints;
    return counted(this.utils.formatAmount(own.availablePointBalance_number, 0), text);
  }
}
