import { Component, EventEmitter, inject, Input, Output, ViewChild } from '@angular/core';
import { EMPTY, switchMap } from 'rxjs';
import { AnimationService } from '#core/routing/animation-service';
import { missingAccounts } from '../../shared/fund-accounts';
import { wayToRiskProfile } from '../../shared/way-to-risk-profile';
import { FundPurchases } from '../fund-purchases';
import { stepAfter } from '../purchase';
import { fundPurchaseRoad, steps } from '../road';
import { OrderCheck } from './order-check';

/**
 * The button that leads on from the amounts of an order. What the bank refuses stands above it. A page that has
 * something else to do first listens to `pressed`, and calls `goOn` when that is done.
 */
@Component({
  selector: 'order-next',
  imports: [OrderCheck],
  template: `
    <order-check
      [order]="order"
      [text]="text"
      [disabled]="disabled"
      (pressed)="press()"
      (passed)="leadOn()"
      (profileWanted)="goToReviewRiskProfile()"
    />
  `,
})
export class OrderNext {
  private readonly animation = inject(AnimationService);
  private readonly purchases = inject(FundPurchases);
  private readonly openRiskProfile = wayToRiskProfile();
  protected readonly order = fundPurchaseRoad.state;

  @Input() text = '';
  @Input() disabled = false;
  @Output() readonly pressed = new EventEmitter<void>();

  @ViewChild(OrderCheck) private readonly check?: OrderCheck;

  protected press(): void {
    if (this.pressed.observed) this.pressed.emit();
    else this.goOn();
  }

  /** Also with an account that he has just opened. It may be one of two that the order needs. */
  goOn(): void {
    if (this.openMissingAccount()) return;
    this.check?.ask(
      this.purchases
        .renewAccounts()
        .pipe(switchMap(() => (this.openMissingAccount() ? EMPTY : this.purchases.price()))),
    );
  }

  protected leadOn(): void {
    const { order } = this;
    if (order.reviewed)
      this.animation.routingService('forward', '', stepAfter(order.reviewed, order, this.purchases.rules));
  }

  /** Back from there, he finds his order again. */
  protected goToReviewRiskProfile(): void {
    this.openRiskProfile(this.order.relationship?.relationshipId);
  }

  private openMissingAccount(): boolean {
    const { order } = this;
    const investmentMode = missingAccounts(order);
    if (!investmentMode) return false;
    this.animation.routingService('forward', '', steps.openAccount, {
      queryParams: {
        relationshipId: order.relationship?.relationshipId,
        investmentMode,
        entryPoint: order.entryPoint ? 'DIY' : 'MAC',
      },
    });
    return true;
  }
}
