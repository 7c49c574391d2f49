/*
 * Lets the customer read an order, look at its price again, and approve or decline it. Either
 * decision passes through a sheet and ends in send, which notes it in the visit's state, runs the
 * plan from the API service and moves on by its outcome. The order is replaced whenever a document
 * or a fresh price changes it, and what may be done is worked out anew from the current one. Once
 * errormsg is set, it takes the place of the order and its buttons.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { finalize } from 'rxjs';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import type { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import type { Plan } from '#core/step-up/submission';
import { addressOf, cornerVisit, itemAt, keep } from '../corner';
import { hintFor, priceLine } from '../facts';
import { closedFor, hasPriceMoved, noticeOf, reasonOf, whyClosed } from '../failures';
import { allDone, hasRisks, isSameDeal, needsAgreement } from '../items';
import { Notation } from '../notation';
import { OrderPapers } from '../order-papers';
import { ApprovalTimes } from '../parts/approval-times';
import { DeclineSheet } from '../parts/decline-sheet';
import { Disclaimers } from '../parts/disclaimers';
import { OrderDocuments } from '../parts/order-documents';
import { OrderFacts } from '../parts/order-facts';
import { tags } from '../tags';
import { loadTexts, type Texts } from '../texts';
import { TransactionCornerAPIService } from '../transaction-corner-api-service';

/** An order in full, with what has to be read. Here the customer approves or declines it. */
@Component({
  selector: 'approval-detail',
  imports: [ApprovalTimes, AsyncPipe, controls, DeclineSheet, Disclaimers, OrderDocuments, OrderFacts],
  template: `
    @if (texts$ | async; as texts) {
      @let item = transactionItem;
      <zorv-page>
        <page-header [title]="texts.TC_Txt_AppvlMgr" />
        @if (errormsg) {
          <main class="page-body">
            <div class="page-message" role="alert">
              <line-icon class="picture" name="info" />
              <h2>{{ texts.Hdr_Closed }}</h2>
              <p>{{ errormsg }}</p>
            </div>
          </main>
          <div class="page-actions"><zorv-button [text]="texts.Btn_Done" (onTapEmitter)="back()" /></div>
        } @else {
          <main class="page-body">
            <approval-times [transactionItem]="item" [texts]="texts" />
            <order-facts [item]="item" [texts]="texts" />
            <order-documents [item]="item" [texts]="texts" (itemChange)="transactionItem = keep($event)" />
            <order-disclaimers [item]="item" [texts]="texts" />
            @if (hasRisks(item)) {
              <notice-box
                [kind]="refreshed === 'changed' ? 'warn' : 'plain'"
                [title]="refreshed ? texts[notes[refreshed]] : ''"
                [text]="refreshed ? priceLine(item, texts, notation) : ''"
              />
              <button
                type="button"
                class="link"
                [disabled]="isRefreshing || decision.isBusy"
                (click)="refreshPrice(texts)"
              >
                {{ item.bellquayBooking ? texts.Txt_AppvlMgr_RfreshPage : texts.Btn_AppvlMgr_RefreshPage }}
              </button>
            }
            @if (terms.value === undefined) {
              <loading-state [of]="terms" [failure]="texts.Err_Load" />
            } @else if (needsTick) {
              <div>
                <zorv-checkbox [itemName]="texts.Lbl_AcceptTerms" [checkBoxInputs]="selectAllCheckBoxInput" />
                <button type="button" class="link" (click)="papers.openTerms(texts)">
                  {{ texts.Lnk_Terms }}
                </button>
              </div>
            }
          </main>
          <div class="page-actions">
            <notice-box kind="bad" [text]="refusal" />
            <small role="status">{{
              hintFor(item, !needsTick || selectAllCheckBoxInput.checked, texts)
            }}</small>
            <zorv-button
              [text]="texts.Btn_DocDetails_Approve"
              [disabled]="!canApprove"
              [spinnerBtn]="decision.isBusy && state.decided?.isApproved === true"
              (onTapEmitter)="clickApprove()"
            />
            <button
              type="button"
              class="button button-quiet"
              [disabled]="decision.isBusy"
              (click)="clickDecline()"
            >
              {{ texts.Btn_DocDetails_Decline }}
            </button>
          </div>
        }

        <question-sheet
          [status]="showConfirm"
          [title]="texts.Hdr_Confirm"
          [text]="texts.Txt_Confirm"
          [yesText]="texts.Btn_yesApprove"
          [noText]="texts.Btn_AppvlMgrCancel"
          (yes)="confirmTransfer(texts)"
          (no)="showConfirm = false"
        />
        <decline-sheet
          [status]="showDecline"
          [description]="description"
          [texts]="texts"
          [isBusy]="decision.isBusy"
          (declined)="decline($event, texts)"
          (left)="showDecline = false"
        />
      </zorv-page>
    }
  `,
  styles: `
    small {
      text-align: center;
    }

    small:empty {
      display: none;
    }
  `,
})
export class ApprovalDetailComponent {
  private readonly calls = inject(TransactionCornerAPIService);
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly utils = inject(AppUtils);
  protected readonly notation = inject(Notation);
  private readonly destroyRef = inject(DestroyRef);
  readonly papers = inject(OrderPapers);

  readonly texts$ = loadTexts();
  readonly keep = keep;
  readonly hasRisks = hasRisks;
  readonly hintFor = hintFor;
  readonly priceLine = priceLine;
  /**
   * Names of texts, looked up by the value of refreshed. The literal types let the template index
   * the texts with them.
   */
  readonly notes = { changed: 'Txt_PriceChanged', unchanged: 'Txt_PriceUnchanged' } as const;
  /**
   * Shared with the result screen, which finds the decision here.
   */
  readonly state = cornerVisit.state;
  /**
   * The same object as in the visit's state, not one of this screen's own. Its isBusy locks the
   * buttons and makes send ignore a second decision.
   */
  readonly decision = this.state.decision;
  /** Whether he has accepted them once. */
  readonly terms = new Loading(() => this.calls.getTermAndConditionSatus());
  /**
   * Nothing here sets checked to true: the checkbox has to write into this very object, which
   * canApprove then reads.
   */
  selectAllCheckBoxInput = { checked: false };
  showConfirm = false;
  showDecline = false;
  isRefreshing = false;
  /** What has come of the last look at the price. */
  refreshed?: 'changed' | 'unchanged';
  /**
   * Stands above the buttons while the order can still be decided. Each new attempt clears it.
   */
  refusal = '';
  /** Why nothing can be decided here any longer. */
  errormsg = '';

  /** The guard has let nobody in without one. */
  transactionItem = itemAt(inject(ActivatedRoute).snapshot)!;

  get description(): string {
    return this.transactionItem.transaction.transactionDescription;
  }

  /**
   * Only a plain false counts as not accepted. While the answer is under way the value is
   * undefined and passes for accepted here, which does no harm, as the template then shows the
   * loading state and canApprove holds back.
   */
  get needsTick(): boolean {
    return needsAgreement(this.transactionItem, this.terms.value !== false);
  }

  /**
   * Worked out at each reading, so a changed order, a tick or a running refresh tells at once.
   * Declining doesn't ask for it.
   */
  get canApprove(): boolean {
    // Undefined terms block approval even where no tick is needed. With terms at true and no
    // agreement asked for, the box isn't shown and doesn't count; where one is asked for, it has
    // to be ticked.
    const isAgreed =
      this.terms.value !== undefined && (!this.needsTick || this.selectAllCheckBoxInput.checked);
    return isAgreed && allDone(this.transactionItem) && !this.isRefreshing;
  }

  /** A price that has moved is another one to agree to. */
  refreshPrice(texts: Texts): void {
    // Held on to because the field is overwritten below, and the new order has to be compared with
    // the one he was looking at.
    const before = this.transactionItem;
    // Makes canApprove false until the reply is in, so nobody approves a price that is just being
    // replaced. The finalize below lifts it after success and failure alike.
    this.isRefreshing = true;
    this.refreshed = undefined;
    this.calls
      .refreshed(before)
      .pipe(
        finalize(() => (this.isRefreshing = false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        // A fresh order may turn out to be closed. Then errormsg is filled and the whole page
        // gives way to that message; otherwise it is emptied.
        next: (item) => {
          this.transactionItem = keep(item);
          this.errormsg = whyClosed(item, texts) ?? '';
          this.refreshed = isSameDeal(item, before) ? 'unchanged' : 'changed';
          // His tick was for the former deal, so he has to give it again. With the same deal it
          // stays. A new object, not a changed flag, gives the checkbox a new input.
          if (this.refreshed === 'changed') this.selectAllCheckBoxInput = { checked: false };
        },
        // The order on the screen stays as it was, and refreshed stays undefined, so no word on
        // the price appears.
        error: (failure: unknown) => this.utils.notifyError(noticeOf(failure, texts)),
      });
  }

  /**
   * Sends nothing yet: it reports the tap and opens the question, whose yes leads to
   * confirmTransfer.
   */
  clickApprove(): void {
    if (!this.canApprove) return;
    this.analytics.triggerSiteCatalyst('ACTION', ...tags.pressed(this.description, 'Approve'));
    this.showConfirm = true;
  }

  clickDecline(): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...tags.pressed(this.description, 'Decline'));
    this.showDecline = true;
  }

  /**
   * The question closes first, whether or not anything is sent. Then canApprove is read again, as
   * it may have ceased to hold since the question was opened.
   */
  confirmTransfer(texts: Texts): void {
    this.showConfirm = false;
    if (!this.canApprove) return;
    this.analytics.triggerSiteCatalyst(
      'ACTION',
      ...tags.confirmed(this.description, 'Yes,approve', 'Approve'),
    );
    const whereToLook = { text: texts.Txt_WhereToLook };
    // False, which also stands for a failed lookup, becomes true, and the plan tells the bank of
    // the acceptance before it approves. True skips that step. Undefined doesn't get here, as
    // canApprove requires a value.
    const acceptsTerms = !this.terms.value;
    this.send(this.calls.approval(this.transactionItem, { acceptsTerms, whereToLook }), true, texts);
  }

  /**
   * Asks neither for the terms nor for read documents. The sheet stays open, with isBusy passed to
   * it, until send has an outcome.
   */
  decline(reason: string, texts: Texts): void {
    this.analytics.triggerSiteCatalyst(
      'ACTION',
      ...tags.confirmed(this.description, 'Yes,decline', 'Decline'),
    );
    const whereToLook = { text: texts.Txt_WhereToLook };
    this.send(this.calls.decline(this.transactionItem, reason, whereToLook), false, texts);
  }

  back(): void {
    this.animation.routingService('backward', '', '');
  }

  private send(plan: Plan, isApproved: boolean, texts: Texts): void {
    // The result tells of what is under way, whatever else is tapped.
    if (this.decision.isBusy) return;
    // Neither the last refusal nor the last word on the price may stand beside a new attempt.
    this.refusal = '';
    this.refreshed = undefined;
    // Set before sending for two reasons: the spinner on the approve button needs isApproved while
    // the decision is busy, and the result screen reads it as soon as it is built. It holds the
    // order as it was when sent.
    this.state.decided = { item: this.transactionItem, isApproved };
    // An outcome that arrives after he has left this screen is dropped here, so it can't lead him
    // away from wherever he has gone.
    this.decision
      .send(plan)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe((outcome) => {
        // Closed on any outcome, so that a refusal isn't hidden behind the sheet.
        this.showDecline = false;
        // The result takes this page's place in the history, so that going back doesn't return to
        // an order already decided.
        if (outcome.kind === 'done')
          this.animation.routingService('forward', '', addressOf('result'), { replaceUrl: true });
        // Nobody can say whether the bank has taken it, so neither a result nor a refusal is
        // shown.
        if (outcome.kind === 'unknown') this.back();
        if (outcome.kind === 'refused') this.refuse(outcome.why, texts);
      });
  }

  /**
   * A moved price isn't shown as a refusal: the new one is fetched, the customer sees that it
   * changed, and he has to approve again. For other reasons both fields are filled, but the
   * template shows the refusal only while errormsg is empty.
   */
  private refuse(why: CallFailure, texts: Texts): void {
    if (hasPriceMoved(why)) return this.refreshPrice(texts);
    this.errormsg = closedFor(why, texts) ?? '';
    this.refusal = reasonOf(why, texts);
  }
}
