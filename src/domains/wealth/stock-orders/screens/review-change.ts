/*
 * Shows an order change that has been reviewed and sends its confirmation to the bank. The
 * template stays blank until both text sets have loaded and the shared road state holds an order,
 * a change and its review. Confirming builds a plan from the review's reply and sends it through
 * the submission that belongs to the change. The outcome then decides between the result step, the
 * list of orders and a reason shown on this page.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { type CallFailure, reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { StockOrdersApi } from '../../shared/stock-orders-api';
import { changeFacts, type ReviewedChange } from '../order-change';
import { hear, type OrderChange, ordersRoad, steps } from '../road';
import { loadTexts, type Texts } from '../texts';

/** The order as it will be, beside what it was. */
@Component({
  selector: 'stock-modify-review',
  imports: [AsyncPipe, controls],
  template: `
    @let texts = texts$ | async;
    @let facts = facts$ | async;
    @let order = visit.order;
    @let change = visit.change;
    @let reviewed = change?.reviewed;
    @if (texts && facts && order && change && reviewed) {
      @let submission = change.submission;
      <zorv-page>
        <page-header [title]="texts.Hdr_Review" />
        <main class="page-body">
          <div class="card">
            <div list-row>
              {{ order.stockName }}
              <small>{{ facts.Sides[reviewed.draft.side] }}</small>
            </div>
            @for (fact of changeFacts(order, reviewed, { facts, change: texts }, utils); track fact.title) {
              <zorv-label-value [labelValue]="fact.title" [contentValue]="fact.value" />
            }
          </div>
          <notice-box
            kind="warn"
            [text]="reviewed.reply.insufficientCollateralFlag ? texts.Txt_Collateral : ''"
          />
        </main>
        <div class="page-actions">
          <notice-box kind="bad" [text]="why ? (reasonIn(why, texts) ?? texts.Err_Confirm) : ''" />
          <zorv-button
            [text]="texts.Btn_Confirm"
            [spinnerBtn]="submission.isBusy"
            (onTapEmitter)="placeOrder(change, reviewed, texts)"
          />
        </div>
      </zorv-page>
    }
  `,
})
export class ModifyOrderReviewComponent {
  private readonly animation = inject(AnimationService);
  private readonly stocks = inject(StockOrdersApi);
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('ModifyTrade600');
  protected readonly facts$ = loadTexts('TradeStatus250');
  protected readonly changeFacts = changeFacts;
  protected readonly reasonIn = reasonIn;
  /**
   * The road's own state object and not a copy, so what is assigned to it here is what the other
   * steps read.
   */
  protected readonly visit = ordersRoad.state;
  /** Of the change that stands here, and not of one that he has tried before. */
  protected why?: CallFailure;

  protected placeOrder(
    change: OrderChange,
    { reply }: ReviewedChange,
    { Txt_WhereToLook: text }: Texts['ModifyTrade600'],
  ): void {
    const plan = this.stocks.brokerageEquityOrderConfirmation(reply, { text });
    // Order and change are held from the moment of the tap, because the shared state may have
    // moved on when the answer comes. On success both are written back, so the result step finds
    // the pair that was confirmed.
    const confirmed = { order: this.visit.order, change };
    // A new attempt starts with an empty notice, or an old refusal would stand beside the spinner.
    this.why = undefined;
    change.submission.send(plan).subscribe((outcome) => {
      if (outcome.kind === 'done') {
        // He may have gone back to his orders while the bank was busy with it.
        Object.assign(this.visit, confirmed);
        this.animation.routingService('forward', '', steps.result, { replaceUrl: true });
      }
      // The change may or may not have been carried out, so he goes to his orders instead of being
      // offered the button again.
      if (outcome.kind === 'unknown') this.animation.returnTo(steps.orders);
      if (outcome.kind !== 'refused') return;
      hear(outcome.why);
      // The template looks up a text for this failure and falls back to Err_Confirm where there is
      // none.
      this.why = outcome.why;
    });
  }
}
