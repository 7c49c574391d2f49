import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject, Input, type OnInit } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import Big from 'big.js';
import { finalize, map, type Subscription } from 'rxjs';
import { type Decimal, showAmount } from '#base/money';
import { fillIn } from '#base/text';
import { rsData } from '#core/calls/reply';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { amountFault, isLarge, lowestPrice } from '../../shared/bond-limits';
import type { BondRecord } from '../../shared/bond-records';
import { EbondsApiService } from '../../shared/ebonds-api';
import { calculationRoad, steps } from '../road';
import { bondTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** Lets the customer try out what a purchase would cost, before he orders anything. */
@Component({
  selector: 'bond-calculator',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-bottomsheet [status]="isOpen" (resetContent)="close()">
        <h2>{{ texts.Hdr_Calculator }}</h2>
        <p>{{ texts.Txt_Calculator }}</p>
        <zorv-textbox
          valueType="amount"
          [labelText]="texts.Lbl_Amount"
          [currencySymbol]="bond.securityCurrencyCode"
          [value]="typedAmount"
          [errorText]="isTried ? amountError(texts) : ''"
          (onChangeEmitter)="typedAmount = $event"
        />
        <small>{{ limits(texts.Txt_Limits) }}</small>
        <notice-box kind="warn" [text]="isLarge(bond, quantity) ? limits(texts.Err_Txnlimit) : ''" />
        <zorv-textbox
          valueType="amount"
          [labelText]="texts.Lbl_Price"
          [currencySymbol]="bond.securityCurrencyCode"
          [value]="typedPrice"
          [errorText]="isTried && isTooCheap ? limits(texts.Err_Price_LowerBound) : ''"
          (onChangeEmitter)="typedPrice = $event"
        />
        <small>{{ limits(isPatient ? texts.Txt_PriceWarning : texts.Txt_Price) }}</small>
        <notice-box kind="bad" [text]="hasFailed ? texts.Err_Calculate : ''" />
        <zorv-button [text]="texts.Btn_Calculate" [spinnerBtn]="!!asking" (onTapEmitter)="calculate()" />
      </zorv-bottomsheet>
    }
  `,
  styles: `
    small {
      margin-top: calc(-1 * var(--space-3));
      color: var(--ink-soft);
    }
  `,
})
export class BondCalculator implements OnInit {
  private readonly animation = inject(AnimationService);
  private readonly bonds = inject(EbondsApiService);
  private readonly destroyed = inject(DestroyRef);
  private readonly tags = bondTags();
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('ebondsCalculatorContent');
  protected readonly isLarge = isLarge;
  protected isOpen = false;
  protected typedAmount = '';
  protected typedPrice = '';
  /** What he has not sent yet isn't wrong yet. */
  protected isTried = false;
  protected hasFailed = false;
  protected asking?: Subscription;

  @Input({ required: true }) bond!: BondRecord;

  ngOnInit(): void {
    const { state } = calculationRoad;
    if (state.isAgain) this.open();
    state.isAgain = false;
  }

  /** He finds what he has tried last. */
  open(): void {
    const { last } = calculationRoad.state;
    const { minimumTradingLot: quantity, askPrice: customerPrice, securityCode } = this.bond;
    const wish = last?.bond.securityCode === securityCode ? last.wish : { quantity, customerPrice };
    this.typedAmount = this.utils.amountFormatter(wish.quantity);
    this.typedPrice = this.utils.amountFormatter(wish.customerPrice);
    this.isTried = false;
    this.hasFailed = false;
    this.isOpen = true;
    this.tags.open('calculator');
  }

  /** A late answer leads nobody on. */
  protected close(): void {
    this.asking?.unsubscribe();
    this.isOpen = false;
  }

  protected get quantity(): Decimal | undefined {
    return this.utils.readTyped(this.typedAmount);
  }

  private get customerPrice(): Decimal | undefined {
    return this.utils.readTyped(this.typedPrice);
  }

  protected get isTooCheap(): boolean {
    return new Big(this.customerPrice ?? 0).lt(lowestPrice(this.bond));
  }

  /** For less than it costs now, he has to wait. */
  protected get isPatient(): boolean {
    return this.customerPrice !== undefined && new Big(this.customerPrice).lt(this.bond.askPrice);
  }

  protected amountError(texts: Texts['ebondsCalculatorContent']): string {
    const fault = amountFault(this.bond, this.quantity);
    return fault ? this.limits(texts.Err_Amount[fault]) : '';
  }

  /** A text with the bank's limits in it. */
  protected limits(text: string): string {
    const { bond, utils } = this;
    const currency = bond.securityCurrencyCode;
    const whole = (amount: Decimal) => `${currency} ${showAmount(amount, utils.format, 0)}`;
    return fillIn(text, {
      minimum: whole(bond.minimumTradingLot),
      increment: whole(bond.lotSize),
      largest: whole(bond.largeAmountLimit),
      price: utils.formatCurrencyHelper(currency, bond.askPrice),
      lowest: utils.formatCurrencyHelper(currency, lowestPrice(bond)),
    });
  }

  protected calculate(): void {
    const { bond, quantity, customerPrice } = this;
    const { securityCode } = bond;
    this.tags.tap('workOut');
    this.isTried = true;
    this.hasFailed = false;
    if (!quantity || !customerPrice || amountFault(bond, quantity) || this.isTooCheap) return;
    const wish = { quantity, customerPrice };
    this.asking = this.bonds
      .viewBondsCalculator({ securityCode, orderTransactionType: 'BUY', ...wish })
      .pipe(
        map(rsData),
        takeUntilDestroyed(this.destroyed),
        finalize(() => (this.asking = undefined)),
      )
      .subscribe({
        next: (costs) => {
          calculationRoad.state.last = { bond, wish, costs };
          this.animation.routingService('forward', '', steps.calculation, { queryParams: { securityCode } });
        },
        error: () => (this.hasFailed = true),
      });
  }
}
