import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import type { Decimal } from '#base/money';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import type { FundOffer, FundTerms } from '../../shared/fund-records';
import {
  amountError,
  feeFor,
  isOffered,
  isSome,
  missingForOffer,
  offerFor,
} from '../../shared/fund-purchase';
import { loadTexts, type Texts } from '../texts';

/** One half of an order: how much, what the fund takes at least, the fee, and how far it is to an offer. */
@Component({
  selector: 'invest-amount',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @let wrong = hasLeft ? error(texts) : '';
      <section class="card">
        <h2>{{ isMonthly ? texts.Hdr_Monthly : texts.Hdr_OneTime }}</h2>
        <zorv-textbox
          valueType="amount"
          [labelText]="isMonthly ? texts.Lbl_Monthly : texts.Lbl_OneTime"
          [currencySymbol]="fund.fundCurrencyCode"
          [value]="typed"
          [errorText]="wrong"
          (onChangeEmitter)="change($event)"
          (focusInEmitter)="hasLeft = false"
          (focusOutEmitter)="leave()"
        />
        @if (!wrong && isSome(least)) {
          <small>{{ fillIn(texts.Txt_Minimum, { amount: money(least) }) }}</small>
        }
        <p>
          {{ fee(texts) }}
          @if (isCheaper && feeRate && entered) {
            <s>{{ money(feeFor(fund, feeRate, entered)) }}</s>
          }
        </p>
        <notice-box [text]="hint(texts)" />
      </section>
    }
  `,
  styles: `
    section {
      display: grid;
      gap: var(--space-2);
    }

    h2 {
      font-size: var(--text-m);
    }

    small,
    s {
      color: var(--ink-soft);
    }
  `,
})
export class InvestAmount {
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('investAmount');
  protected readonly fillIn = fillIn;
  protected readonly feeFor = feeFor;
  protected readonly isSome = isSome;
  protected typed = '';
  /** What is still being typed isn't wrong yet. */
  protected hasLeft = true;

  @Input({ required: true }) fund!: FundTerms;
  @Input() isMonthly = false;
  /** Several funds get it, and the fee of each is rounded. */
  @Input() isShared = false;
  /** He wants the fund's offer now, and not later. */
  @Input() usesOffer = true;
  /** Back on the page, he finds what he has typed. */
  @Input() set amount(amount: Decimal | undefined) {
    if (amount !== this.utils.readTyped(this.typed))
      this.typed = amount ? this.utils.amountFormatter(amount) : '';
  }
  @Output() readonly amountChange = new EventEmitter<Decimal | undefined>();
  /** The customer has left too small an amount. */
  @Output() readonly missed = new EventEmitter<void>();

  protected get least(): Decimal {
    return this.isMonthly ? this.fund.regularSavingsPlanAmount : this.fund.minimumSubscriptionAmount;
  }

  protected get isCheaper(): boolean {
    return isOffered(this.offer, this.entered);
  }

  protected get feeRate(): Decimal | undefined {
    return this.isMonthly ? this.fund.fees.monthly : this.fund.fees.once;
  }

  protected change(typed: string): void {
    this.typed = typed;
    this.amountChange.emit(this.entered);
  }

  protected leave(): void {
    this.hasLeft = true;
    if (amountError(this.entered, this.least) === 'tooLittle') this.missed.emit();
  }

  protected money(amount: Decimal): string {
    return this.utils.formatCurrencyHelper(this.fund.fundCurrencyCode, amount);
  }

  protected error(texts: Texts['investAmount']): string {
    const most = this.isMonthly ? undefined : this.fund.maximumSubscriptionAmount;
    const error = amountError(this.entered, this.least, most);
    if (error === 'tooLittle') return fillIn(texts.Err_TooLittle, { amount: this.money(this.least) });
    return error && most ? fillIn(texts.Err_TooMuch, { amount: this.money(most) }) : '';
  }

  protected fee(texts: Texts['investAmount']): string {
    const { offer, feeRate: feePercentage } = this;
    if (!feePercentage) return '';
    if (Number(feePercentage) === 0) return texts.Txt_NoFee;
    if (!isSome(this.entered))
      return fillIn(texts.Txt_FeeRate, { percent: this.utils.amountFormatter(feePercentage) });
    const percent = this.isCheaper && offer ? offer.feePercentage : feePercentage;
    return fillIn(this.isShared ? texts.Txt_FeeAbout : texts.Txt_Fee, {
      amount: this.money(feeFor(this.fund, percent, this.entered)),
    });
  }

  protected hint(texts: Texts['investAmount']): string {
    const near = Number(this.isMonthly ? texts.Txt_PromoToolTip_MonthlyNum : texts.Txt_PromoToolTip_Num);
    const { offer } = this;
    const missing = missingForOffer(offer, this.entered, near);
    if (!offer || !missing) return '';
    return fillIn(texts.Txt_PromoToolTip, {
      amount: this.money(missing.toFixed() as Decimal),
      percent: this.utils.amountFormatter(offer.feePercentage),
    });
  }

  private get offer(): FundOffer | undefined {
    return this.usesOffer ? offerFor(this.fund, this.isMonthly ? 'monthly' : 'once') : undefined;
  }

  protected get entered(): Decimal | undefined {
    return this.utils.readTyped(this.typed);
  }
}
