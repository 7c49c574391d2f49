/*
 * Loads one payment by the reference number and inquiry type in the address, shows it through
 * PaymentFacts and offers one action on it. Whether the payment is active decides which:
 * cancelling, or setting it up again where the rules allow. Either way the button opens a question
 * first, and only a yes goes on to cancel or setUpAgain. A cancellation ends on a result screen,
 * on the list or, when the customer can try again, here with an error. The road's state carries
 * the result to the next screen.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { forkJoin } from 'rxjs';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { screenSubmission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import type { Enrolment, InquiryType } from '../../enrolments';
import { PaymentFacts } from '../parts/payment-facts';
import { manageRoad, steps } from '../road';
import { canSetUpAgain } from '../rules';
import { cancelTapped, tollwaymanage110 } from '../tags';
import { tagDetail, warningText } from '../terms';
import { loadNames, loadTexts, type Texts } from '../texts';
import { TollwayManageService } from '../tollway-manage-service';

/** One payment by card, whole: it can be cancelled, or set up again once it has ended. */
@Component({
  selector: 'enrolment-details',
  imports: [AsyncPipe, controls, PaymentFacts],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_TollwayPymtDetail" />
        <main class="page-body">
          @if (payment.value; as found) {
            <payment-facts [enrolment]="found.enrolment" [names]="found.names" [isActive]="isActive" />
          } @else {
            <loading-state
              [of]="payment"
              [failure]="texts.Err_TollwayPymtDetail_unabletoload"
              [retry]="texts.Err_TollwayPymtDetail_unabletoloadRetry"
            />
          }
        </main>
        @if (payment.value?.enrolment; as enrolment) {
          @if (isActive || canSetUpAgain(store, enrolment)) {
            <div class="page-actions">
              <notice-box kind="bad" [text]="error" />
              <zorv-button
                [text]="isActive ? texts.Btn_TollwayPymtDetail_Cancel : texts.Btn_TollwayPymtDetail_Reinit"
                [spinnerBtn]="cancellation.isBusy"
                (onTapEmitter)="ask(enrolment)"
              />
            </div>
          }
          @if (sheetTexts$ | async; as sheet) {
            <question-sheet
              [status]="showCancelPayment"
              [title]="isActive ? sheet.Hdr_TollwayCancelPymtPreConf : sheet.Hdr_TollwayReinitPymtPreConf"
              [text]="
                isActive
                  ? warningText(enrolment, fee(enrolment), sheet)
                  : sheet.Hdr_TollwayReinitPymtPreConf_Desc1
              "
              [yesText]="sheet.Btn_TollwayCancelPymtPreConf_Yes"
              [noText]="sheet.Btn_TollwayCancelPymtPreConf_No"
              (yes)="isActive ? cancel(enrolment, texts) : setUpAgain(enrolment)"
              (no)="showCancelPayment = false"
            />
          }
        }
      </zorv-page>
    }
  `,
})
export class EnrolmentDetails {
  private readonly service = inject(TollwayManageService);
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly utils = inject(AppUtils);
  protected readonly store = inject(AppStore);
  private readonly address = inject(ActivatedRoute).snapshot.queryParamMap;
  /**
   * Without the parameter this is '', which is also what the list sends where the market doesn't
   * tell statuses apart. isActive below counts it as active.
   */
  private readonly inquiryType = (this.address.get('inquiryType') ?? '') as InquiryType;
  private readonly names = loadNames();

  protected readonly texts$ = loadTexts('TollwayManage_110');
  protected readonly sheetTexts$ = loadTexts('TollwayManage_600');
  protected readonly warningText = warningText;
  protected readonly canSetUpAgain = canSetUpAgain;
  /**
   * One flag for the button's text, the question and what a yes does. 'A' and '' lead to
   * cancelling; 'O' and 'C' lead to setting up again, and there the button shows only if
   * canSetUpAgain holds.
   */
  protected readonly isActive = ['', 'A'].includes(this.inquiryType);
  /**
   * forkJoin gives its value only when names and enrolment have both come, so the template can
   * count on both; if either fails, the whole load fails.
   */
  protected readonly payment = new Loading(() =>
    forkJoin({
      names: this.names,
      enrolment: this.service.getCreditCardPaymentEnrollmentDetails(
        this.address.get('referenceNumber') ?? '',
        this.inquiryType,
      ),
    }),
  );
  protected readonly cancellation = screenSubmission();
  protected showCancelPayment = false;
  protected error = '';

  constructor() {
    this.analytics.openPage(tollwaymanage110);
  }

  protected fee({ transactionFee }: Enrolment): string {
    return this.utils.formatWithSign(this.utils.getLocalCurrency(), transactionFee);
  }

  /**
   * Clears the error of an earlier attempt, so it doesn't stand beside a new question. Only the
   * wish to cancel is reported to analytics, not that to set up again.
   */
  protected ask(enrolment: Enrolment): void {
    this.showCancelPayment = true;
    this.error = '';
    if (this.isActive) this.analytics.triggerSiteCatalyst('ACTION', ...cancelTapped(tagDetail(enrolment)));
  }

  protected cancel(enrolment: Enrolment, texts: Texts['TollwayManage_110']): void {
    this.showCancelPayment = false;
    const whereToLook = texts.Txt_TollwayPymtDetail_WhereToLook;
    const plan = this.service.cancellation(enrolment, whereToLook);
    this.cancellation.send(plan).subscribe((outcome) => {
      // Nothing is stored and nothing is opened for this outcome.
      if (outcome.kind === 'left') return;
      // Neither result screen would be true when the outcome isn't known, so the customer is led
      // to the list and the road's state stays as it was.
      if (outcome.kind === 'unknown') return this.goOn(steps.list);
      // A refusal with a null status keeps the customer here with a message by the button, from
      // where he can try again. This has to come before the lines below, which would send it to
      // the screen for refused cancellations.
      if (outcome.kind === 'refused' && outcome.why.status === null) {
        this.error = texts.Err_TollwayPymtDetail_Offline;
        return;
      }
      // Set before goOn, because the guards of the two result routes test these very fields:
      // cancelled for one, isRefused for the other.
      if (outcome.kind === 'done') manageRoad.state.cancelled = enrolment;
      else manageRoad.state.isRefused = true;
      this.goOn(outcome.kind === 'done' ? steps.cancelled : steps.notCancelled);
    });
  }

  protected setUpAgain(enrolment: Enrolment): void {
    this.showCancelPayment = false;
    // Put into the store before the set-up opens; the list writes the same key without a value
    // when it is built.
    this.store.addCustStore('ManagePayee', enrolment);
    // Passes on the link by which the customer came. Without one, origin is an empty object and
    // adds nothing to the address.
    const queryParams = manageRoad.state.origin;
    // Unlike goOn, this keeps the present page in the history, so Back leads here again.
    this.animation.routingService('forward', '', 'tollway-setup/tollway-setup-200', { queryParams });
  }

  /** The way back doesn't lead to what has been cancelled. */
  private goOn(step: string): void {
    this.animation.routingService('forward', '', step, { replaceUrl: true });
  }
}
