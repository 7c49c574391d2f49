/*
 * Shows a card payment one last time and sends it. What the customer enters lives in
 * `payToCardRoad.state`, which the template and the methods read and write directly, while the
 * source, the limit check and the permission to pay are getters worked out from it at each
 * reading. `pay` checks once more, keeps a record of what it sends, and then acts on the outcome:
 * a refusal he can mend keeps him here with fresh cards, another leads to the failure page,
 * success leads to the result, and an unknown outcome leads back to where he came from.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import type { Day } from '#base/days';
import { isPositive } from '#base/money';
import { accountLabel, fillIn } from '#base/text';
import { proposed } from '#base/told';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { LoggerService } from '#core/analytics/loggers';
import { WayBack } from '#core/app/way-back';
import { knownReasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { MarketDays } from '#core/market/market-days';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { leadToFailure } from '../../shared/failure';
import { hasEmoji } from '../../shared/emoji';
import { paymentOrigin } from '../../shared/origin';
import { PayDate } from '../../shared/pay-date';
import { PayNote } from '../../shared/pay-note';
import { isLater } from '../../shared/payment';
import { Payment700 } from '../../shared/leave-payment';
import { availableIn, balanceOf, cardLabel, exceeds, owesStatement, type SourceAccount } from '../accounts';
import { CardPaymentApiService } from '../card-payment-api-service';
import { isSaid, wantsComment } from '../purposes';
import { PurposeFields } from '../parts/purpose-fields';
import { payToCardRoad, sourceInAddress, steps, tags } from '../road';
import { loadTexts, type Texts } from '../texts';

/** The last look at a card payment: from where, when, and why. */
@Component({
  selector: 'review-payment',
  imports: [AsyncPipe, controls, PayDate, PayNote, Payment700, PurposeFields],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Review" (back)="redirectTo300()" />
        <main class="page-body">
          <div class="card">
            <button type="button" list-row [disabled]="sources.length < 2" (click)="goPaytocard200()">
              <small>{{ texts.Lbl_From }}</small>
              @if (source) {
                {{ accountLabel(source) }}
                <small>{{
                  source.isDrawee
                    ? source.bankName
                    : texts.Lbl_AvailableBalance + ' ' + money(source.currencyCode, availableIn(source))
                }}</small>
              }
            </button>
            @if (state.card; as card) {
              <div list-row>
                <small>{{ texts.Lbl_To }}</small>
                {{ cardLabel(card) }}
                @if (balanceOf(card); as balance) {
                  <small>{{ texts[balance.label] }} {{ money(card.currencyCode, balance.amount) }}</small>
                }
                @if (card.paymentDueDate && owesStatement(card)) {
                  <small>{{ fillIn(texts.Txt_Due, { date: days.showDay(card.paymentDueDate) }) }}</small>
                }
              </div>
            }
            <button type="button" list-row (click)="redirectTo300()">
              <small>{{ texts.Lbl_Amount }}</small>
              <strong>{{ money(state.card?.currencyCode, state.amount) }}</strong>
            </button>
          </div>
          <notice-box kind="bad" [text]="amtExceed ? texts.Err_Exceeds : ''" />

          <pay-date [day]="state.date" (dayChange)="setDate($event)" />
          <pay-note
            [label]="texts.Lbl_PayToCardReviewTxnNote"
            [isOptional]="true"
            [(note)]="state.note"
            [errorTitle]="texts.Txt_Error"
            [error]="hasEmoji(state.note) ? texts.Txt_AddNoteError : ''"
            [most]="config.getMaxLength_Comment()"
            (begin)="tag('Card Payment:Add a note link clicked')"
          />
          @if (purposes.length) {
            <purpose-fields [purposes]="purposes" />
          }
          <notice-box kind="bad" [text]="error" />
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="isLater(state.date) ? texts.Btn_Plan : texts.Btn_Pay"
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
        <leave-payment
          [sheetStatus]="isLeaving"
          (asked)="tagQuestion($event)"
          (navigateEmitter)="isLeaving = false"
        />
      </zorv-page>
    }
  `,
})
export class ReviewPayment {
  private readonly service = inject(CardPaymentApiService);
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly logger = inject(LoggerService);
  readonly utils = inject(AppUtils);
  readonly days = inject(MarketDays);
  readonly wayBack = inject(WayBack);

  readonly texts$ = loadTexts('PayToCard_400');
  /**
   * Field initialisers run from top to bottom, so `utils` has to stand above this line.
   */
  readonly money = this.utils.formatWithSign;
  /**
   * A template reaches only members of its class, so the imported functions it calls are held as
   * fields here and below.
   */
  readonly fillIn = fillIn;
  readonly hasEmoji = hasEmoji;
  readonly isLater = isLater;
  readonly accountLabel = accountLabel;
  readonly availableIn = availableIn;
  readonly balanceOf = balanceOf;
  readonly cardLabel = cardLabel;
  readonly owesStatement = owesStatement;
  /**
   * The road's own object, not a copy: what is written here, such as the date or the note, is
   * written to the road.
   */
  readonly state = payToCardRoad.state;
  readonly config = inject(AppStore).getGlobalConfig();
  /**
   * Without a rule the list is empty, and the template then leaves out the purpose fields.
   */
  readonly purposes = inject(CommonService).getFeatureRuleByKey('payToCardPurposes') || [];
  readonly origin = paymentOrigin();
  /**
   * Opens the sheet that asks about leaving. Cancel sets it, and the sheet's own event takes it
   * back.
   */
  isLeaving = false;
  /**
   * A refusal the customer can mend, in words from the texts. A new date or a new attempt empties
   * it.
   */
  error = '';

  /**
   * Depends on the card: with none there are no sources. With fewer than two, the template
   * disables the row that leads to the choice.
   */
  get sources(): readonly SourceAccount[] {
    return this.state.card ? this.service.sourcesFor(this.state.card) : [];
  }

  /** Until he chooses, the first that can pay it all. */
  get source() {
    const { sources, state } = this;
    // A chosen account is looked up again by its id, so the listed record with its present figures
    // is used. If the list no longer holds it, the choice itself stands.
    return state.source
      ? (sources.find(({ accountId }) => accountId === state.source?.accountId) ?? state.source)
      : proposed(sources, (one) => !this.isTooMuchFor(one));
  }

  /**
   * Having no source counts as too much, so `canPay` is false then as well.
   */
  get amtExceed(): boolean {
    return !this.source || this.isTooMuchFor(this.source);
  }

  /**
   * Takes the account as a parameter because the `source` getter calls it while proposing one;
   * reading `this.source` here would recurse without end. A missing or zero amount is too much for
   * any account, and `exceeds` isn't asked.
   */
  private isTooMuchFor(source: SourceAccount): boolean {
    const { amount, card } = this.state;
    return (
      !amount || exceeds({ amount, currency: card?.currencyCode }, source, this.config.functionsEligible)
    );
  }

  /** Worked out anew at each look, so nothing that holds no longer lets him pay. */
  get canPay(): boolean {
    // `pay` asks this again, so a tap that gets past the disabled button still sends nothing.
    return (
      isPositive(this.state.amount) &&
      !this.amtExceed &&
      !hasEmoji(this.state.note) &&
      !hasEmoji(this.state.comment) &&
      isSaid(this.purposes, this.state, this.config.getMinLength_Comment())
    );
  }

  /** What spoke against today need not speak against that day. */
  setDate(date: Day): void {
    // The button's words follow from this date: `isLater` decides between planning and paying.
    this.state.date = date;
    this.error = '';
  }

  goPaytocard200(): void {
    // Names the account that is shown, even if it is only proposed and `state.source` is still
    // empty.
    const queryParams = { [sourceInAddress]: this.source?.accountId };
    this.animation.routingService('forward', '', steps.chooseSource, { queryParams });
  }

  redirectTo300(): void {
    // Serves both the back arrow and the amount row.
    this.animation.routingService('backward', '', '');
  }

  onPressCancel(): void {
    this.logger.logMsgToServer('Clicked cancel at Review and pay to card page');
    // Nothing is left yet; this only opens the sheet. While a payment is under way the button is
    // disabled.
    this.isLeaving = true;
    this.tag('Card Payment:Cancel button clicked');
  }

  tagQuestion(question: string): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...tags.message('Review and Pay', question));
  }

  tag(action: string): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...tags.action('Review and Pay', action));
  }

  pay(texts: Texts['PayToCard_400']): void {
    const { source, state } = this;
    const { card, amount, date, purpose, subPurpose, comment } = state;
    // Also narrows the types: below this line source, card and amount are known to be there.
    if (!source || !card || !amount || !this.canPay) return;
    const note = state.note.trim();
    // Kept before sending. `lookAgain` later puts another object into `state.card`, and this
    // record still holds the card that was sent.
    state.sent = { card, amount, source, date, note };
    // Turns a proposal into a choice. Otherwise, if the first account came back after a refusal
    // with too little, another could be proposed unnoticed; now the first stays and `amtExceed`
    // blocks it.
    state.source = source;
    this.error = '';
    // One field serves two purposes: where the chosen purpose wants a comment, the trimmed comment
    // goes out as the sub-purpose, else the selected one does.
    const payment = this.service.payment({
      source,
      destinationAccountId: card.accountId,
      transactionAmount: amount,
      date,
      remarks: note,
      transferPurpose: purpose,
      transferPurpose_sub: wantsComment(this.purposes, state) ? comment.trim() : subPurpose,
    });
    state.payment.send(payment).subscribe((outcome) => {
      if (outcome.kind === 'refused') {
        // Nothing for what he can't mend here.
        this.error = knownReasonIn(outcome.why, texts) ?? '';
        // With a reason to show he stays, and the figures are loaded anew; without one the failure
        // page takes over.
        if (this.error) this.lookAgain();
        else leadToFailure(this.animation, outcome.why, { routedFrom: 'PayToCard' });
      }
      // The result replaces this page in the browser's history, so going back doesn't return to a
      // payment already made.
      if (outcome.kind === 'done')
        this.animation.routingService('forward', '', steps.result, { replaceUrl: true });
      // Nobody can tell here whether the payment went through, so the page is left instead of
      // offering another try.
      if (outcome.kind === 'unknown') this.wayBack.leave(this.origin);
    });
  }

  /** The accounts come with the cards. */
  private lookAgain(): void {
    const { state } = this;
    payToCardRoad.lookAgain(this.service.loadCards(state.businessPrimaryCurrency), (cards) => {
      // Matched by id, as the load brings new objects. A card that is no longer listed stays as it
      // was, so the page keeps something to show.
      state.card = cards.find(({ cardId }) => cardId === state.card?.cardId) ?? state.card;
    });
  }
}
