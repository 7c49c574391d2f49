/*
 * Shows how the change of an order has ended, once both the reply of its submission and the texts
 * are there. Order, change and reply come from the state of bondOrdersRoad; nothing is requested
 * here. isPending decides between the words for a change that is still to be made and those for an
 * order that waits as changed.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { isAfterHours } from '../../bond-buy/public';
import { BondOrderEnd } from '../../shared/bond-order-end';
import type { BondOrderPlaced } from '../../shared/bond-records';
import { isBeingChanged } from '../../shared/bond-stages';
import { bondOrdersRoad, steps } from '../road';
import { loadTexts } from '../texts';

/** The order is changed, will be tomorrow, or has found somebody at its new price. */
@Component({
  selector: 'bond-change-result',
  imports: [AsyncPipe, BondOrderEnd, controls],
  template: `
    @let placed = change?.submission?.reply;
    @if (placed && (texts$ | async); as texts) {
      <zorv-page>
        <main class="page-body">
          <bond-order-end
            [placed]="placed"
            [isForLater]="isPending(placed)"
            [done]="texts.Ends.EXECUTED"
            [waits]="isPending(placed) ? texts.Ends.PENDING : texts.Ends.NEW"
          />
          <div class="card">
            <div list-row>{{ visit.order?.securityName }}</div>
            <zorv-label-value [labelValue]="texts.Lbl_Reference" [contentValue]="placed.orderReferenceId" />
          </div>
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Orders" (onTapEmitter)="showOrders()" />
        </div>
      </zorv-page>
    }
  `,
})
export class BondChangeResult {
  private readonly animation = inject(AnimationService);
  protected readonly texts$ = loadTexts('eBondsModifySuccess');
  protected readonly visit = bondOrdersRoad.state;
  protected readonly change = this.visit.change;

  /** It may have another status now. */
  protected showOrders(): void {
    // No status means all orders. With the old filter left on, the order could be missing from the
    // list if its status is now another; the keyword stays as it is.
    this.visit.status = undefined;
    this.animation.returnTo(steps.orders);
  }

  /** Where the bank doesn't say, it is what he has heard before he confirmed. */
  protected isPending(placed: BondOrderPlaced): boolean {
    const reviewed = this.change?.reviewed;
    // A status in the reply decides. Without one, the review does, by isAfterHours; without a
    // review either, isBeingChanged gets the reply as it is.
    if (placed.orderStatus || !reviewed) return isBeingChanged(placed);
    return isAfterHours(reviewed);
  }
}
