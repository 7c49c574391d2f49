/*
 * Shows the order as the bank has reviewed it, lets the customer switch accounts, and sends it
 * when he confirms. A switch changes the shared draft and has it reviewed again; if that fails,
 * the old accounts are put back. Confirming sends the reviewed order, and the outcome decides the
 * way: on to the result, to the list of orders when nobody knows what became of it, or a reason
 * shown here. Both ways work on purchaseRoad.state, and while either is running the page body is
 * inert.
 */
import { AsyncPipe, Location } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize } from 'rxjs';
import { accountLabel, fillIn, joined } from '#base/text';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { StockOrdersApi } from '../../shared/stock-orders-api';
import { costFacts, orderFacts, recapNames } from '../facts';
import { StockHolders } from '../holders';
import type { StockDraft } from '../order';
import { MarginNote } from '../parts/margin-note';
import { OrderAccounts } from '../parts/order-accounts';
import { StockPurchases } from '../purchases';
import { addressOf, purchaseRoad, steps } from '../road';
import { tradeTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** The order as the bank will carry it out. The customer can still take other accounts for it. */
@Component({
  selector: 'stock-review',
  imports: [AsyncPipe, controls, MarginNote, OrderAccounts],
  template: `
    @let texts = texts$ | async;
    @let names = names$ | async;
    @let reasons = reasons$ | async;
    @let form = order.form;
    @let reviewed = order.reviewed;
    @if (texts && names && reasons && form && reviewed) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Review" />
        <main class="page-body" [attr.inert]="isBusy ? '' : null">
          <div class="card">
            <div list-row>
              {{ texts.Sides[order.side] }} {{ form.quote.stockName }}
              <small>{{ form.quote.stockCode }}</small>
            </div>
            @for (fact of orderFacts(order, names, recapNames(texts), utils); track fact.title) {
              <zorv-label-value [labelValue]="fact.title" [contentValue]="fact.value" />
            }
          </div>
          <div class="card">
            @for (fact of costFacts(order, names, utils); track fact.title) {
              <zorv-label-value [labelValue]="fact.title" [contentValue]="fact.value" />
            }
          </div>
          <order-accounts
            [side]="order.side"
            [accounts]="accounts"
            [account]="order.account"
            [settlementAccount]="order.settlementAccount"
            (accountChange)="reprice({ account: $event }, texts)"
            (settlementAccountChange)="reprice({ settlementAccount: $event }, texts)"
          />
          @if (reviewed.insufficientCollateralFlag) {
            <margin-note />
          }
        </main>
        <div class="page-actions">
          <notice-box
            kind="bad"
            [text]="why ? joined(' ', unchanged, reasonIn(why, reasons) ?? reasons.Err_Order) : ''"
          />
          <zorv-button
            [text]="texts.Btn_Confirm[order.side]"
            [disabled]="isPricing"
            [spinnerBtn]="order.placing.isBusy"
            (onTapEmitter)="confirm(texts)"
          />
        </div>
      </zorv-page>
    }
  `,
})
export class StockReview {
  private readonly animation = inject(AnimationService);
  private readonly destroyed = inject(DestroyRef);
  private readonly holders = inject(StockHolders);
  private readonly location = inject(Location);
  private readonly purchases = inject(StockPurchases);
  private readonly stocks = inject(StockOrdersApi);
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('TradeNow600');
  protected readonly names$ = loadTexts('facts');
  protected readonly reasons$ = loadTexts('TradeNow450');
  protected readonly joined = joined;
  protected readonly costFacts = costFacts;
  protected readonly orderFacts = orderFacts;
  protected readonly reasonIn = reasonIn;
  protected readonly recapNames = recapNames;
  protected readonly order = purchaseRoad.state;
  /** Only those with which he can order: the bank reviews nothing for the others. */
  protected readonly accounts =
    this.order.form?.accounts.filter(({ settlementAccounts }) => settlementAccounts?.length) ?? [];
  /**
   * True from a switch of accounts until the bank has answered. It disables the confirm button, so
   * an order can't be confirmed at costs that are being replaced.
   */
  protected isPricing = false;
  /**
   * Whatever was thrown. If reasonIn finds no text for it, the notice shows Err_Order.
   */
  protected why?: unknown;
  /** With which account the order goes on, where the bank has refused another one. */
  protected unchanged = '';

  constructor() {
    tradeTags().open('trade-now-600');
  }

  /**
   * Either kind of waiting makes the page body inert, so no account can be switched while the
   * order is being sent.
   */
  protected get isBusy(): boolean {
    return this.isPricing || this.order.placing.isBusy;
  }

  /** What stands there is what he confirms: if the bank refuses the change, the order stays as it was. */
  protected reprice(
    change: Pick<StockDraft, 'account' | 'settlementAccount'>,
    { Err_Unchanged }: Texts['TradeNow600'],
  ): void {
    // Noted before choose gets the change, because this is what a refusal puts back.
    const { account, settlementAccount } = this.order;
    // Settlement accounts belong to an account, so a switch of account puts both back. With
    // account A and settlement S, a change to account B keeps { A, S }, while a change to
    // settlement T keeps just { S }.
    const before = change.account ? { account, settlementAccount } : { settlementAccount };
    this.purchases.choose(change);
    this.why = undefined;
    this.isPricing = true;
    // finalize runs on success, on failure and when the screen goes away, so isPricing can't stay
    // true. The DestroyRef is handed over because this runs on a tap, outside the injection
    // context.
    this.purchases
      .review()
      .pipe(
        finalize(() => (this.isPricing = false)),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe({
        // Brings the address up to date without navigating: the screen isn't built anew and the
        // history gets no further entry.
        next: () => this.location.replaceState(`/${addressOf(steps.review)}`),
        error: (why: unknown) => {
          this.purchases.choose(before);
          this.why = why;
          // For the switch from A to B that the bank refuses, account is A and refused is B. When
          // just the settlement account was changed, before has no account, so both labels name
          // settlement accounts.
          this.unchanged = fillIn(Err_Unchanged, {
            account: accountLabel(before.account ?? settlementAccount),
            refused: accountLabel(change.account ?? change.settlementAccount),
          });
        },
      });
  }

  protected confirm({ Txt_WhereToLook: text }: Texts['TradeNow600']): void {
    const { reviewed, placing } = this.order;
    // Without a review there is nothing to send. The template shows the button only with one, but
    // the type allows for its absence.
    if (!reviewed) return;
    this.why = undefined;
    // A shallow copy: fields set on the order later don't reach it, while placing stays the same
    // object in both, along with the reply it holds.
    const confirmed = { ...this.order };
    const plan = this.stocks.brokerageEquityOrderConfirmation(reviewed, { text });
    // Unlike in reprice, nothing ends this subscription with the screen, so the outcome is still
    // dealt with if the customer has left in the meantime.
    placing.send(plan).subscribe((outcome) => {
      if (outcome.kind === 'done') {
        // He may have gone back to the order while the bank was busy with it.
        Object.assign(this.order, confirmed);
        this.holders.goOnWith(confirmed.account);
        this.purchases.tellOfOffer('CONVERTED');
        // replaceUrl puts the result in the place of the review in the history, so the way back
        // doesn't lead to an order that has already been confirmed.
        this.animation.routingService('forward', '', addressOf(steps.result), { replaceUrl: true });
      }
      // The order may or may not have reached the bank. Offering to confirm again could place it
      // twice, so he is led to his orders to look.
      if (outcome.kind === 'unknown') this.purchases.showOrders(confirmed);
      if (outcome.kind !== 'refused') return;
      this.why = outcome.why;
      // A sentence left from a refused switch of accounts would otherwise stand in front of this
      // reason.
      this.unchanged = '';
      this.purchases.lookAgain();
    });
  }
}
