/*
 * Lets the customer check a transfer, add the last details and send it. Payee, account, amount,
 * day, purpose and words live in the shared state of the transfer road, which the template writes
 * to directly; the getters work out from it, and from the live quote, whether paying is possible.
 * Paying builds one order, sends it and hands the outcome on. A payment that is done or finally
 * refused goes to the result page, an unknown outcome leaves the transfer, and another refusal
 * keeps the customer here with the reason, a new quote and fresh accounts.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { today } from '#base/days';
import { fillIn } from '#base/text';
import { WayBack } from '#core/app/way-back';
import type { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import type { CallOutcome } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { isLater, type Quote } from '../../shared/payment';
import { hasEmoji } from '../../shared/emoji';
import { Payment700 } from '../../shared/leave-payment';
import { LiveQuote } from '#business/live-quote';
import { paymentOrigin } from '../../shared/origin';
import { PayDate } from '../../shared/pay-date';
import { PayNote } from '../../shared/pay-note';
import { AngbaoMessage } from '../parts/angbao-message';
import { ExchangeRate } from '../parts/exchange-rate';
import { FailureSheet } from '../parts/failure-sheet';
import { PayeeLine } from '../parts/payee-line';
import { RedEnvelope } from '../parts/red-envelope';
import { rhythmOf } from '../parts/rhythm';
import { TransferPage } from '../parts/transfer-page';
import { proxyIn } from '../proxies';
import { amountsOf, fpsTransferRoad, inEach, isCrossCurrency, type Sent, steps, wishOf } from '../road';
import { loadTexts } from '../texts';
import { FpsTransferService } from '../fps-transfer-service';
import {
  billRefRegexCheck,
  finalRefusals,
  isAbove,
  type Purpose,
  type Receipt,
  type SourceAccount,
  type Wish,
} from '../transfers';

/**
 * Ties the label that a list shows to the purpose behind it, so that a choice gives back the
 * purpose itself and needs no search by text.
 */
interface PurposeRow {
  readonly label: string;
  readonly purpose: Purpose;
}

/** The last look at a transfer: when, what for, and with which words. */
@Component({
  selector: 'review-transfer',
  imports: [
    AngbaoMessage,
    AsyncPipe,
    controls,
    ExchangeRate,
    FailureSheet,
    PayDate,
    PayeeLine,
    Payment700,
    PayNote,
    RedEnvelope,
    TransferPage,
  ],
  template: `
    @if (
      {
        page: texts$ | async,
        repeat: repeat$ | async,
        purpose: purposeTexts$ | async,
        quoted: quote.now | async,
      };
      as shown
    ) {
      @if (shown.page && shown.repeat && payee && source) {
        @let texts = shown.page;
        <transfer-page [title]="state.isAngbao ? texts.Hdr_ReviewAngbao : texts.Hdr_Review" (back)="goBack()">
          <main class="page-body">
            @if (state.isAngbao) {
              <red-envelope
                [currency]="source.currencyCode"
                [amount]="state.isInPairs ? inEach : amounts?.sourceAmount"
                [isInPairs]="state.isInPairs"
              />
            }
            <div class="card">
              <zorv-label-value
                [labelValue]="texts.Lbl_Amount"
                [contentValue]="utils.formatCurrencyHelper(source.currencyCode, amounts?.sourceAmount)"
              />
              @if (state.isInPairs) {
                @let each = utils.formatCurrencyHelper(source.currencyCode, inEach);
                <zorv-label-value
                  [labelValue]="isLocaleLang ? texts.Txt_FPS_AngbaoChinese : texts.Txt_FPS_Angbao_InPairs"
                  [contentValue]="isLocaleLang ? each : each + ' ' + texts.Txt_FPS_AngbaoEach"
                />
              }
              @if (isCrossCurrency) {
                <zorv-label-value
                  [labelValue]="texts.Lbl_RecipientGets"
                  [contentValue]="utils.formatCurrencyHelper(state.destCurrency, amounts?.destinationAmount)"
                />
                <exchange-rate
                  [quote]="quote"
                  [source]="source.currencyCode"
                  [destination]="state.destCurrency"
                />
              }
              <payee-line [label]="texts.Lbl_To" [payee]="payee" />
              @if (state.bank) {
                <zorv-label-value [labelValue]="texts.Lbl_Bank" [contentValue]="state.bank.value" />
              }
              <zorv-label-value
                [labelValue]="texts.Lbl_From"
                [contentValue]="source.accountName + ' ' + source.accountNumber"
              />
            </div>
            <notice-box kind="bad" [text]="isTooMuch ? texts.Err_Exceeds : ''" />

            @if (isCrossCurrency) {
              <div class="card">
                <zorv-label-value [labelValue]="texts.Lbl_When" [contentValue]="texts.Txt_Today" />
              </div>
            } @else {
              @if (!state.recurrence) {
                <pay-date [(day)]="state.transferDate" />
              }
              @if (!state.isAngbao) {
                <list-field
                  [label]="texts.Lbl_Repeat"
                  [chosen]="{ label: rhythmOf(state, shown.repeat) }"
                  (elsewhere)="selectDate()"
                />
              }
            }

            @if (state.isAngbao) {
              <angbao-message [most]="most" [(message)]="state.message" />
            } @else {
              @if (purposes.length) {
                <list-field
                  [label]="texts.Lbl_Purpose"
                  [labels]="{ chosen: shown.purpose?.Txt_FPS310_pot_Selected }"
                  [options]="purposes"
                  [chosen]="chosenPurpose"
                  (chosenChange)="onPurposeSelect($event)"
                />
              }
              @if (payee.billRefMinLength) {
                <zorv-textbox
                  [labelText]="texts.Lbl_FPS600_BillNo"
                  [value]="state.billReference"
                  [mend]="billRefRegexCheck"
                  [errorText]="
                    state.billReference && isBillRefInvalid
                      ? fillIn(texts.Err_BillNo, { count: payee.billRefMinLength })
                      : ''
                  "
                  (onChangeEmitter)="state.billReference = $event"
                />
              } @else {
                <pay-note [label]="texts.Lbl_Message" [most]="most" [(note)]="state.message" />
              }
            }
          </main>
          <div class="page-actions">
            @if (!hasPurpose) {
              <p role="status">{{ texts.Txt_ChoosePurpose }}</p>
            }
            <zorv-button
              [text]="state.isAngbao ? texts.Btn_SendAngbao : texts.Lbl_FPS600_Pay"
              [disabled]="!canPay"
              [spinnerBtn]="state.payment.isBusy"
              (onTapEmitter)="reviewContinue()"
            />
            <button
              type="button"
              class="button button-quiet"
              [disabled]="state.payment.isBusy"
              (click)="isLeaving = true"
            >
              {{ texts.Lbl_Cancel }}
            </button>
          </div>
          <failure-sheet [why]="failure" (closed)="failure = undefined" />
          <leave-payment
            [sheetStatus]="isLeaving"
            [wayOut]="closeClick"
            (navigateEmitter)="isLeaving = false"
          />
        </transfer-page>
      }
    }
  `,
})
export class FpsPaymentReview600Component {
  private readonly fps = inject(FpsTransferService);
  private readonly animation = inject(AnimationService);
  readonly utils = inject(AppUtils);
  readonly wayBack = inject(WayBack);

  readonly texts$ = loadTexts('FPS_PaymentReview_600');
  readonly repeat$ = loadTexts('FPS_Recurring');
  readonly purposeTexts$ = loadTexts('PnT_POT_310');
  /** In Chinese, one word says that there are two and how much is in each. */
  readonly isLocaleLang = inject(CommonService).getCurrentLocale().toLowerCase().startsWith('zh');
  readonly fillIn = fillIn;
  readonly rhythmOf = rhythmOf;
  readonly billRefRegexCheck = billRefRegexCheck;
  readonly state = fpsTransferRoad.state;
  readonly payee = this.state.payee;
  /**
   * The name on the right is the imported function, the field keeps its answer. It is worked out
   * once, so the currencies must not change while this page stands.
   */
  readonly isCrossCurrency = isCrossCurrency(this.state);
  readonly inEach = inEach(this.state);
  readonly quote = new LiveQuote<Wish, Quote>(fpsTransferRoad.scope, (wish) =>
    this.fps.fxrateFpsDetails(wish),
  );
  /**
   * Without details the list is empty, which hides the field and lets the payment go on without a
   * purpose. The rows are made once, so the chosen row is the very object that the list was given.
   */
  readonly purposes = (this.state.details?.purposes ?? []).map((purpose): PurposeRow => ({
    label: purpose.value,
    purpose,
  }));
  readonly origin = paymentOrigin();
  /** Characters in a message. */
  readonly most = inject(AppStore).getGlobalConfig().getMaxLength_Comment();
  /** To the choice of a payee, for another transfer. Nothing of this one is left. */
  readonly closeClick = (): void => {
    // An arrow function, because the template hands it to the leave sheet as a value and it must
    // keep its "this". The road is ended before the navigation, so the first page starts without
    // the old transfer.
    fpsTransferRoad.end();
    this.animation.returnTo(steps.choosePayee);
  };
  isLeaving = false;
  failure?: CallFailure;

  constructor() {
    // Asked once, with the wish as it stands on arrival. What the customer changes on this page,
    // such as the day or the message, asks for no other quote.
    this.quote.ask(wishOf(this.state));
  }

  /**
   * Read afresh each time, unlike the payee, because a refusal can put a newer copy of the account
   * into the state.
   */
  get source(): SourceAccount | undefined {
    return this.state.source;
  }

  /**
   * Worked out on each reading from the quote held at that moment. While it is undefined the
   * customer can't pay, which covers the wait for a rate.
   */
  get amounts() {
    return amountsOf(this.state, this.quote.held);
  }

  get chosenPurpose(): PurposeRow | undefined {
    // Compares objects, not keys. This finds the row because the purpose in the state is one out
    // of the same details; an equal copy would leave the field without a choice.
    return this.purposes.find(({ purpose }) => purpose === this.state.purpose);
  }

  /** Red packets need none. */
  get hasPurpose(): boolean {
    // Where the bank lists no purposes there is nothing to choose, so that counts as settled too.
    // Otherwise the page asks for one and the button stays disabled.
    const { isAngbao, purpose } = this.state;
    return isAngbao || purpose !== undefined || this.purposes.length === 0;
  }

  get isBillRefInvalid(): boolean {
    // For a payee who wants at least 6 characters, a reference of 4 is invalid and one of 6 is
    // fine. Without a minimum the test is 0 at the least against 0, so it is never invalid.
    return this.state.billReference.length < (this.payee?.billRefMinLength ?? 0);
  }

  /** A later payment needs no money yet. */
  get isTooMuch(): boolean {
    // With an exchange of currency the payment is made today, so a later day still left in the
    // state doesn't lift the limit. An account without a known balance is not held back here.
    const { isCrossCurrency, state, source, amounts } = this;
    const isToday = isCrossCurrency || !isLater(state.transferDate);
    const most = source?.availableBalance;
    return isToday && most !== undefined && isAbove(amounts?.sourceAmount, most);
  }

  get canPay(): boolean {
    const { isAngbao, message } = this.state;
    // The length of a bill reference matters only outside red packets, which show no field for it.
    const isSaid = this.hasPurpose && (isAngbao || !this.isBillRefInvalid);
    // Of the wishes on a red packet, only the customer's own have been looked at: the bank's can be sent.
    const isSendable = isAngbao || !hasEmoji(message);
    return this.amounts !== undefined && !this.isTooMuch && isSaid && isSendable;
  }

  selectDate(): void {
    this.animation.routingService('forward', '', steps.repeat);
  }

  onPurposeSelect({ purpose }: PurposeRow): void {
    this.state.purpose = purpose;
  }

  reviewContinue(): void {
    // The getters are read once here. The order and the result page thus share the same amounts
    // and quote number, even if another quote comes in meanwhile.
    const { state, payee, source, amounts, isCrossCurrency } = this;
    // Asked again although the button is disabled in these cases, so that a tap which still gets
    // through sends nothing. It also tells the compiler that all three are there.
    if (!payee || !source || !amounts || !this.canPay) return;
    const { isAngbao, isInPairs, billReference, message } = state;
    // What was chosen before money had to be exchanged doesn't count.
    const transferDate = isCrossCurrency ? today() : state.transferDate;
    const recurrence = isCrossCurrency || isAngbao ? undefined : state.recurrence;
    // The reason for an earlier refusal goes before the new attempt, so a sheet that is open can't
    // be taken for the new answer.
    this.failure = undefined;
    this.quote.keep();
    // The amount is what the payee receives, in his currency. A day that isn't later and a red
    // packet's purpose are left out as keys, not sent as undefined. The remarks carry either the
    // bill reference or the message: the reference only if the payee has a minimum length for it
    // and this is no red packet.
    const plan = this.fps.payment({
      sourceAccountId: source.accountId,
      payee: proxyIn(payee),
      bankCode: state.bank?.apiDesc,
      destinationCurrency: state.destCurrency,
      amount: amounts.destinationAmount,
      quoteId: amounts.quoteId,
      isAngbao,
      isInPairs,
      ...(isLater(transferDate) && { transferDate }),
      recurrence,
      ...(!isAngbao && { purpose: state.purpose?.key }),
      remarks: payee.billRefMinLength && !isAngbao ? billReference : message.trim(),
    });
    // The state is copied first and the local values laid over it, so the result shows the day and
    // repetition that were really sent. As the copy is made before the answer, a change of the
    // state's fields in between doesn't reach it.
    const values = { ...state, payee, source, amounts, transferDate, recurrence };
    state.payment.send(plan).subscribe((outcome) => this.follow(outcome, values));
  }

  private follow(outcome: CallOutcome<Receipt>, values: Omit<Sent, 'end'>): void {
    // It can't be said whether the bank has taken the payment. Staying here would leave the button
    // ready to send it a second time.
    if (outcome.kind === 'unknown') return this.wayBack.leave(this.origin);
    if (outcome.kind === 'done') {
      const { transactionReferenceId: transactionId, confirmationErrorCode } = outcome.reply;
      // A code in the reply means that the payment was taken but is not through, and it becomes
      // the end. The "||" lets an empty code count as done, which "??" would not.
      return this.showResult({ ...values, transactionId, end: confirmationErrorCode || 'done' });
    }
    // These refusals close the matter, so they get the result page, without a transaction number.
    // Others can be mended here.
    if (outcome.kind === 'refused' && finalRefusals.includes(outcome.why.customCode))
      return this.showResult({ ...values, end: outcome.why.customCode });
    // The bank has taken the rate with the order that has come to nothing.
    this.quote.askAgain();
    // Whatever else has happened has no reason to show: the customer stays on the page with a new
    // quote on its way.
    if (outcome.kind !== 'refused') return;
    this.failure = outcome.why;
    // After a refusal the balances may no longer be right. Only the accounts are replaced;
    // purposes and the chosen purpose stay the same objects, so the choice remains visible.
    fpsTransferRoad.lookAgain(this.fps.getDetails(), ({ sourceAccounts }) => {
      const { state } = this;
      state.details = state.details && { ...state.details, sourceAccounts };
      // One that can pay no longer stays named: the bank has said why, and the others are a step back.
      state.source =
        sourceAccounts.find(({ accountId }) => accountId === state.source?.accountId) ?? state.source;
    });
  }

  private showResult(sent: Sent): void {
    // Stored before the navigation, because the result page reads it while it is being made and
    // would otherwise stay empty. Replacing the address keeps the way back from leading to a page
    // that could pay again.
    this.state.sent = sent;
    this.animation.routingService('forward', '', steps.result, { replaceUrl: true });
  }

  goBack(): void {
    this.animation.routingService('backward', '', '');
  }
}
