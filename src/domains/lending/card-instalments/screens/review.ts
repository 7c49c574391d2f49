/*
 * Shows the conversion and the plan held by instalmentRoad, has them reviewed by the bank and
 * books them once the customer confirms. The review is requested as soon as the page is made;
 * until it arrives the confirm button spins, and if it fails a retry takes the button's place.
 * Confirming books at once, or goes through a bottom sheet first when the review carries an
 * agreement. A completed booking is appended to EPP_CONFIRM_RESPONSE, where BookedPlan finds it as
 * the last entry.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
import { BridgeService } from '#core/bridge/bridge-service';
import { type CallFailure, reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { SharedService } from '#core/market/shared-service';
import { AnimationService } from '#core/routing/animation-service';
import { home } from '#core/routing/home';
import { AppStore } from '#core/stores/app-store';
import { knownBy } from '#core/stores/customer-profile';
import { agreementNotStored, EppBookingService } from '../epp-booking-service';
import { PlanFigures } from '../parts/plan-figures';
import { RepaymentSchedule } from '../parts/repayment-schedule';
import { type Booking, idsOf, type Review } from '../plans';
import { instalmentRoad, steps } from '../road';
import { instalmentRules } from '../rules';
import { InstalmentTags } from '../tags';
import { type Content, loadTexts } from '../texts';

type Texts = Content['Review'];

/** All that the customer agrees to, and the one place where a plan is booked. */
@Component({
  selector: 'EPPBooking_400',
  imports: [AsyncPipe, controls, PlanFigures, RepaymentSchedule],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Review" />
        @if (conversion && plan) {
          <main class="page-body">
            <p class="instalment">
              <strong>{{ amount(plan.installmentAmount) }}</strong>
              {{ fillIn(texts.Txt_AMonth, { count: plan.tenor }) }}
            </p>
            <card-section [title]="texts.Hdr_Converted">
              <ul>
                @if (card.accountName) {
                  <li list-row>
                    {{ card.accountName }}
                    <small>{{ card.accountNumber }}</small>
                  </li>
                }
                @for (transaction of conversion.transactions; track transaction.transactionReferenceId) {
                  <li list-row>
                    {{ transaction.transactionDescription }}
                    <small>{{ showDay(transaction.transactionDate) }}</small>
                    <strong end>{{ amount(transaction.transactionAmount) }}</strong>
                  </li>
                }
                @if (conversion.transactions.length !== 1) {
                  <li list-row>
                    {{
                      conversion.isStatement
                        ? fillIn(texts.Lbl_Statement, {
                            date: showDay(conversion.statementDate),
                          })
                        : texts.Lbl_Amount
                    }}
                    <strong end>{{ amount(conversion.loanAmount) }}</strong>
                  </li>
                }
              </ul>
            </card-section>
            <card-section [title]="texts.Hdr_Plan">
              <plan-figures [plan]="plan" screen="review" [currencyCode]="conversion.currencyCode" />
              <button type="button" class="link" (click)="openTable()">{{ texts.Btn_Schedule }}</button>
            </card-section>
            <p [markup]="texts.Txt_EPPBKHKMADesc1 | safeMarkup: 'content'"></p>
            <div class="card">
              <button type="button" list-row icon="document" (click)="openPDF(texts)">
                {{ texts.Lbl_EPPBkTnCLink }}
              </button>
              @if (review?.userAgreement) {
                <button type="button" list-row icon="document" (click)="openAgreement(texts)">
                  {{ texts.Lbl_Agreement }}
                  <small>{{ texts.Txt_AgreementDesc }}</small>
                </button>
              }
            </div>
            @if (showTNC) {
              <p>{{ texts.Txt_TNC }}</p>
            }
          </main>
          <div class="page-actions">
            <notice-box kind="bad" [text]="problem" />
            @if (noReview; as why) {
              <notice-box kind="bad" [text]="reasonIn(why, texts) ?? texts.Err_Load" />
              <zorv-button quiet [text]="texts.Btn_TryAgain" (onTapEmitter)="prepare()" />
            } @else {
              <zorv-button
                [text]="texts.Lbl_EPPBkConfirm"
                [spinnerBtn]="!review || booking.isBusy"
                (onTapEmitter)="goToConfirm(texts)"
              />
            }
          </div>
          <zorv-bottomsheet [status]="showADP" (resetContent)="closeADP()">
            <h2>{{ texts.Hdr_Accept }}</h2>
            <button type="button" class="link" (click)="openAgreement(texts)">
              {{ texts.Lbl_Agreement }}
            </button>
            <label>
              <input
                #box
                type="checkbox"
                class="tick-box"
                [checked]="hasAccepted"
                (change)="hasAccepted = box.checked"
              />
              <span [markup]="texts.checkboxDesc | safeMarkup: 'content'"></span>
            </label>
            <zorv-button
              [text]="texts.Lbl_EPPBkConfirm"
              [disabled]="!hasAccepted"
              (onTapEmitter)="goEppEmeaConfirm(texts)"
            />
          </zorv-bottomsheet>
          <repayment-schedule
            [showTable]="showTable"
            [of]="{ conversion, plan }"
            [currencyCode]="conversion.currencyCode"
            (closeTableEmitter)="showTable = false"
          />
        }
      </zorv-page>
    }
  `,
  styles: `
    .instalment {
      text-align: center;
    }

    .instalment > strong {
      display: block;
      font-size: var(--text-xxl);
      line-height: var(--leading-tight);
    }

    .link {
      justify-self: start;
    }
  `,
})
export class ReviewPlan {
  private readonly bookings = inject(EppBookingService);
  protected readonly showDay = showDay;
  private readonly store = inject(AppStore);
  private readonly utils = inject(AppUtils);
  private readonly shared = inject(SharedService);
  private readonly phone = inject(BridgeService);
  private readonly animation = inject(AnimationService);
  private readonly tags = inject(InstalmentTags);
  private readonly destroyRef = inject(DestroyRef);
  /**
   * Kept as a whole because populatePostEPP reads the conversion, the plan and the offer indicator
   * from it again after the booking.
   */
  private readonly state = instalmentRoad.state;
  protected readonly texts$ = loadTexts('Review');
  protected readonly fillIn = fillIn;
  protected readonly reasonIn = reasonIn;

  /**
   * Undefined when nothing has been chosen, and the same goes for plan. The template then shows
   * just the header, and prepare asks for nothing.
   */
  protected readonly conversion = this.state.conversion;
  protected readonly card = knownBy(this.store.getCustomerProfile(), this.conversion?.cardId);
  protected readonly plan = this.state.plan;
  /**
   * Belongs to the state of the road and not to this component, so the busy flag isn't reset by
   * making the page anew over the same state.
   */
  protected readonly booking = this.state.booking;
  protected readonly showTNC = instalmentRules().showTNC;

  /** What the bank will book. Nothing until it has said so. */
  protected review?: Review;
  /** Why it can't. */
  protected noReview?: CallFailure;
  /**
   * Why the last attempt was refused. commonConfirm empties it before each new attempt, so an old
   * reason doesn't stand beside a running one.
   */
  protected problem = '';
  protected showTable = false;
  protected showADP = false;
  /**
   * Closing the sheet keeps the tick. errorHandler takes it back when the agreement could not be
   * stored.
   */
  protected hasAccepted = false;

  constructor() {
    this.tags.opened('Review and Confirm', this.isStatement);
    this.prepare();
  }

  /**
   * The strict comparison turns a missing conversion into false, as the tags need a plain boolean.
   */
  private get isStatement(): boolean {
    return this.conversion?.isStatement === true;
  }

  /**
   * Runs when the page is made and again from the retry button. Clearing noReview first swaps the
   * failure notice for the spinning confirm button while the new request is under way.
   */
  protected prepare(): void {
    if (!this.conversion || !this.plan) return;
    this.noReview = undefined;
    this.bookings
      .review(this.conversion, this.plan)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: (review) => (this.review = review),
        error: (why: CallFailure) => (this.noReview = why),
      });
  }

  /** Where the plan takes an agreement, the customer accepts it first. */
  protected goToConfirm(texts: Texts): void {
    // The sheet has its own confirm button, disabled until the box is ticked, and that one calls
    // goEppEmeaConfirm. A missing or empty agreement skips the sheet.
    if (this.review?.userAgreement) this.showADP = true;
    else this.commonConfirm(texts);
  }

  /**
   * The sheet closes first, because the spinner and the reason for a refusal appear on the page
   * and not in the sheet.
   */
  protected goEppEmeaConfirm(texts: Texts): void {
    this.closeADP();
    this.commonConfirm(texts);
  }

  protected closeADP(): void {
    this.showADP = false;
  }

  protected openTable(): void {
    this.tags.tapped('View Repayment Schedule', 'Review and Confirm', this.isStatement);
    this.showTable = true;
  }

  protected openPDF({ Lbl_EPPBkTnCLink, Txt_TermsURL: Txt_PDF_ExternalURL }: Texts): void {
    this.shared.pdfReader({ Dynamic_Hdr: Lbl_EPPBkTnCLink, Txt_PDF_ExternalURL, isExternalURLEnabled: true });
  }

  /**
   * Both buttons that lead here appear only for a review with an agreement, so the empty fallback
   * merely satisfies the type. Just a failure needs handling, and takeUntilDestroyed drops its
   * notice once the customer has left the page.
   */
  protected openAgreement({ Lbl_Agreement: pdfHeaderLabel, Txt_FileName: pdfFileName }: Texts): void {
    this.phone
      .r47GetpdfStatment(this.review?.userAgreement ?? '', { pdfHeaderLabel, pdfFileName })
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({ error: () => this.utils.notifyError({}) });
  }

  protected amount(amount: string): string {
    return this.utils.formatCurrencyHelper(this.conversion?.currencyCode, amount);
  }

  /**
   * The one way to a booking, with or without an agreement. Unlike the review, this subscription
   * isn't bound to the page by takeUntilDestroyed; the kind of outcome decides what happens next.
   */
  private commonConfirm(texts: Texts): void {
    const { conversion, review } = this;
    // A tap before the review has arrived does nothing, since the review is what gets booked.
    if (!conversion || !review) return;
    this.problem = '';
    const plan = this.bookings.booking(conversion.cardId, review, texts.Txt_WhereToLook);
    this.booking.send(plan).subscribe((outcome) => {
      // A refusal keeps the customer on the page with the reason, free to try again. After 'left'
      // nothing is forgotten, stored or routed.
      if (outcome.kind === 'refused') return this.errorHandler(outcome.why, texts);
      if (outcome.kind === 'left') return;
      // Reached by 'done' and by any outcome other than 'refused' and 'left'. The conversion and
      // the plan must still be in the state after this call, or populatePostEPP returns without
      // storing an entry.
      this.bookings.forget();
      // Has to come before the routing, because BookedPlan reads the stored entry while it is
      // being made.
      if (outcome.kind === 'done') this.populatePostEPP(outcome.reply);
      // Without a reply from the bank there is no booking to show, so such an outcome leads home.
      // replaceUrl is meant to keep the way back from returning to a review that has already been
      // sent.
      const next = outcome.kind === 'done' ? steps.result : home;
      this.animation.routingService('forward', '', next, { replaceUrl: true });
    });
  }

  /**
   * A reason found through the page's texts is preferred to the general one. When the agreement
   * wasn't stored the tick is withdrawn, so the customer has to accept again before the sheet's
   * button works.
   */
  private errorHandler(why: CallFailure, texts: Texts): void {
    this.problem = reasonIn(why, texts) ?? texts.Err_NotBooked;
    if (why.customCode === agreementNotStored) this.hasAccepted = false;
  }

  /** For the result, and for the pages that follow. */
  private populatePostEPP({ loanReferenceId, installmentAmount, initialInterestAmount }: Booking): void {
    const { conversion, plan, offerIndicator } = this.state;
    if (!conversion || !plan) return;
    // Appends in a new array and keeps earlier entries, because BookedPlan takes the last one as
    // its own and counts them all. The instalment in the bank's reply wins over the plan's: 85 in
    // the reply and 84 in the plan gives 85, and no figure in the reply gives 84. Without a
    // loanReferenceId, BookedPlan looks up the schedule by conversion and plan.
    this.store.addCustStore('EPP_CONFIRM_RESPONSE', [
      ...(this.store.getCustStore('EPP_CONFIRM_RESPONSE') ?? []),
      {
        loanAmount: conversion.loanAmount,
        chosenEPPPlan: { ...plan, selectedTxnRefId: idsOf(conversion.transactions) },
        monthlyInstalments: installmentAmount ?? plan.installmentAmount,
        offerIndicator,
        ...(initialInterestAmount && { initialInterestAmount }),
        loanReferenceId,
        conversion,
      },
    ]);
  }
}
