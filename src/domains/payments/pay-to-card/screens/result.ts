/*
 * Shows how the last confirmed payment ended. It takes what was sent and the bank's reply from
 * payToCardRoad.state once, while it is built, and shows nothing if no payment was sent. From the
 * date and the source it picks one of three titles: planned, asked for at another bank, or paid.
 * For a payment that isn't planned, the customer can also call up a report, whose failure is told
 * on the same page.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize } from 'rxjs';
import { accountLabel, fillIn } from '#base/text';
import { TxnJournalService } from '#business/cards/txn-journal-service';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { MarketDays } from '#core/market/market-days';
import { paymentOrigin } from '../../shared/origin';
import { isLater } from '../../shared/payment';
import { cardLabel } from '../accounts';
import { payToCardRoad } from '../road';
import { loadTexts, type Texts } from '../texts';

/** What has come of a card payment, with the bank's report of it. */
@Component({
  selector: 'payment-result',
  imports: [AsyncPipe, controls],
  template: `
    @if (sent && (texts$ | async); as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message
            [title]="isLater ? texts.Hdr_Planned : isAsked ? texts.Hdr_Asked : texts.Hdr_Paid"
            [text]="isLater ? fillIn(texts.Txt_Planned, { date: days.showDay(sent.date) }) : ''"
            [isPending]="isAsked"
          />
          <div class="card">
            <zorv-label-value
              [labelValue]="texts.Lbl_Amount"
              [contentValue]="utils.formatWithSign(sent.card.currencyCode, sent.amount)"
            />
            <zorv-label-value [labelValue]="texts.Lbl_To" [contentValue]="cardLabel(sent.card)" />
            <zorv-label-value [labelValue]="texts.Lbl_From" [contentValue]="accountLabel(sent.source)" />
            @if (receipt?.availableBalance; as balance) {
              <zorv-label-value
                [labelValue]="texts.Lbl_AvailableBalance"
                [contentValue]="utils.formatWithSign(sent.source.currencyCode, balance)"
              />
            }
            @if (sent.note) {
              <zorv-label-value [labelValue]="texts.Lbl_Note" [contentValue]="sent.note" />
            }
            <zorv-label-value
              [labelValue]="texts.Lbl_Reference"
              [contentValue]="receipt?.transactionReferenceId"
            />
          </div>
          @if (!isLater) {
            <button type="button" class="link" [disabled]="isLoading" (click)="getTransactionReport(texts)">
              {{ texts.Btn_Report }}
            </button>
          }
          <notice-box kind="bad" [text]="error" />
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="wayBack.leave(origin)" />
        </div>
      </zorv-page>
    }
  `,
})
export class PaymentResult {
  private readonly journal = inject(TxnJournalService);
  private readonly destroyRef = inject(DestroyRef);
  readonly utils = inject(AppUtils);
  readonly days = inject(MarketDays);
  readonly wayBack = inject(WayBack);

  readonly texts$ = loadTexts('PayToCard_500');
  readonly fillIn = fillIn;
  readonly accountLabel = accountLabel;
  readonly cardLabel = cardLabel;
  /**
   * The confirmed copy, not the form: changes made there since then mustn't alter what is reported
   * here.
   */
  readonly sent = payToCardRoad.state.sent;
  /**
   * May be missing, so the template reads it with care and leaves out the balance if there is
   * none.
   */
  readonly receipt = payToCardRoad.state.payment.reply;
  /**
   * Needs sent above it and is needed by isAsked below. It also hides the button for the report.
   */
  readonly isLater = isLater(this.sent?.date);
  /** Another bank may still say no. */
  readonly isAsked = !this.isLater && this.sent?.source.isDrawee === true;
  readonly origin = paymentOrigin();
  isLoading = false;
  error = '';

  /**
   * Takes the texts from the template, where they are already loaded, to have the words for a
   * failure at hand.
   */
  getTransactionReport({ Err_NoReport }: Texts['PayToCard_500']): void {
    this.isLoading = true;
    // Takes away the message of an earlier try, which would otherwise stand there during the new
    // one.
    this.error = '';
    // Only a failure is handled here; a success changes nothing on this screen but the button.
    // Leaving the screen ends the subscription, and finalize frees the button in each case.
    this.journal
      .showReport(this.sent?.card.cardId ?? '', this.receipt?.transactionReferenceId ?? '')
      .pipe(
        finalize(() => (this.isLoading = false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({ error: () => (this.error = Err_NoReport) });
  }
}
