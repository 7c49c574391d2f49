/*
 * Shows the details of the order opened on ordersRoad and starts a change or a cancellation of it.
 * A change only puts a fresh OrderChange on the road and moves on to the next screen. A
 * cancellation first asks the customer, then goes through the submission, whose outcome decides
 * whether the order is marked, the screen is left or a reason shows. As the template reads the
 * order from the road, replacing it there is enough to renew the facts and the buttons.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { lookUp } from '#base/words';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { screenSubmission } from '#core/step-up/submission';
import { StockOrdersApi } from '../../shared/stock-orders-api';
import { codeBeside } from '../../shared/stock-lines';
import type { StockOrderRecord } from '../../shared/stock-records';
import { canCancel, canModify } from '../../stock-trade/public';
import { typedOf } from '../order-change';
import { StockLastPrice } from '../parts/last-price';
import { factsOf } from '../placed-orders';
import { hear, newChange, ordersRoad, steps } from '../road';
import { loadTexts, type Texts } from '../texts';

type Words = Texts['TradeStatus250'];

/** One order, whole. As long as it waits, the customer can cancel it, and change most. */
@Component({
  selector: 'stock-order-detail',
  imports: [AsyncPipe, controls, StockLastPrice],
  template: `
    @let texts = texts$ | async;
    @let order = visit.order;
    @if (texts && order) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Order" />
        <main class="page-body" [attr.inert]="cancellation.isBusy ? '' : null">
          <notice-box [text]="isCancelled ? texts.Txt_Cancelled : ''" />
          <div class="card">
            <div list-row>
              {{ order.stockName }}
              <small>{{ codeBeside(order) }}</small>
            </div>
            <stock-last-price [stock]="order" />
          </div>
          <div class="card">
            @for (fact of factsOf(order, texts, utils.format); track fact.title) {
              <zorv-label-value [labelValue]="fact.title" [contentValue]="fact.value" />
            }
          </div>
        </main>
        @if (error || (canCancel(order) && !isCancelled)) {
          <div class="page-actions">
            <notice-box kind="bad" [text]="error" />
            @if (canModify(order)) {
              <zorv-button
                [text]="texts.Txt_OrderStatus_ModifyOrder"
                [disabled]="cancellation.isBusy"
                (onTapEmitter)="modify(order)"
              />
            }
            @if (canCancel(order)) {
              <zorv-button
                quiet
                [text]="texts.Txt_OrderStatus_CancelOrder"
                [spinnerBtn]="cancellation.isBusy"
                (onTapEmitter)="isAsked = true"
              />
            }
          </div>
        }
        <question-sheet
          [status]="isAsked"
          [title]="texts.Hdr_Cancel"
          [text]="lookUp(texts.Txt_Cancel, order.securityBrokerageTradeType, texts.Txt_Cancel.OTHER)"
          [yesText]="texts.Txt_OrderStatus_CancelOrder"
          [noText]="texts.Btn_Keep"
          (yes)="cancel(order, texts)"
          (no)="isAsked = false"
        />
      </zorv-page>
    }
  `,
})
export class TradeStatusDetailComponent {
  private readonly animation = inject(AnimationService);
  private readonly stocks = inject(StockOrdersApi);
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('TradeStatus250');
  protected readonly canCancel = canCancel;
  protected readonly canModify = canModify;
  protected readonly codeBeside = codeBeside;
  protected readonly factsOf = factsOf;
  protected readonly lookUp = lookUp;
  protected readonly visit = ordersRoad.state;
  protected readonly cancellation = screenSubmission();
  /**
   * Only opens the question; nothing goes to the bank until he says yes there.
   */
  protected isAsked = false;
  /**
   * While it has text, the area of the buttons stays, even if the order allows neither button any
   * more. Otherwise the reason would vanish together with them.
   */
  protected error = '';

  /** Nothing else can be done with it until the bank says how that has ended. */
  protected get isCancelled(): boolean {
    // Taken from the submission, so it turns true with the outcome "done" and needs no flag of its
    // own to be kept in step.
    return this.cancellation.isDone;
  }

  protected modify(order: StockOrderRecord): void {
    // Each visit to the change starts anew from the order's own values, with a new submission, so
    // nothing typed or sent in an earlier attempt carries over.
    this.visit.change = newChange(typedOf(order, this.utils.format), ordersRoad.scope);
    this.animation.routingService('forward', '', steps.change);
  }

  protected cancel(order: StockOrderRecord, texts: Words): void {
    this.isAsked = false;
    // An old reason must go before the next attempt: left in place, it would keep the buttons on
    // screen after a cancellation that succeeds.
    this.error = '';
    const plan = this.stocks.brokerageEquityOrderDelete(order, { text: texts.Txt_WhereToLook });
    // Three outcomes matter here: "done" marks the order, "unknown" leaves the screen, "refused"
    // gives the reason. With another kind the screen stays as it is.
    this.cancellation.send(plan).subscribe((outcome) => {
      if (outcome.kind === 'done')
        this.visit.order = { ...order, securitiesBrokerageOrderStatus: 'PENDING_RETIRAL' };
      // Nobody can tell then whether the order still waits, so its details don't stay open with a
      // status that may be wrong.
      if (outcome.kind === 'unknown') this.animation.routingService('backward', '', '');
      // From here on the outcome is a refusal, the kind from which why is read.
      if (outcome.kind !== 'refused') return;
      // If the reason is that the order has ended, its record on the road is replaced, and the
      // facts above the message agree with it.
      hear(outcome.why);
      this.error = reasonIn(outcome.why, texts) ?? texts.Err_Cancel;
    });
  }
}
