/*
 * Takes the amount for one half of a fund order and works out everything said around it. The typed
 * text is the only copy of the amount: entered reads it anew each time, and the minimum, error,
 * fee and offer hint are derived from that on each rendering. Typing goes through change, which
 * tells the page the amount it reads. Leaving the field goes through leave, which lets the error
 * show and reports an amount that is too small. The offer getter feeds the fee, the hint and the
 * wording of the minimum, so usesOffer switches all three.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { type Decimal, isPositive } from '#base/money';
import { fillIn, joined } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import type { FundOffer, FundTerms } from '../../shared/fund-records';
import { feeFor } from '../../shared/fund-costs';
import { amountError, isOffered, limitsOf, missingForOffer, offerFor } from '../../shared/fund-purchase';
import type { Half } from '../../shared/investment-methods';
import { fundPurchaseRoad, isMoneyMarket } from '../road';
import { loadTexts, type Texts } from '../texts';

/** One half of an order: how much, what the fund takes at least, the fee, and how far it is to an offer. */
@Component({
  selector: 'invest-amount',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @let wrong = hasLeft ? error(texts) : '';
      <section class="card">
        <h2>{{ isMonthly ? texts.Hdr_Monthly : texts.Lbl_MFTrade_OneTimeText }}</h2>
        <zorv-textbox
          valueType="amount"
          [labelText]="isMonthly ? texts.Lbl_Monthly : texts.Txt_MACTrade_TransactionAmountText"
          [currencySymbol]="fund.fundCurrencyCode"
          [value]="typed"
          [errorText]="wrong"
          (onChangeEmitter)="change($event)"
          (focusInEmitter)="hasLeft = false"
          (focusOutEmitter)="leave()"
        />
        @if (!wrong && isPositive(least)) {
          <small>{{ minimum(texts, least) }}</small>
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
  protected readonly feeFor = feeFor;
  protected readonly isPositive = isPositive;
  /**
   * The text as it stands in the field, not the amount. Read the amount through entered.
   */
  protected typed = '';
  /** What is still being typed isn't wrong yet. */
  protected hasLeft = true;

  @Input({ required: true }) fund!: FundTerms;
  @Input({ required: true }) half!: Half;
  /** Several funds get it, and the fee of each is rounded. */
  @Input() isShared = false;
  /** He wants the fund's offer now, and not later. */
  @Input() usesOffer = true;
  /** Back on the page, he finds what he has typed. */
  @Input() set amount(amount: Decimal | undefined) {
    // When the page hands back the amount that change has just emitted, the text already reads as
    // that amount and stays as typed. Without this check, it would be reformatted while the
    // customer is still typing. Text that can't be read as an amount also stays when undefined
    // comes back.
    if (amount !== this.utils.readTyped(this.typed))
      this.typed = amount ? this.utils.amountFormatter(amount) : '';
  }
  @Output() readonly amountChange = new EventEmitter<Decimal | undefined>();
  /** The customer has left too small an amount. */
  @Output() readonly missed = new EventEmitter<void>();

  protected get isMonthly(): boolean {
    return this.half === 'monthly';
  }

  protected get least(): Decimal | undefined {
    return limitsOf(this.fund, this.half).least;
  }

  /**
   * Decides both the rate that fee uses and whether the template strikes through the fee at the
   * usual rate.
   */
  protected get isCheaper(): boolean {
    return isOffered(this.offer, this.entered);
  }

  protected get feeRate(): Decimal | undefined {
    return this.fund.fees[this.half];
  }

  /**
   * The text has to be stored before the emit, because entered reads it from there.
   */
  protected change(typed: string): void {
    this.typed = typed;
    this.amountChange.emit(this.entered);
  }

  /**
   * Emits again each time the field is left with too small an amount. An amount that is too large
   * shows its error but emits nothing here.
   */
  protected leave(): void {
    this.hasLeft = true;
    if (amountError(this.fund, this.half, this.entered) === 'tooLittle') this.missed.emit();
  }

  protected money(amount?: Decimal): string {
    return this.utils.formatCurrencyHelper(this.fund.fundCurrencyCode, amount);
  }

  /**
   * Plans and ordinary single orders put the amount between two texts. A single order with an
   * offer in use, or on the money market road, has one label and then the amount.
   */
  protected minimum(texts: Texts['investAmount'], amount: Decimal): string {
    const least = this.money(amount);
    if (this.isMonthly) return joined(' ', texts.Txt_RSPMAC_Disclaimer1, least, texts.Txt_RSPMAC_Disclaimer2);
    return this.offer || isMoneyMarket(fundPurchaseRoad.state)
      ? joined(' ', texts.Txt_MACTrade_MinOneTimeAmountLabel, least)
      : joined(' ', texts.Lbl_OneTime_MinAmt, least, texts.Lbl_OneTime_MinAmt2);
  }

  /**
   * Called by the template only once the field has been left. Its result also takes the place of
   * the minimum line, so the two don't stand there together.
   */
  protected error(texts: Texts['investAmount']): string {
    const { least, most } = limitsOf(this.fund, this.half);
    const error = amountError(this.fund, this.half, this.entered);
    if (error === 'tooLittle') {
      return this.isMonthly
        ? joined(' ', texts.Err_RSPMF_MinAmtCheck1, this.money(least), texts.Err_RSPMF_MinAmtCheck2)
        : joined(' ', texts.Err_OneTimeMF_MinAmtCheck, this.money(least));
    }
    // Whatever error is left after 'tooLittle' is told as too much, and only where the fund has an
    // upper limit to name. Otherwise the result is empty, and the field shows no error.
    return error && most ? fillIn(texts.Err_TooMuch, { amount: this.money(most) }) : '';
  }

  /**
   * Goes from no known rate (nothing shown) to a rate of zero (waived), then to no amount yet (the
   * usual rate), and last to a fee in money. The order matters: a waived fee is told as waived
   * even before an amount is entered.
   */
  protected fee(texts: Texts['investAmount']): string {
    const { offer, feeRate: feePercentage } = this;
    if (!feePercentage) return '';
    const [usual, ofNothing, reckoned] = this.isMonthly
      ? [
          texts.Txt_MonthlyTrade_DefaultFee,
          texts.Txt_RSPTrade_DefaultFeeValue,
          texts.Txt_RSPTrade_CalculatedFee,
        ]
      : [
          texts.Txt_OneTimeTrade_DefaultFee,
          texts.Txt_OneTimeTrade_DefaultFeeValue,
          texts.Txt_OneTimeTrade_CalculatedFee,
        ];
    if (Number(feePercentage) === 0) return joined(' ', reckoned, texts.Txt_Fee_Waived);
    // Without an amount there is nothing to reckon with. If the texts have a value for the fee of
    // nothing, it follows the currency code. If not, the rate itself is shown, such as 1.5%.
    if (!isPositive(this.entered))
      return ofNothing
        ? joined(' ', usual, this.fund.fundCurrencyCode, ofNothing)
        : joined(' ', usual, `${this.utils.amountFormatter(feePercentage)}%`, texts.Txt_FeeOf);
    // With a usual rate of 1.5 and an offer of 0.5 that the amount qualifies for, the fee is
    // reckoned at 0.5, while the template strikes through the one at 1.5.
    const percent = this.isCheaper && offer ? offer.feePercentage : feePercentage;
    const fee = this.money(feeFor(this.fund, percent, this.entered));
    return joined(' ', reckoned, this.isShared && texts.Txt_About, fee);
  }

  /**
   * How near an amount must be for the hint is set in the texts, by half, and handed to
   * missingForOffer. Where that finds nothing missing, the hint is empty.
   */
  protected hint(texts: Texts['investAmount']): string {
    const near = Number(this.isMonthly ? texts.Txt_PromoToolTip_MonthlyNum : texts.Txt_PromoToolTip_Num);
    const missing = missingForOffer(this.offer, this.entered, near);
    return missing
      ? joined(
          ' ',
          texts.Txt_PromoToolTip_Text1,
          this.money(missing.toFixed() as Decimal),
          texts.Txt_PromoToolTip_Text2,
        )
      : '';
  }

  /**
   * Undefined when the customer keeps the offer for later. The usual rate then applies, and no
   * hint urges him on.
   */
  private get offer(): FundOffer | undefined {
    return this.usesOffer ? offerFor(this.fund, this.half) : undefined;
  }

  protected get entered(): Decimal | undefined {
    return this.utils.readTyped(this.typed);
  }
}
