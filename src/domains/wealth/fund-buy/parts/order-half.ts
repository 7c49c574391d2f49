/*
 * Lays out one half of an order as a card with a head and a rest. The head shows the amount, or
 * the whole cost with the bare amount below it. The rest holds the payer, warnings, fee and taxes,
 * and whatever the page puts inside the element. Both are templates, so the same content serves a
 * plain card and one that folds. The payers are built from the accounts and the texts together,
 * and a change of payer goes out as an event, to come back through the payer input.
 */
import { AsyncPipe, NgTemplateOutlet } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Decimal } from '#base/money';
import { accountLabel, joined } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { type HalfCost, hasOtherCurrency, rateOf } from '../../shared/fund-costs';
import type { FundFee, FundTerms, SettlementAccount } from '../../shared/fund-records';
import { loadTexts, type Texts, withRate } from '../texts';

/**
 * A choice in the payer row. The account goes along so that the template can emit it directly.
 */
interface Payer {
  readonly label: string;
  readonly note: string;
  readonly account: SettlementAccount;
}

/** One half of an order as it will be booked: its amount, its fee, and the account that pays, which can be changed. */
@Component({
  selector: 'order-half',
  imports: [AsyncPipe, controls, NgTemplateOutlet],
  template: `
    @if (texts$ | async; as texts) {
      <ng-template #head>
        @let name = isMonthly ? texts.Txt_MFTradeRecap_RSPTxn : texts.Txt_MFTradeRecap_OneTimeTxn;
        @let whole = isRefused ? undefined : cost;
        @if (whole) {
          <small>{{ isMonthly ? texts.Txt_RSPMFRecap_AmtWithFees : texts.Txt_OneTimeWithFees }}</small>
        } @else {
          <small>{{ name }}</small>
        }
        @let said = isRefused ? '' : spoken;
        <strong [attr.aria-hidden]="!!said || null">{{
          isRefused ? texts.Txt_Refused : money(whole?.amount ?? amount)
        }}</strong>
        @if (whole?.fullAmount; as fullAmount) {
          <s>{{ money(fullAmount) }}</s>
        }
        @if (said) {
          <span class="visually-hidden">{{ said }}</span>
        }
        @if (whole) {
          <small>{{ name }}: {{ money(amount) }}</small>
        }
        @if (canFold && isShort && !isOpen) {
          <small class="short">{{ texts.Err_MFTradeRecap_LowFund }}</small>
        }
      </ng-template>
      <ng-template #rest>
        @if (payers$ | async; as payers) {
          <choice-row
            [label]="isMonthly ? texts.Txt_MFTradeRecap_RSPTradeFrom : texts.Lbl_From"
            [options]="payers"
            [chosen]="chosenOf(payers)"
            (chosenChange)="payerChange.emit($event.account)"
          />
        }
        @if (payer && hasOtherCurrency(payer, fund)) {
          <div list-row>
            <small>{{ texts.Txt_OtherCurrency }}</small>
          </div>
        }
        @if (isShort) {
          <button type="button" list-row icon="warning" class="short" (click)="topUp.emit()">
            {{ texts.Err_MFTradeRecap_LowFund }}
          </button>
        }
        @if (fee) {
          <div list-row>
            <small>{{ nameOf(fee, texts) }}</small>
            {{ money(fee.discountedFeeAmount ?? fee.feeAmount) }}
            @if (fee.discountedFeeAmount) {
              <s>{{ money(fee.feeAmount) }}</s>
            }
          </div>
        }
        @for (tax of taxes; track $index) {
          <div list-row>
            <small>{{ texts.Lbl_Tax }}</small>
            {{ money(tax.feeAmount) }}
          </div>
        }
        <ng-content />
      </ng-template>
      @if (!canFold) {
        <div class="card">
          <div list-row><ng-container [ngTemplateOutlet]="head" /></div>
          <ng-container [ngTemplateOutlet]="rest" />
        </div>
      } @else if (isRefused) {
        <div class="card">
          <div list-row><ng-container [ngTemplateOutlet]="head" /></div>
        </div>
      } @else {
        <details #half class="card" [open]="isOpen" (toggle)="half.open && opened.emit()">
          <summary list-row><ng-container [ngTemplateOutlet]="head" /></summary>
          <ng-container [ngTemplateOutlet]="rest" />
        </details>
      }
    }
  `,
  styles: `
    s {
      color: var(--ink-soft);
    }

    .short {
      color: var(--bad);
    }
  `,
})
export class OrderHalf {
  protected readonly utils = inject(AppUtils);
  protected readonly hasOtherCurrency = hasOtherCurrency;
  /**
   * Must be set up before the accounts input arrives, because its setter builds payers$ from this
   * stream. Field initialisers run before Angular sets inputs, so the order holds.
   */
  protected readonly texts$ = loadTexts('orderHalf');
  /** In digital wealth, each half closes and opens. One that the bank refuses stays closed. */
  protected readonly canFold = inject(CommonService).isKrqFlow;
  /**
   * Unset until accounts has been set, and until then the row for choosing a payer is left out.
   */
  protected payers$?: Observable<readonly Payer[]>;

  @Input({ required: true }) fund!: FundTerms;
  /**
   * Without fees. It stands large in the head when there is no cost, and in the small line below
   * when there is one. A refused half shows neither.
   */
  @Input({ required: true }) amount!: Decimal;
  /** With all its fees: it heads the half then. */
  @Input() cost?: HalfCost;
  /** The amount as screen readers should say it, if not as it stands there. */
  @Input() spoken = '';
  @Input() isMonthly = false;
  /**
   * Where it has a discounted amount, that is shown as the fee, and the full one is struck through
   * beside it.
   */
  @Input() fee?: FundFee;
  @Input() taxes: readonly FundFee[] = [];
  @Input() payer?: SettlementAccount;
  /**
   * Adds a row that emits topUp. In a half that folds, the head also says so while isOpen is
   * false, since the row is out of sight then.
   */
  @Input() isShort = false;
  /** The bank won't book it. */
  @Input() isRefused = false;
  /** Until the customer closes it. */
  @Input() isOpen = true;
  @Input({ required: true }) set accounts(accounts: readonly SettlementAccount[]) {
    // Each new list of accounts replaces the stream, and labels and notes are made again whenever
    // the texts arrive.
    this.payers$ = this.texts$.pipe(map((texts) => accounts.map((account) => this.payerIn(account, texts))));
  }
  @Output() readonly payerChange = new EventEmitter<SettlementAccount>();
  /**
   * Comes from the toggle event of the details element when it ends up open, be it by a tap or
   * through isOpen. Closing emits nothing and leaves the isOpen input as it was, so a page that
   * wants one half open at a time has to keep track itself.
   */
  @Output() readonly opened = new EventEmitter<void>();
  /** He wants to know what to do about the money that is missing. */
  @Output() readonly topUp = new EventEmitter<void>();

  /**
   * Payers are made anew for each list, so the match is by account id and not by object. With no
   * payer set, or one that isn't in the list, nothing is marked as chosen.
   */
  protected chosenOf(payers: readonly Payer[]): Payer | undefined {
    return payers.find(({ account }) => account.accountId === this.payer?.accountId);
  }

  /**
   * The rate is worked out from the fee and the fund. If rateOf gives none, withRate gets it as
   * missing and not as a formatted number.
   */
  protected nameOf(fee: FundFee, texts: Texts['orderHalf']): string {
    const rate = rateOf(fee, this.fund);
    return withRate(
      this.isMonthly ? texts.Txt_RSPMFRecap_FeePercentage : texts.Txt_OneTimeMFRecap_FeePercentage,
      rate && this.utils.amountFormatter(rate),
      texts,
    );
  }

  /**
   * For amounts in the fund's currency: order, cost, fee and taxes. A payer's balance doesn't go
   * through here.
   */
  protected money(amount: Decimal): string {
    return this.utils.formatCurrencyHelper(this.fund.fundCurrencyCode, amount);
  }

  /** Digital wealth says what the balance is. */
  private payerIn(account: SettlementAccount, { Txt_MFAccount_AvailBal }: Texts['orderHalf']): Payer {
    // The balance is in the account's own currency, which can differ from the fund's. A CAD
    // account that pays for a USD fund shows its balance in CAD.
    const { currencyCode, availableBalance } = account;
    // An account without a known balance gets an empty note, so that no label stands there without
    // an amount.
    const note = availableBalance
      ? joined(
          ' ',
          this.canFold && Txt_MFAccount_AvailBal,
          this.utils.formatCurrencyHelper(currencyCode, availableBalance),
        )
      : '';
    return { label: accountLabel(account), note, account };
  }
}
