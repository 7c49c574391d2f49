/*
 * Asks for confirmation, sends a payment with points for the selected transactions, and then shows
 * a receipt or an error. The parent supplies the selection and its totals, and opens the sheet
 * through isVisible, which resets the state of the last payment. TransactionCalls builds the
 * request, and the submission sends it and reports one of several outcomes. The sheet doesn't hide
 * itself: it emits 'paid' or 'left' and leaves the rest to the parent.
 */
import { AsyncPipe } from '@angular/common';
import {
  Component,
  EventEmitter,
  inject,
  Input,
  type OnChanges,
  Output,
  type SimpleChanges,
} from '@angular/core';
import Big from 'big.js';
import { TransService } from '#business/cards/trans-service';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { screenSubmission } from '#core/step-up/submission';
import { loadTexts } from './texts';
import { type PaidPart, type PointsReceipt, TransactionCalls } from './transaction-calls';

/** The last look before points pay transactions of the current card, the payment itself, and what has come of it. */
@Component({
  selector: 'app-pay-with-points-600',
  imports: [AsyncPipe, controls],
  template: `
    <zorv-bottomsheet [status]="isVisible" (resetContent)="close()">
      @if (texts$ | async; as texts) {
        @if (receipt) {
          <div class="done" role="status">
            <zorv-tickmark />
            <h2>{{ texts.Hdr_Paid }}</h2>
            <p>{{ texts.Txt_Paid }}</p>
          </div>
          <zorv-label-value
            [labelValue]="texts.Lbl_PointsAfter"
            [contentValue]="points(receipt.availablePointBalance)"
          />
          <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="close()" />
        } @else {
          <h2>{{ texts.Hdr_PayWithPoints }}</h2>
          <div>
            @if (selectedCount > 1) {
              <zorv-label-value [labelValue]="texts.Lbl_Count" [contentValue]="points(selectedCount)" />
            }
            <zorv-label-value [labelValue]="texts.Lbl_Points" [contentValue]="points(selectedPoints)" />
            <zorv-label-value [labelValue]="texts.Lbl_Amount" [contentValue]="amount" />
            <zorv-label-value
              [labelValue]="texts.Lbl_PointsBefore"
              [contentValue]="points(totalAvailablePoints)"
            />
            <zorv-label-value
              [labelValue]="texts.Lbl_PointsAfter"
              [contentValue]="points(totalAvailablePoints - selectedPoints)"
            />
          </div>
          <notice-box kind="bad" [text]="hasFailed ? texts.Err_NotPaid : ''" />
          <zorv-button [text]="texts.Btn_Pay" [spinnerBtn]="payment.isBusy" (onTapEmitter)="pay()" />
        }
      }
    </zorv-bottomsheet>
  `,
  styles: `
    .done {
      display: grid;
      justify-items: center;
      gap: var(--space-2);
      text-align: center;
    }
  `,
})
export class PointsSheet implements OnChanges {
  private readonly calls = inject(TransactionCalls);
  private readonly trans = inject(TransService);
  private readonly utils = inject(AppUtils);

  readonly texts$ = loadTexts('points');
  /**
   * Its isBusy drives the button's spinner and also keeps close from emitting while a payment
   * runs.
   */
  readonly payment = screenSubmission<PointsReceipt>();

  @Input() isVisible = false;
  @Input() selectedCount = 1;
  /** False: what has come of it shows elsewhere. */
  @Input() singlePayment = true;
  /**
   * Shown as given and not summed from combinedTxnsInfo, so the parent must keep it in step with
   * the selected ids. The points left afterwards are worked out from it: 1000 available less 300
   * selected show 700.
   */
  @Input() selectedPoints = 0;
  /** Before the payment. */
  @Input() totalAvailablePoints = 0;
  @Input() selectedTxnReferenceIdList: readonly string[] = [];
  /** What is paid of each. */
  @Input() combinedTxnsInfo: readonly PaidPart[] = [];
  @Input() currencyCode = '';
  /**
   * 'paid' also covers a payment whose outcome is unknown; 'left' means that there is no receipt.
   */
  @Output() readonly closeEmitter = new EventEmitter<'paid' | 'left'>();

  /**
   * Its presence switches the template from the question to the result.
   */
  receipt?: PointsReceipt;
  hasFailed = false;

  ngOnChanges({ isVisible }: SimpleChanges): void {
    if (!isVisible?.currentValue) return;
    // Each opening starts afresh. A receipt left over from the last payment would otherwise appear
    // at once in place of the question.
    this.payment.renew();
    this.receipt = undefined;
    this.hasFailed = false;
  }

  /**
   * Writes whole numbers the market's way, for the count of transactions as well as for points.
   */
  points(count: number): string {
    return this.utils.formatAmount(count, 0);
  }

  /**
   * Added up with Big, because the amounts are decimal strings. One currency code labels the sum,
   * so the selected transactions must share it.
   */
  get amount(): string {
    const sum = this.parts.reduce((all, { amount }) => all.plus(amount), new Big(0));
    return this.utils.formatCurrencyHelper(this.currencyCode, sum);
  }

  /**
   * Sends the same parts that the amount above was summed from. An earlier error disappears while
   * the new attempt runs.
   */
  pay(): void {
    const cardId = this.trans.getCurrentCard()?.encodedCardNumber ?? '';
    this.hasFailed = false;
    this.payment.send(this.calls.pointsPayment(cardId, this.parts)).subscribe((outcome) => {
      if (outcome.kind === 'done') this.receipt = outcome.reply;
      // An unknown outcome may still have gone through, so the sheet closes as 'paid' and doesn't
      // claim that nothing was paid. After a success it stays open to show the receipt if
      // singlePayment is true; otherwise it closes directly.
      if (outcome.kind === 'unknown' || (this.receipt && !this.singlePayment)) this.closeEmitter.emit('paid');
      // A refusal keeps the sheet open with its error, and the button can be tapped again.
      this.hasFailed = outcome.kind === 'refused';
    });
  }

  close(): void {
    // What is under way is seen to its end.
    if (!this.payment.isBusy) this.closeEmitter.emit(this.receipt ? 'paid' : 'left');
  }

  /**
   * combinedTxnsInfo may hold more than was selected; the ids decide what is summed and paid. An
   * id without an entry there adds nothing.
   */
  private get parts(): readonly PaidPart[] {
    return this.combinedTxnsInfo.filter(({ transactionReferenceId }) =>
      this.selectedTxnReferenceIdList.includes(transactionReferenceId),
    );
  }
}
