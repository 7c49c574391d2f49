import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { accountLabel } from '#base/text';
import { controls } from '#core/controls/controls';
import { textsOf } from '#core/controls/page-texts';
import { AnimationService } from '#core/routing/animation-service';
import type { FundAccount } from './fund-records';
import { placedFundOrders } from './last-fund-order';
import { placedOrder } from './texts/mutualfund.en.json';

type Account = Pick<FundAccount, 'displayAccountNumber'> & Partial<FundAccount>;

/** Below the result of an order for funds: in which accounts it is, and the way to the list in which it stands. */
@Component({
  selector: 'fund-order-place',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <div class="card">
        @if (once) {
          <zorv-label-value [labelValue]="texts.Lbl_Account" [contentValue]="accountLabel(once)" />
        }
        @if (monthly && monthly.accountId !== once?.accountId) {
          <zorv-label-value [labelValue]="texts.Lbl_PlanAccount" [contentValue]="accountLabel(monthly)" />
        }
        <button type="button" list-row icon="document" (click)="press()">{{ texts.Btn_Orders }}</button>
      </div>
    }
  `,
})
export class FundOrderPlace {
  private readonly animation = inject(AnimationService);
  protected readonly texts$ = textsOf('mutualfund', { placedOrder })('placedOrder');
  protected readonly accountLabel = accountLabel;

  /** Of what was ordered at once. */
  @Input() once?: Account;
  /** Of the savings plan. */
  @Input() monthly?: Account;

  /** A page that has something to say first listens, and calls `showOrders` afterwards. */
  @Output() readonly pressed = new EventEmitter<void>();

  protected press(): void {
    if (this.pressed.observed) this.pressed.emit();
    else this.showOrders();
  }

  showOrders(): void {
    this.animation.returnTo(placedFundOrders);
  }
}
