/*
 * Tells the customer how the change of his order has ended, and leads him back to his orders. The
 * order and the bank's reply both come from the state of ordersRoad, and until these and the texts
 * are there the page stays empty. A reply with the status FILLED picks the heading for a finished
 * order and, if it has a total, adds a row for that; other replies get the heading for a changed
 * order.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { lookUp } from '#base/words';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { kindOf, type PlacedStockOrder } from '../../shared/stock-records';
import { outcomeOf } from '../order-change';
import { ordersRoad, steps } from '../road';
import { loadTexts } from '../texts';

/** The order waits as it was changed, somebody has taken it at its new price, or it is on its way. */
@Component({
  selector: 'stock-change-result',
  imports: [AsyncPipe, controls],
  template: `
    @let order = visit.order;
    @let placed = visit.change?.submission?.reply;
    @if (placed && order && (texts$ | async); as texts) {
      @let isDone = placed.securitiesBrokerageOrderStatus === 'FILLED';
      <zorv-page>
        <main class="page-body">
          <result-message
            [title]="isDone ? texts.Hdr_Done : texts.Hdr_Changed"
            [text]="outcomeOf(order, placed, texts)"
          />
          <div class="card">
            <div list-row>{{ order.stockName }}</div>
            @if (isDone && placed.totalTransactionAmount; as total) {
              <zorv-label-value
                [labelValue]="
                  lookUp(texts.Lbl_Totals, order.securityBrokerageTradeType, texts.Lbl_Totals.OTHER)
                "
                [contentValue]="
                  utils.formatCurrencyHelper(
                    placed.tradeOrder?.securityCurrencyCode ?? order.currencyCode,
                    total
                  )
                "
              />
            }
            <zorv-label-value
              [labelValue]="texts.Lbl_Reference"
              [contentValue]="placed.orderReferenceNumber"
            />
          </div>
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Orders" (onTapEmitter)="showOrders(placed)" />
        </div>
      </zorv-page>
    }
  `,
})
export class StockChangeResult {
  private readonly animation = inject(AnimationService);
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('ModifyTrade700');
  protected readonly lookUp = lookUp;
  /**
   * Templates reach only members of their class, so the imported functions are held as fields.
   */
  protected readonly outcomeOf = outcomeOf;
  /** Read as it is now: the bank may say yes to another change while this result shows. */
  protected readonly visit = ordersRoad.state;

  protected showOrders(placed: PlacedStockOrder): void {
    // The list opens where the order stands now: one that has just been filled may have moved from
    // "current" to "past". The filter goes, because its statuses may belong to the other kind and
    // would hide the order. Both are set before the way back, as the list reads them from this
    // same state; the keyword stays.
    Object.assign(this.visit, { kind: kindOf(placed), statusCodes: undefined });
    this.animation.returnTo(steps.orders);
  }
}
