/*
 * Shows the whole order once more, with fee and terms, and sends it when the customer confirms.
 * The order is worked out once by `orderIn` from the shared `transferRoad` state, while the
 * `Submission` kept in that same state does the sending. Its outcome decides what follows: a
 * refusal keeps the customer here with a reason, success opens the result, and an unknown outcome
 * leads home.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { map } from 'rxjs';
import { isPositive } from '#base/money';
import { fillIn } from '#base/text';
import { lookUp } from '#base/words';
import { WayBack } from '#core/app/way-back';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { home } from '#core/routing/home';
import { earnedWords } from '../../shared/earned-words';
import { leftOn } from '../../shared/reward-cards';
import { TermsRow } from '../../shared/terms-row';
import { PointsTransferService } from '../points-transfer-service';
import { orderIn, steps, transferRoad } from '../road';
import { transferTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** The last look at a transfer, with its fee and terms. */
@Component({
  selector: 'review-transfer',
  imports: [AsyncPipe, controls, TermsRow],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Review" />
        <main class="page-body">
          <div class="card">
            <zorv-label-value
              [labelValue]="texts.Lbl_From"
              [contentValue]="order.card.title + ' ' + order.card.number"
            />
            <zorv-label-value [labelValue]="texts.Lbl_To" [contentValue]="order.partner.programName" />
            <zorv-label-value [labelValue]="texts.Lbl_Number" [contentValue]="order.membershipCardNumber" />
            <zorv-label-value
              [labelValue]="texts.Lbl_Gets"
              [contentValue]="
                fillIn(lookUp(texts.Txt_Gets, order.partner.category, undefined), {
                  count: utils.formatAmount(order.credited, 0),
                })
              "
            />
            <zorv-label-value
              [labelValue]="texts.Lbl_Takes"
              [contentValue]="earned(order.points, order.card.rewardCategoryCode)"
            />
            <zorv-label-value
              [labelValue]="texts.Lbl_Left"
              [contentValue]="
                problem ? '' : earned(leftOn(order.card, order.points), order.card.rewardCategoryCode)
              "
            />
          </div>
          @if (order.membershipFee) {
            <div class="card">
              <div list-row>
                {{ texts.Lbl_PointsTansfer_Rcp_Fee }}
                @if (isPositive(order.membershipFee)) {
                  <small>{{
                    fillIn(texts.Txt_PointsTansfer_Rcp_FeeDesc1, { card: order.card.title })
                  }}</small>
                }
                <strong end>{{
                  utils.formatCurrencyHelper(utils.getLocalCurrency(), order.membershipFee)
                }}</strong>
              </div>
            </div>
          }
          <terms-row
            [name]="texts.Txt_PointsTransfer_Rcp_TnC"
            of="pointsTransfer"
            [terms]="terms$ | async"
            (opened)="tags.tapped('Review & Transfer', texts.Txt_PointsTransfer_Rcp_TnC)"
          />
          <p>{{ texts.Txt_Agree }}</p>
        </main>
        <div class="page-actions">
          <notice-box kind="bad" [text]="problem" />
          <zorv-button
            [text]="texts.Btn_Confirm"
            [spinnerBtn]="transfer.isBusy"
            (onTapEmitter)="pointsTransferMFAInterdict(texts)"
          />
        </div>
      </zorv-page>
    }
  `,
})
export class ReviewTransfer {
  protected readonly lookUp = lookUp;
  private readonly service = inject(PointsTransferService);
  private readonly animation = inject(AnimationService);
  private readonly wayBack = inject(WayBack);
  protected readonly utils = inject(AppUtils);
  protected readonly tags = transferTags();
  protected readonly texts$ = loadTexts('pointsTransfer600Content');
  /**
   * The terms have a text set of their own. The copy adds its heading under `Dynamic_Hdr`, the key
   * under which it is handed to `terms-row`.
   */
  protected readonly terms$ = loadTexts('pointsTransfer800Content').pipe(
    map((texts) => ({ ...texts, Dynamic_Hdr: texts.Hdr_PointsTranfer_TnC })),
  );
  protected readonly earned = earnedWords();
  protected readonly fillIn = fillIn;
  protected readonly isPositive = isPositive;
  protected readonly leftOn = leftOn;
  /**
   * Taken from the road and not made here, because the result screen reads the reply from it and
   * `beginAnew` asks it whether the transfer is spent. Its `isBusy` also drives the spinner on the
   * button.
   */
  protected readonly transfer = transferRoad.state.transfer;
  /** The route's guard has seen to it that nothing is missing. */
  protected readonly order = orderIn(transferRoad.state)!;
  /**
   * Empty means that nothing is wrong. Once there is a text, the template also blanks the
   * remaining points, since after a refusal the balance held here may no longer be right.
   */
  protected problem = '';

  /**
   * Sends the order as it was when the screen was made; nothing on this page can change it. The
   * texts are passed in by the template, because both the request and the wording of a refusal
   * need them.
   */
  protected pointsTransferMFAInterdict(texts: Texts['pointsTransfer600Content']): void {
    // Clears the reason for an earlier refusal, so it doesn't stand there while a new attempt is
    // running.
    this.problem = '';
    const { card, partner, points, membershipCardNumber, saveToFavoriteInfo } = this.order;
    // The figure sent is `points`, what the card gives, and not `credited`, what the partner makes
    // of it. Neither the credited amount nor the fee is part of the request.
    const request = {
      cardId: card.cardId,
      affinityPartnerId: partner.affinityPartnerId,
      membershipCardNumber,
      saveToFavoriteInfo,
      selectedPointsMilesToTransfer: points,
    };
    // The service's call is handed to `send`, and the screen subscribes to the outcome. The three
    // kinds below exclude each other, so at most one branch runs.
    this.transfer
      .send(this.service.apiRewardsPointsTransferAdd(request, texts.Txt_WhereToLook))
      .subscribe((outcome) => {
        // A reason found in the page texts comes first; without one, the general text is shown.
        // The customer stays here and can confirm again.
        if (outcome.kind === 'refused') this.problem = reasonIn(outcome.why, texts) ?? texts.Err_NotSent;
        // `replaceUrl` puts the result in the place of this page in the browser's history, so
        // going back from there doesn't lead to a review of a transfer already made.
        if (outcome.kind === 'done')
          this.animation.routingService('forward', '', steps.result, { replaceUrl: true });
        // It isn't known whether the points have gone, so the page is left and the same order
        // can't simply be confirmed again from here.
        if (outcome.kind === 'unknown') this.wayBack.leave(home);
      });
  }
}
