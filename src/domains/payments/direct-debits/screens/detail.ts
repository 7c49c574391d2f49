/*
 * Shows one direct debit and offers what its status allows. Status 'RR' means a payee is asking,
 * so the customer can accept or reject; an active one can be edited or cancelled; others are only
 * shown. Decision loads the details, sends the answer and holds the busy flag and the failure that
 * the template shows. Rejecting and cancelling share one question sheet, and nothing is sent for
 * either until he says yes. Editing sends nothing from here: it prepares the shared state and goes
 * on to the review screen.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { fillIn, noValue } from '#base/text';
import { lookUp } from '#base/words';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { Decision } from '../decision';
import { type InstructionDetails, sectionOf } from '../instructions';
import { InstructionFacts } from '../parts/instruction-facts';
import { RefusalNotice } from '../parts/refusal-notice';
import { beginEdit, steps } from '../road';
import { tags } from '../tags';
import { loadTexts } from '../texts';

/** One direct debit: the customer changes or cancels it, or decides on one that a payee asks for. */
@Component({
  selector: 'edda-detail',
  imports: [AsyncPipe, controls, InstructionFacts, RefusalNotice],
  template: `
    @if (texts$ | async; as texts) {
      @if (words$ | async; as words) {
        <zorv-page>
          <page-header [title]="texts.Hdr_eDDA_ViewDetail_110" />
          @if (decision.details.value; as details) {
            @let payee = { payee: details.beneficiaryName };
            @let status = details.standingInstructionStatusCode;
            <main class="page-body">
              <p role="status">
                {{
                  status === 'RR'
                    ? fillIn(texts.Txt_eDDA_ViewDetail_110_Asked, payee)
                    : lookUp(words.Txt_Statuses, status, noValue)
                }}
              </p>
              <instruction-facts [of]="details" />
            </main>
            @if (status === 'RR' || sectionOf({ siStatus: status }) === 'active') {
              <div class="page-actions">
                <refusal-notice [failure]="decision.failure" />
                @if (status === 'RR') {
                  <zorv-button
                    [text]="texts.Btn_eDDA_ViewDetail_110_Accept"
                    [spinnerBtn]="decision.isBusy"
                    (onTapEmitter)="decision.send('accept', 'confirm', words.Txt_WhereToLook)"
                  />
                  <button
                    type="button"
                    class="button button-quiet"
                    [disabled]="decision.isBusy"
                    (click)="showTrxCancelletionBottomSheet = true"
                  >
                    {{ texts.Btn_eDDA_ViewDetail_110_Reject }}
                  </button>
                } @else {
                  <zorv-button
                    [text]="texts.Btn_eDDA_ViewDetail_110_Edit"
                    [spinnerBtn]="decision.isBusy"
                    (onTapEmitter)="edit(details)"
                  />
                  <button
                    type="button"
                    class="button button-quiet"
                    [disabled]="decision.isBusy"
                    (click)="cancelTransaction()"
                  >
                    {{ texts.Btn_eDDA_ViewDetail_110_Cancel }}
                  </button>
                }
              </div>
            }
            <question-sheet
              [status]="showTrxCancelletionBottomSheet"
              [title]="
                status === 'RR'
                  ? texts.Hdr_eDDA_ViewDetail_110_RejectSheet
                  : texts.Hdr_eDDA_ViewDetail_110_CancelSheet
              "
              [text]="
                fillIn(
                  status === 'RR'
                    ? texts.Txt_eDDA_ViewDetail_110_RejectSheet
                    : texts.Txt_eDDA_ViewDetail_110_CancelSheet,
                  payee
                )
              "
              [yesText]="texts.Btn_eDDA_ViewDetail_110_Yes"
              [noText]="texts.Btn_eDDA_ViewDetail_110_No"
              (yes)="cancelTransactionYes(details, words.Txt_WhereToLook)"
              (no)="cancelTransactionNo()"
            />
          } @else {
            <main class="page-body">
              <loading-state
                [of]="decision.details"
                [failure]="texts.Lbl_eDDA_Dashbrd_100_UnabletoLoad"
                [retry]="texts.Link_eDDA_Dashbrd_100_Retry"
              />
            </main>
          }
        </zorv-page>
      }
    }
  `,
})
export class InstructionDetail {
  private readonly analytics = inject(AnalyticsEngine);
  private readonly animation = inject(AnimationService);
  protected readonly texts$ = loadTexts('edda_viewdetail_110');
  protected readonly words$ = loadTexts('edda_words');
  protected readonly fillIn = fillIn;
  protected readonly lookUp = lookUp;
  /**
   * The template passes it an object with nothing but siStatus, since the details name their
   * status field differently from the dashboard's rows. If sectionOf came to need more of a row,
   * this call would have to change too.
   */
  protected readonly sectionOf = sectionOf;
  protected readonly noValue = noValue;
  /**
   * Created in a field initialiser, which is an injection context, so Decision can use inject()
   * itself. Creating it later, in a click handler for instance, would take that away.
   */
  protected readonly decision = new Decision();
  /**
   * One flag for both questions. The sheet's title and text follow the status, so the same sheet
   * asks about rejecting at 'RR' and about cancelling otherwise.
   */
  protected showTrxCancelletionBottomSheet = false;

  protected edit(details: InstructionDetails): void {
    // Has to come before the move: the review screen reads the shared state while it is being
    // created, both to tell an edit from a new direct debit and to fill in the amount.
    beginEdit(details);
    this.animation.routingService('forward', '', steps.review);
  }

  /**
   * Serves the cancel button of an active direct debit. The reject button sets the flag straight
   * from the template, so the cancel tag is not sent for it.
   */
  protected cancelTransaction(): void {
    this.showTrxCancelletionBottomSheet = true;
    this.analytics.triggerSiteCatalyst('PAGELOAD', tags.cancel);
  }

  /**
   * Answers "no" in both cases, after a reject as after a cancel. The direct debit is untouched,
   * and the page's buttons can be used again.
   */
  protected cancelTransactionNo(): void {
    this.showTrxCancelletionBottomSheet = false;
    this.analytics.triggerSiteCatalyst('PAGELOAD', tags.keep);
  }

  /**
   * The status is taken from the details on the page, the same ones that chose the sheet's
   * wording, so what is sent matches what he was asked.
   */
  protected cancelTransactionYes(
    { standingInstructionStatusCode }: InstructionDetails,
    whereToLook: string,
  ): void {
    this.showTrxCancelletionBottomSheet = false;
    // The first argument is 'cancel' both times; the second tells the two apart. At 'RR' this
    // sends 'cancel' with 'reject', at an active one 'cancel' with 'cancel'. Accepting goes
    // straight from the template with 'accept' and 'confirm'. A failure then shows in the notice
    // above the buttons.
    this.decision.send('cancel', standingInstructionStatusCode === 'RR' ? 'reject' : 'cancel', whereToLook);
  }
}
