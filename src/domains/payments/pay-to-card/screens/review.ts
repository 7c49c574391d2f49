import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { type Day, showDay, today } from '#base/days';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { leadToFailure } from '../../shared/failure';
import { isFreeText } from '../../shared/free-text';
import { paymentOrigin } from '../../shared/origin';
import { PayDate } from '../../shared/pay-date';
import { PayNote } from '../../shared/pay-note';
import { Payment700 } from '../../shared/leave-payment';
import {
  availableIn,
  balanceLabels,
  balanceShown,
  exceeds,
  isPayable,
  owesStatement,
  type PayableCard,
} from '../accounts';
import { CardPaymentApiService } from '../card-payment-api-service';
import { isSaid, type Purpose, wantsComment } from '../purposes';
import { payToCardRoad, sourceInAddress, steps, tags } from '../road';
import { loadTexts, type Texts } from '../texts';

/** The last look at a card payment: from where, when, and why. */
@Component({
  selector: 'review-payment',
  imports: [AsyncPipe, controls, PayDate, PayNote, Payment700],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Review" (back)="redirectTo300()" />
        <main class="page-body">
          <div class="card">
            <button type="button" list-row [disabled]="sources.length < 2" (click)="goPaytocard200()">
              <small>{{ texts.Lbl_From }}</small>
              {{ source?.accountNickName }} {{ source?.displayAccountNumber }}
              <small>{{
                source?.isDrawee
                  ? source?.bankDetails?.bankName
                  : texts.Lbl_AvailableBalance +
                    ' ' +
                    utils.formatCurrencyHelper(source?.currencyCode, source && availableIn(source))
              }}</small>
            </button>
            @if (state.card; as card) {
              <div list-row>
                <small>{{ texts.Lbl_To }}</small>
                {{ card.cardName }} {{ card.displayCardNumber }}
                <small>{{ texts[labels[card.cardBalanceStatus]] }} {{ balance(card) }}</small>
                @if (card.paymentDueDate && owesStatement(card)) {
                  <small>{{ fillIn(texts.Txt_Due, { date: showDay(card.paymentDueDate) }) }}</small>
                }
              </div>
            }
            <button type="button" list-row (click)="redirectTo300()">
              <small>{{ texts.Lbl_Amount }}</small>
              <strong>{{ utils.formatCurrencyHelper(state.card?.currencyCode, state.amount) }}</strong>
            </button>
          </div>
          <notice-box kind="bad" [text]="amtExceed ? texts.Err_Exceeds : ''" />

          @if (!source?.isDrawee) {
            <pay-date [day]="state.date" (dayChange)="setDate($event)" />
          }
          <pay-note
            [(note)]="state.note"
            [most]="most"
            (begin)="tag('Card Payment:Add a note link clicked')"
          />

          @if (purposes.length) {
            <zorv-custom-select
              [desc]="texts.Lbl_Purpose"
              [options]="optionsIn(purposes)"
              [chosen]="state.purpose"
              (newValue)="setPurpose($event)"
            />
            @if (POTListingSub; as list) {
              <zorv-custom-select
                [desc]="texts.Lbl_SubPurpose"
                [options]="optionsIn(list)"
                [chosen]="state.subPurpose"
                (newValue)="setSubPurpose($event)"
              />
            }
            @if (wantsComment) {
              <pay-note
                [label]="texts.Lbl_PayToCardPOTListComment"
                [(note)]="state.comment"
                [most]="most"
                [error]="commentError(texts)"
              />
            }
          }
          <notice-box kind="bad" [text]="error" />
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Btn_Pay"
            [disabled]="!canPay"
            [spinnerBtn]="state.payment.isBusy"
            (onTapEmitter)="pay(texts)"
          />
          <button
            type="button"
            class="button button-quiet"
            [disabled]="state.payment.isBusy"
            (click)="onPressCancel()"
          >
            {{ texts.Lbl_Cancel }}
          </button>
        </div>
        <leave-payment [sheetStatus]="isLeaving" (navigateEmitter)="isLeaving = false" />
      </zorv-page>
    }
  `,
})
export class ReviewPayment {
  private readonly service = inject(CardPaymentApiService);
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  readonly utils = inject(AppUtils);
  readonly wayBack = inject(WayBack);

  readonly texts$ = loadTexts('payCard400');
  readonly fillIn = fillIn;
  readonly showDay = showDay;
  readonly labels = balanceLabels;
  readonly availableIn = availableIn;
  readonly owesStatement = owesStatement;
  readonly state = payToCardRoad.state;
  readonly config = inject(AppStore).getGlobalConfig();
  readonly sources = this.state.card ? this.service.sourcesFor(this.state.card) : [];
  readonly purposes = inject(CommonService).getFeatureRuleByKey('payToCardPurposes') || [];
  readonly origin = paymentOrigin();
  /** Characters in a note, and in a purpose in his own words. */
  readonly most = this.config.getMaxLength_Comment();
  isLeaving = false;
  error = '';

  /** Until he chooses, the first that can pay it all. */
  get source() {
    const { amount, source } = this.state;
    const fitting = this.sources.find(
      (one) => amount && !exceeds(amount, one, this.config.functionsEligible),
    );
    return source ?? fitting ?? this.sources[0];
  }

  /** Another bank pays at once only. */
  get isLater(): boolean {
    return !this.source?.isDrawee && this.state.date > today();
  }

  /** A later payment needs no money yet. */
  get amtExceed(): boolean {
    const { source, isLater } = this;
    const { amount } = this.state;
    return !source || !amount || (!isLater && exceeds(amount, source, this.config.functionsEligible));
  }

  get POTListingSub() {
    return this.purposes.find(({ value }) => value === this.state.purpose)?.POTListingSub;
  }

  get wantsComment(): boolean {
    return wantsComment(this.purposes, this.state);
  }

  /** Worked out anew at each look, so nothing that holds no longer lets him pay. */
  get canPay(): boolean {
    return (
      isPayable(this.state.amount) &&
      !this.amtExceed &&
      isFreeText(this.state.note) &&
      isFreeText(this.state.comment) &&
      isSaid(this.purposes, this.state, this.config.getMinLength_Comment())
    );
  }

  balance(card: PayableCard): string {
    return this.utils.formatCurrencyHelper(card.currencyCode, balanceShown(card));
  }

  commentError({ Err_PayToCardPOTListCommentMinChar }: Texts['payCard400']): string {
    const least = this.config.getMinLength_Comment();
    const { length } = this.state.comment.trim();
    return length > 0 && length < least
      ? fillIn(Err_PayToCardPOTListCommentMinChar, { count: String(least) })
      : '';
  }

  optionsIn(purposes: readonly Purpose[]) {
    return purposes.map(({ value, text }) => ({ value, label: text }));
  }

  /** What spoke against today need not speak against that day. */
  setDate(date: Day): void {
    this.state.date = date;
    this.error = '';
  }

  setPurpose(purpose: string): void {
    Object.assign(this.state, { purpose, subPurpose: '', comment: '' });
  }

  setSubPurpose(subPurpose: string): void {
    Object.assign(this.state, { subPurpose, comment: '' });
  }

  goPaytocard200(): void {
    const queryParams = { [sourceInAddress]: this.source?.accountId };
    this.animation.routingService('forward', '', steps.chooseSource, { queryParams });
  }

  redirectTo300(): void {
    this.animation.routingService('backward', '', '');
  }

  onPressCancel(): void {
    this.isLeaving = true;
    this.tag('Card Payment:Cancel button clicked');
    this.analytics.triggerSiteCatalyst('ACTION', ...tags.message('Review and Pay', 'Leave payment'));
  }

  tag(action: string): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...tags.action('Review and Pay', action));
  }

  pay(texts: Texts['payCard400']): void {
    const { source, state, isLater } = this;
    const { card, amount, note, purpose, subPurpose, comment } = state;
    if (!source || !card || !amount || !this.canPay) return;
    const date = isLater ? state.date : today();
    state.sent = { card, amount, source, date, note: note.trim() };
    this.error = '';
    const input = {
      sourceAccountId: source.accountId,
      destinationAccountId: card.cardId,
      transactionAmount: amount,
      remarks: note.trim(),
      transferPurpose: purpose,
      transferPurpose_sub: this.wantsComment ? comment.trim() : subPurpose,
      paymentScheduleType: isLater ? 'FUTURE_DATE' : 'IMMEDIATE',
      ...(isLater && { futureDatedTransaction: date }),
      ...(source.isDrawee && { draweeId: source.accountId }),
    } as const;
    state.payment.send(this.service.payment(input)).subscribe((outcome) => {
      if (outcome.kind === 'refused') {
        // Nothing for what he can't mend here.
        this.error = reasonIn(outcome.why, texts) ?? '';
        if (!this.error) leadToFailure(this.animation, outcome.why.customCode);
      }
      if (outcome.kind === 'done')
        this.animation.routingService('forward', '', steps.result, { replaceUrl: true });
      if (outcome.kind === 'unknown') this.wayBack.leave(this.origin);
    });
  }
}
