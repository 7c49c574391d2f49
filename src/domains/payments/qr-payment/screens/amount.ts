/*
 * Lets the customer choose the paying account and the amount of the payment that qrRoad holds,
 * then moves on to the review. What he types goes to setAmount, which asks the live quote for a
 * rate where money is exchanged. The quote comes back through the async pipe and fills the field
 * in which he isn't typing. The screen itself keeps only the typed text, and everything else stays
 * in the shared state. A code must have been resolved before, as the template draws nothing
 * without one.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { currencyDecimals, type Decimal } from '#base/money';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import type { Quoted } from '#business/live-quote';
import { ChoosePayingAccount } from '../../shared/paying-account';
import { type AmountSide, type Quote, type SourceAccount } from '../code';
import { RateLine } from '../parts/rate-line';
import {
  chooseAccount,
  heldAmounts,
  isExchanged,
  isTooMuch,
  qrRoad,
  setAmount,
  shownAmounts,
  steps,
  wantedBy,
} from '../road';
import { loadFromWords, loadTexts } from '../texts';

/** How much is paid. Where money is exchanged, the customer says it in either currency. */
@Component({
  selector: 'choose-qr-amount',
  imports: [AsyncPipe, ChoosePayingAccount, controls, RateLine],
  template: `
    @if (scanned && (texts$ | async); as texts) {
      @let code = scanned.qrSnPResponse;
      @let quoted = scanned.rate.now | async;
      <zorv-page>
        <page-header [title]="texts.Hdr_Amount" />
        <main class="page-body">
          <div class="card">
            <zorv-label-value [labelValue]="texts.Lbl_To" [contentValue]="code.proxyNickName" />
          </div>
          @if (state.selectedAccount; as account) {
            @let wanted = wantedBy(state, shownAmounts(state, quoted));
            <div class="card">
              <choose-paying-account
                [words]="(fromWords$ | async) ?? undefined"
                [accounts]="state.accounts"
                [account]="account"
                [isFixed]="!!state.amount && !wanted"
                (choose)="onAccountSelect($event, wanted)"
              />
            </div>
            <form (submit)="goNext($event)">
              @if (isExchanged(state)) {
                <zorv-textbox
                  valueType="amount"
                  [labelText]="texts.Lbl_SourceAmount"
                  [currencySymbol]="account.sourceAccountCurrencyCode"
                  [placeholder]="amtPlaceholderVal(account.sourceAccountCurrencyCode)"
                  [readonly]="!!code.transactionAmount"
                  [value]="valueOf('SOURCE', quoted)"
                  (onChangeEmitter)="verifyInput('SOURCE', $event)"
                />
              }
              <zorv-textbox
                valueType="amount"
                [labelText]="isExchanged(state) ? texts.Lbl_DestinationAmount : texts.Lbl_Amount"
                [currencySymbol]="code.PayeeCurrencyCode"
                [placeholder]="amtPlaceholderVal(code.PayeeCurrencyCode)"
                [readonly]="!!code.transactionAmount"
                [value]="valueOf('DESTINATION', quoted)"
                (onChangeEmitter)="verifyInput('DESTINATION', $event)"
              />
              <!-- Enter in a field goes on, too. -->
              <button type="submit" hidden></button>
            </form>
            <rate-line [quoted]="quoted" [isTooMuch]="isTooMuch(state)" />
          }
          <notice-box kind="bad" [text]="state.selectedAccount ? '' : texts.Txt_NoSource" />
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Next" [disabled]="!canGoOn" (onTapEmitter)="goNext()" />
        </div>
      </zorv-page>
    }
  `,
  styles: `
    form {
      display: grid;
      gap: var(--space-4);
    }
  `,
})
export class ChooseAmount {
  private readonly animation = inject(AnimationService);
  private readonly utils = inject(AppUtils);

  readonly fromWords$ = loadFromWords();
  readonly texts$ = loadTexts('SnP_ScanQR_300');
  /**
   * A template reaches only members of its class, so the functions of the road are repeated here
   * as fields.
   */
  readonly isExchanged = isExchanged;
  readonly isTooMuch = isTooMuch;
  readonly shownAmounts = shownAmounts;
  readonly wantedBy = wantedBy;
  readonly state = qrRoad.state;
  readonly scanned = this.state.scanned;
  /** Back from the review, he finds what he has typed. */
  private typed: string = this.write(this.state.amount);

  /**
   * A zero with as many decimals as the currency has, so the two fields can differ in it.
   */
  amtPlaceholderVal(currency: string): string {
    return this.utils.formatAmount(0, currencyDecimals(currency));
  }

  /**
   * Asks for the amounts at the rate held now, not for the shown ones: old figures may stay in
   * sight during a renewal and must not be confirmed. The first test is needed because isTooMuch
   * is false when there are no amounts at all.
   */
  get canGoOn(): boolean {
    return heldAmounts(this.state) !== undefined && !isTooMuch(this.state);
  }

  /**
   * The side typed last gets its own text back, so that formatting doesn't change it under the
   * customer's fingers. The other side comes from the quote. With 100 typed as DESTINATION and a
   * debit of 780 quoted, SOURCE shows 780.
   */
  valueOf(side: AmountSide, quoted: Quoted<Quote> | null): string {
    if (side === this.state.amountChangeField) return this.typed;
    const amounts = shownAmounts(this.state, quoted);
    return this.write(side === 'SOURCE' ? amounts?.sourceAmount : amounts?.destinationAmount);
  }

  /**
   * chooseAccount makes DESTINATION the typed side, so the text must be replaced as well. If 780
   * was typed as SOURCE and the payee gets 100, the text becomes 100; otherwise 780 would turn up
   * in the payee's field. The template sets isFixed while there is an amount but not yet a figure
   * for the payee.
   */
  onAccountSelect(account: SourceAccount, destinationAmount?: Decimal): void {
    chooseAccount(account, destinationAmount);
    this.typed = this.write(destinationAmount);
  }

  /**
   * Keeps the raw text for the field and gives the number read from it to the road. The side
   * edited here becomes the one that leads, and the rate is asked anew for it.
   */
  verifyInput(side: AmountSide, typed: string): void {
    this.typed = typed;
    setAmount(side, this.utils.readTyped(typed));
  }

  /**
   * Comes from the button without an event and from the form with one, whose default would submit
   * the page. Enter in a field gets here even while the button is disabled, so canGoOn is asked
   * again.
   */
  goNext(event?: Event): void {
    event?.preventDefault();
    // Takes this step's place, so that the way back from the result leads to the scanner.
    if (this.canGoOn) this.animation.routingService('forward', '', steps.review, { replaceUrl: true });
  }

  /**
   * No amount gives an empty text, which leaves the placeholder in sight.
   */
  private write(amount?: Decimal): string {
    return amount ? this.utils.amountFormatter(amount) : '';
  }
}
