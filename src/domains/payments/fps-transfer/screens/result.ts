/*
 * Shows the customer what has become of a transfer that was just sent. The page takes the finished
 * transfer from the shared state of the transfer road once, when it is made, and draws nothing if
 * there is none. The end of the transfer, its day and whether it is a red packet decide the title
 * and text, while the card below repeats the figures that were sent. A red packet that is done
 * also has a card prepared through the bridge at once, so that it can be shared later. Sharing
 * hides parts of the page until the bridge has answered.
 */
import { AsyncPipe } from '@angular/common';
import { afterNextRender, Component, inject, Injector } from '@angular/core';
import { finalize } from 'rxjs';
import { showDay } from '#base/days';
import { withPlainBlanks } from '#base/money';
import { fillIn, fillInName } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { BridgeService } from '#core/bridge/bridge-service';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AppStore } from '#core/stores/app-store';
import type { CustomerProfile } from '#core/stores/customer-profile';
import { isLater } from '../../shared/payment';
import { paymentOrigin } from '../../shared/origin';
import { rhythmOf } from '../parts/rhythm';
import { TransferPage } from '../parts/transfer-page';
import { fpsTransferRoad, isCrossCurrency } from '../road';
import { loadTexts, type Texts } from '../texts';
import { finalRefusals } from '../transfers';

/**
 * Taken from the text file itself, so a key removed there stops this page from compiling where
 * that key is named.
 */
type Outcomes = Texts['FPS_PaymentConfirmation_700']['outcomes'];

/** What has become of a transfer. */
@Component({
  selector: 'transfer-result',
  imports: [AsyncPipe, controls, TransferPage],
  template: `
    @if (sent && (texts$ | async); as texts) {
      @let outcome = outcomeIn(texts.outcomes);
      <transfer-page>
        <main class="page-body">
          <result-message
            [title]="fillInName(outcome.title, { name: sent.payee.accountName })"
            [text]="fillIn(outcome.text, { date: showDay(sent.transferDate) }) | safeMarkup"
            [hasFailed]="hasFailed"
            [isPending]="!isDone"
          />
          @if (sent.end === 'CHAT_FIRST') {
            <call-us [text]="texts.Txt_Call" />
          }
          <div class="card">
            <zorv-label-value
              [labelValue]="texts.Lbl_Amount"
              [contentValue]="utils.formatCurrencyHelper(sent.source.currencyCode, sent.amounts.sourceAmount)"
            />
            @if (isCrossCurrency(sent)) {
              <zorv-label-value
                [labelValue]="texts.Lbl_RecipientGets"
                [contentValue]="utils.formatCurrencyHelper(sent.destCurrency, sent.amounts.destinationAmount)"
              />
              @if (rate$ | async; as rate) {
                <zorv-label-value
                  [labelValue]="texts.Lbl_Rate"
                  [contentValue]="
                    fillIn(rate.Txt_Rate, {
                      source: sent.source.currencyCode,
                      destination: sent.destCurrency,
                      rate: utils.amountFormatter(sent.amounts.rate),
                    })
                  "
                />
              }
            }
            <zorv-label-value [labelValue]="texts.Lbl_To" [contentValue]="sent.payee.accountName" />
            <zorv-label-value
              [labelValue]="texts.Lbl_FPS_PaymentConfirmation_700_From"
              [contentValue]="sent.source.accountName + ' ' + sent.source.accountNumber"
            />
            @if (sent.recurrence && (repeat$ | async); as repeat) {
              <zorv-label-value [labelValue]="texts.Lbl_Repeat" [contentValue]="rhythmOf(sent, repeat)" />
            }
            @if (review$ | async; as review) {
              @if (sent.bank) {
                <zorv-label-value [labelValue]="review.Lbl_Bank" [contentValue]="sent.bank.value" />
              }
              @if (!state.isAngbao && sent.purpose) {
                <zorv-label-value [labelValue]="review.Lbl_Purpose" [contentValue]="sent.purpose.value" />
              }
              @if (!state.isAngbao && sent.billReference) {
                <zorv-label-value
                  [labelValue]="review.Lbl_FPS600_BillNo"
                  [contentValue]="sent.billReference"
                />
              }
              @if (sent.message) {
                <zorv-label-value
                  [labelValue]="state.isAngbao ? review.Lbl_AngbaoMessage : review.Lbl_Message"
                  [contentValue]="sent.message"
                />
              }
            }
            @if (sent.transactionId && !isShareBtnTriggred) {
              <zorv-label-value
                [labelValue]="texts.Txt_FPS_PaymentConfirmation_700_TransactionId"
                [contentValue]="sent.transactionId"
              />
            }
          </div>
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Lbl_FPS_PaymentConfirmation_700_Done"
            (onTapEmitter)="wayBack.leave(origin)"
          />
          @if (isDone && !isShareBtnTriggred) {
            <button type="button" class="button button-quiet" (click)="shareClick()">
              {{
                state.isAngbao ? texts.Txt_FPS_ShareThisAngbao : texts.Link_FPS_PaymentConfirmation_700_Share
              }}
            </button>
          }
        </div>
      </transfer-page>
    }
  `,
})
export class FpsPaymentConfirmation700Component {
  private readonly bridge = inject(BridgeService);
  private readonly injector = inject(Injector);
  readonly utils = inject(AppUtils);
  readonly wayBack = inject(WayBack);

  readonly texts$ = loadTexts('FPS_PaymentConfirmation_700');
  readonly rate$ = loadTexts('ExchangeRate');
  readonly repeat$ = loadTexts('FPS_Recurring');
  readonly review$ = loadTexts('FPS_PaymentReview_600');
  readonly fillIn = fillIn;
  readonly fillInName = fillInName;
  readonly rhythmOf = rhythmOf;
  readonly showDay = showDay;
  readonly isCrossCurrency = isCrossCurrency;
  readonly state = fpsTransferRoad.state;
  /**
   * Read once while the page is made, so it must be in the state before the navigation starts. A
   * transfer stored later would not reach this page. It also has to stand below the state field,
   * as field initialisers run in order.
   */
  readonly sent = this.state.sent;
  /**
   * Any other end, a code from the bank or no transfer at all, counts as not done: it takes away
   * the share button and shows the message as pending.
   */
  readonly isDone = this.sent?.end === 'done';
  /** Not so what the bank still looks into: nobody is to pay that again. */
  readonly hasFailed = finalRefusals.includes(this.sent?.end ?? '');
  readonly origin = paymentOrigin();
  /** The phone takes a picture of the page, on which neither reference nor buttons are to be. */
  isShareBtnTriggred = false;

  constructor() {
    // The store is injected only when a card is needed. That works here because a constructor
    // still runs in an injection context; the same call inside a click handler would throw.
    if (this.state.isAngbao && this.isDone) this.prepareCard(inject(AppStore).getCustomerProfile());
  }

  /** The phone draws the card that the customer may share, and needs a while for its pictures. */
  private prepareCard(profile?: CustomerProfile): void {
    const { sent, bridge } = this;
    if (!sent) return;
    // Without a profile or a welcome message both names are empty, and the trim below leaves an
    // empty sender. With only the first name "Ana", "Ana " becomes "Ana".
    const { customerFirstName = '', customerLastName = '' } = profile?.welcomeMessage ?? {};
    const card = {
      senderName: `${customerFirstName} ${customerLastName}`.trim(),
      receiverName: sent.payee.accountName,
      amountToDisplay: withPlainBlanks(
        this.utils.formatCurrencyHelper(sent.source.currencyCode, sent.amounts.sourceAmount),
      ),
      isEnhancedShareEnabled: true,
      shareTransContent: sent.message,
    };
    // A card that can't be prepared changes nothing on this page. The empty handler is still
    // needed, since RxJS reports an error that nobody handles as an uncaught one.
    bridge.initSliderImageDownload(card).subscribe({ error: () => undefined });
  }

  /** What the bank has no words for is under way, unless it was said to be over. */
  outcomeIn(outcomes: Outcomes): Outcomes['done'] {
    // The same object under a wider type, so that it can be asked for any code the bank may send,
    // not just for the keys in the text file.
    const known: Readonly<Record<string, Outcomes['done']>> = outcomes;
    // The end is itself the key: a code with words of its own gets them, any other falls back to
    // those for a pending review.
    if (!this.isDone) return known[this.sent?.end ?? ''] ?? outcomes.transactionPendingReview;
    // Asked before the red packet, so a red packet for a later day is told as planned and not as
    // sent.
    if (this.sent && isLater(this.sent.transferDate)) return outcomes.planned;
    return this.state.isAngbao ? outcomes.angbao : outcomes.done;
  }

  shareClick(): void {
    const { bridge } = this;
    // Set before anything is shared: the template then drops the transaction number and the share
    // button. Once the sharing completes or fails, finalize clears it and both come back.
    this.isShareBtnTriggred = true;
    const share = () =>
      (this.state.isAngbao ? bridge.shareTransactionAngBaoCard() : bridge.shareTransactionWithCallback())
        .pipe(finalize(() => (this.isShareBtnTriggred = false)))
        // He may have changed his mind.
        .subscribe({ error: () => undefined });
    // The changed flag reaches the page only with the next rendering, so sharing at once would
    // still catch the old one. The injector is handed over because a click runs outside an
    // injection context, where afterNextRender can't find one by itself.
    afterNextRender(share, { injector: this.injector });
  }
}
