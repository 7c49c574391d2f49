/*
 * Shows a sheet that works out the costs of a bond order without placing it. `open` fills in the
 * amounts, the fields hand back each change, and `calculate` checks them and asks the orders API.
 * The answer goes into `calculationRoad.state.last`, and then the app moves on to the result. With
 * `changed` set, the side, the order date and the whole come from that order.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject, Input, type OnInit } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize, type Subscription } from 'rxjs';
import { type Day } from '#base/days';
import type { Decimal } from '#base/money';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { BondAmountFields } from '../../shared/bond-amounts';
import { showBondDay } from '../../shared/bond-days';
import { type BondAmounts, type BondSide, isPossible, priceNow, wholeOf } from '../../shared/bond-limits';
import { BondOrdersApi } from '../../shared/bond-orders-api';
import type { BondOrderRecord, BondRecord } from '../../shared/bond-records';
import { type Calculated, calculationRoad, lastTried, steps } from '../road';
import { bondTags } from '../tags';
import { loadTexts } from '../texts';

/** Lets the customer try out what a purchase would cost, before he orders anything. */
@Component({
  selector: 'bond-calculator',
  imports: [AsyncPipe, BondAmountFields, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-bottomsheet [status]="isOpen" (resetContent)="close()">
        <h2>{{ texts.Hdr_Calculator }}</h2>
        <p>{{ texts.Txt_Calculator }}</p>
        <bond-amounts
          place="calculator"
          [side]="side"
          [bond]="bond"
          [value]="amounts"
          [whole]="whole"
          [isTried]="isTried"
          (valueChange)="amounts = $event"
        />
        <zorv-label-value
          [labelValue]="texts.Txt_eBondsBondCalc_OrderDate"
          [contentValue]="showBondDay(orderDate)"
        />
        <zorv-label-value
          [labelValue]="texts.Txt_eBondsBondCalc_TradeDate"
          [contentValue]="showBondDay(changed?.tradeDate)"
        />
        <notice-box kind="bad" [text]="hasFailed ? texts.Err_Calculate : ''" />
        <zorv-button [text]="texts.Btn_Calculate" [spinnerBtn]="!!asking" (onTapEmitter)="calculate()" />
      </zorv-bottomsheet>
    }
  `,
})
export class BondCalculator implements OnInit {
  private readonly animation = inject(AnimationService);
  private readonly orders = inject(BondOrdersApi);
  private readonly destroyed = inject(DestroyRef);
  private readonly tags = bondTags();
  protected readonly texts$ = loadTexts('ebondsCalculatorContent');
  protected readonly showBondDay = showBondDay;
  protected isOpen = false;
  protected amounts: BondAmounts = {};
  /** What he has not sent yet isn't wrong yet. */
  protected isTried = false;
  protected hasFailed = false;
  protected asking?: Subscription;

  @Input({ required: true }) bond!: BondRecord;
  /** He thinks of changing this order, and of no new one. */
  @Input() changed?: BondOrderRecord;

  ngOnInit(): void {
    // `isAgain` asks for the sheet to be reopened and is cleared at once, so that it holds for one
    // visit and not for the next. `open` reads the inputs `bond` and `changed`, which aren't set
    // yet in the constructor.
    const { state } = calculationRoad;
    if (state.isAgain) this.open();
    state.isAgain = false;
  }

  protected get side(): BondSide {
    // Without an order to change, it is a purchase.
    return this.changed?.orderTransactionType ?? 'BUY';
  }

  protected get whole(): Decimal | undefined {
    return this.changed && wholeOf(this.changed);
  }

  protected get orderDate(): Day | undefined {
    // For a change, the order's own date counts even where it is missing; the bond's next batch
    // doesn't step in.
    return this.changed ? this.changed.orderDate : this.bond.nextBatchSubscriptionDate;
  }

  /** With these amounts, or with what he has tried last. */
  open(given?: Calculated['wish']): void {
    const { minimumTradingLot: quantity, securityCode } = this.bond;
    const customerPrice = priceNow(this.bond, this.side);
    // Three sources in this order: the wish handed in, the last trial, then the smallest lot at
    // the present price. A trial counts only for the same bond and the same kind, so one for a new
    // order isn't offered when an order is changed.
    this.amounts = given ??
      lastTried(securityCode, this.changed !== undefined) ?? { quantity, customerPrice };
    this.isTried = false;
    this.hasFailed = false;
    this.isOpen = true;
    this.tags.open('calculator');
  }

  /** A late answer leads nobody on. */
  protected close(): void {
    // This also runs `finalize`, which clears `asking` and with it the spinner.
    this.asking?.unsubscribe();
    this.isOpen = false;
  }

  protected calculate(): void {
    // Taken before the call, so that the result is stored with the values that were sent, even if
    // the fields change while the bank works.
    const { bond, changed, orderDate, side } = this;
    const { quantity, customerPrice } = this.amounts;
    const { securityCode } = bond;
    this.tags.tap('workOut');
    this.isTried = true;
    this.hasFailed = false;
    // `isTried` is already true here, so the fields learn of the attempt although nothing is sent.
    // The first two tests also narrow the types for `wish`.
    if (!quantity || !customerPrice || !isPossible(bond, side, this.amounts, this.whole)) return;
    const wish = { quantity, customerPrice };
    this.asking = this.orders
      .viewBondsCalculator(bond, { orderTransactionType: side, ...wish })
      .pipe(
        takeUntilDestroyed(this.destroyed),
        finalize(() => (this.asking = undefined)),
      )
      .subscribe({
        next: (costs) => {
          const isChange = changed !== undefined;
          // Stored before the navigation, because the guard `isCalculated` only lets somebody
          // through once `last` is set.
          calculationRoad.state.last = { bond, side, wish, costs, orderDate, isChange };
          this.animation.routingService('forward', '', steps.calculation, { queryParams: { securityCode } });
        },
        error: () => (this.hasFailed = true),
      });
  }
}
