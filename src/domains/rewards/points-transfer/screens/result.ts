/*
 * Confirms a transfer that has been submitted: what the partner will credit, what the card gave,
 * what is left, the reference, and the fee if there is one to pay. The order and the receipt are
 * read once from the shared `transferRoad` state, while the screen is being made, so the review
 * must have sent the transfer before. Leaving goes home without ending the road; `beginAnew` does
 * that when it finds the transfer spent.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { isPositive, withCurrency } from '#base/money';
import { fillIn } from '#base/text';
import { lookUp } from '#base/words';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { home } from '#core/routing/home';
import { earnedWords } from '../../shared/earned-words';
import { leftOn } from '../../shared/reward-cards';
import { orderIn, transferRoad } from '../road';
import { transferTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** What the partner will credit, and what is left on the card. */
@Component({
  selector: 'transfer-result',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message [title]="texts.Hdr_Submitted" [text]="creditIn(texts)" />
          <div class="card">
            <zorv-label-value
              [labelValue]="texts.Lbl_Taken"
              [contentValue]="earned(order.points, order.card.rewardCategoryCode)"
            />
            <zorv-label-value
              [labelValue]="texts.Lbl_Left"
              [contentValue]="earned(leftOn(order.card, order.points), order.card.rewardCategoryCode)"
            />
            <zorv-label-value
              [labelValue]="texts.Lbl_Reference"
              [contentValue]="receipt.transactionReferenceId"
            />
          </div>
          @if (isPositive(order.membershipFee)) {
            <p>
              {{ texts.Lbl_PointsTansfer_Conf_FeeDesc1 }}&nbsp;{{ fee }}&nbsp;{{
                fillIn(texts.Lbl_PointsTansfer_Conf_FeeDesc2, { card: order.card.title })
              }}
            </p>
          }
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="wayBack.leave(home)" />
        </div>
      </zorv-page>
    }
  `,
})
export class TransferResult {
  private readonly utils = inject(AppUtils);
  protected readonly wayBack = inject(WayBack);
  protected readonly home = home;
  protected readonly texts$ = loadTexts('pointsTransfer700Content');
  protected readonly earned = earnedWords();
  protected readonly fillIn = fillIn;
  protected readonly isPositive = isPositive;
  /**
   * The card in the order is the one stored before the transfer, so its points still have to be
   * taken off here. With a balance loaded afterwards they could be counted twice.
   */
  protected readonly leftOn = leftOn;
  /** The route's guard has seen to it that both are there. */
  protected readonly order = orderIn(transferRoad.state)!;
  /**
   * The reply sits on the same `Submission` that the review sent, which is why the road must not
   * be ended between the two screens.
   */
  protected readonly receipt = transferRoad.state.transfer.reply!;
  /** In whole units: the review has had the rest. */
  protected readonly fee = withCurrency(
    this.utils.getLocalCurrency(),
    this.utils.formatAmount(this.order.membershipFee, 0),
  );

  /**
   * `transferTags` uses `inject`, so it has to be called during construction. 'complete' is the
   * counterpart of the 'start' reported when the partners were shown.
   */
  constructor() {
    transferTags().opened('Miles Request Submitted', 'complete');
  }

  /**
   * The partner's category picks the sentence. The count is `credited`, which `orderIn` works back
   * from the points taken, and not the amount as typed.
   */
  protected creditIn(texts: Texts['pointsTransfer700Content']): string {
    const { partner, credited, membershipCardNumber } = this.order;
    return fillIn(lookUp(texts.Txt_Submitted, partner.category, undefined), {
      programme: partner.programName,
      count: this.utils.formatAmount(credited, 0),
      number: membershipCardNumber,
    });
  }
}
