/*
 * Sums up a payment with points and sends it once the customer agrees. The totals are derived from
 * the parts handed in, while the submission holds what the template shows of the progress: busy or
 * refused. A payment that is done is put into the store and reported as 'paid', an unknown outcome
 * is reported as 'changed', and a refusal stays on the sheet with its reason until the customer
 * tries again or closes it.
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
import type { Decimal } from '#base/money';
import { fillIn } from '#base/text';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { screenSubmission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { earnedWords } from '../shared/earned-words';
import { amountOf, type PaidPart, pointsOf } from './payment';
import { PayWithPointsService, type PointsReceipt } from './pay-with-points-service';
import { loadTexts, type Texts } from './texts';
import { InUnits } from './units';

/** The last look before points pay purchases of a card, and the payment itself. The result has a screen of its own. */
@Component({
  selector: 'app-pay-with-points-600',
  imports: [AsyncPipe, controls, InUnits],
  template: `
    <zorv-bottomsheet [status]="isVisible" (resetContent)="close()">
      @if (texts$ | async | inUnits: rewardCategoryCode; as texts) {
        <h2>{{ texts.Hdr_Pay }}</h2>
        <div>
          @for (part of parts; track part.transaction.transactionReferenceId) {
            <zorv-label-value
              [labelValue]="part.transaction.transactionDescription"
              [contentValue]="paid(part, texts)"
            />
          }
          <zorv-label-value [labelValue]="texts.Lbl_TheyPay" [contentValue]="money(amountOf(parts))" />
          <zorv-label-value
            [labelValue]="texts.Lbl_Cost"
            [contentValue]="earned(selected, rewardCategoryCode)"
          />
          <zorv-label-value
            [labelValue]="texts.Lbl_Left"
            [contentValue]="
              payment.refusal ? '' : earned(totalAvailablePoints - selected, rewardCategoryCode)
            "
          />
        </div>
        <notice-box
          kind="bad"
          [title]="payment.refusal ? texts.Err_NotPaid : ''"
          [text]="reasonIn(payment.refusal, texts) ?? ''"
        />
        <zorv-button [text]="texts.Hdr_Pay" [spinnerBtn]="payment.isBusy" (onTapEmitter)="pay()" />
      }
    </zorv-bottomsheet>
  `,
})
export class ConfirmSheet implements OnChanges {
  private readonly service = inject(PayWithPointsService);
  private readonly store = inject(AppStore);
  private readonly utils = inject(AppUtils);

  protected readonly texts$ = loadTexts('PayWithPoints_600');
  protected readonly earned = earnedWords();
  protected readonly amountOf = amountOf;
  protected readonly reasonIn = reasonIn;
  /**
   * Shared by the button, the notice and the closing: it tells whether a payment is under way and
   * why the last one was refused.
   */
  protected readonly payment = screenSubmission<PointsReceipt>();

  @Input() isVisible = false;
  @Input() cardId = '';
  /** What the card earns. */
  @Input() rewardCategoryCode?: string;
  @Input() parts: readonly PaidPart[] = [];
  /** Before the payment. */
  @Input() totalAvailablePoints = 0;
  /** After "paid", the result's screen has what it needs. "changed": what can be paid, and by how much, has to be asked anew. */
  @Output() readonly closeEmitter = new EventEmitter<'paid' | 'changed' | 'left'>();

  /**
   * The parameter is the change of the input, not the input itself. Each opening renews the
   * submission, so that an earlier refusal is not shown again; changes to other inputs leave it
   * alone.
   */
  ngOnChanges({ isVisible }: SimpleChanges): void {
    if (isVisible?.currentValue) this.payment.renew();
  }

  /**
   * Derived on each reading, so it cannot drift from the parts. With 5000 points available and
   * parts that take 1200, the sheet shows 3800 as left.
   */
  protected get selected(): number {
    return pointsOf(this.parts);
  }

  /** All of them were paid with one card. */
  protected money(amount: Decimal): string {
    // The first part lends its currency to every amount; with no parts there is none to pass on.
    return this.utils.formatCurrencyHelper(this.parts[0]?.transaction.currencyCode, amount);
  }

  /** He may come from a purchase that his points pay in part only. */
  protected paid({ amount, isWhole, transaction }: PaidPart, texts: Texts<'PayWithPoints_600'>): string {
    // For 40 out of a purchase of 100 the words name both amounts; a purchase paid in whole shows
    // just the one.
    const part = this.money(amount);
    return isWhole
      ? part
      : fillIn(texts.Txt_PartOf, { part, whole: this.money(transaction.transactionAmount) });
  }

  protected pay(): void {
    // Read before the call goes out, so that the store later gets exactly what was sent, even if
    // the parent changes its inputs in the meantime.
    const { cardId, rewardCategoryCode, parts, totalAvailablePoints: balance } = this;
    this.payment.send(this.service.payment(cardId, { parts, balance })).subscribe((outcome) => {
      // Nobody can say here whether the points were taken, so the figures on the screen behind can
      // no longer be relied on.
      if (outcome.kind === 'unknown') this.closeEmitter.emit('changed');
      if (outcome.kind === 'done') {
        // Has to come before the 'paid' below: the guard of the result's route looks for this
        // entry and would otherwise send the customer back to choosing purchases.
        this.store.addCustStore('paidWithPoints', {
          cardId,
          rewardCategoryCode,
          parts,
          receipt: outcome.reply,
        });
        this.closeEmitter.emit('paid');
      }
    });
  }

  protected close(): void {
    // What is under way is seen to its end.
    if (this.payment.isBusy) return;
    // A refusal that carries an errorMsg counts as 'changed', so the parent asks anew. Without a
    // refusal, or with one that has no such message, the customer has merely left.
    this.closeEmitter.emit(this.payment.refusal?.errorMsg ? 'changed' : 'left');
  }
}
