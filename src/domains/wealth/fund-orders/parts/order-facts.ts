/*
 * Shows one order as a heading, its group and a list of label and value pairs. The template waits
 * for the texts, then has factsIn build the pairs from the order and those texts, and draws a row
 * for each. The rows are tracked by their label, so labels within one order have to differ.
 * Nothing is loaded here but the texts; the order comes whole from the parent.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { showDay } from '#base/days';
import { showAmount } from '#base/money';
import { noValue } from '#base/text';
import { lookUp } from '#base/words';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import type { PlacedFundOrder } from '../../shared/fund-records';
import { loadTexts, type Texts } from '../texts';

/** One order of a fund, whole. */
@Component({
  selector: 'order-facts',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <h2>{{ order.fundName }}</h2>
      <p>{{ texts.Txt_Groups[order.transactionGroup ?? 'OTHER'] }}</p>
      <div>
        @for (fact of factsIn(texts); track fact[0]) {
          <zorv-label-value [labelValue]="fact[0]" [contentValue]="fact[1]" />
        }
      </div>
    }
  `,
  styles: `
    p {
      color: var(--ink-soft);
    }
  `,
})
export class OrderFacts {
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('mfOrder220');
  @Input({ required: true }) order!: PlacedFundOrder;

  /**
   * Builds the rows in the order in which they show. Units, fee and settlement account are spread
   * in as a list of one or of none, so a missing value leaves out its row, label and all. An order
   * with a fee but no units goes from the amount straight to the fee.
   */
  protected factsIn(texts: Texts['mfOrder220']): readonly (readonly [label: string, value: string])[] {
    const { order, utils } = this;
    const { settlementAccount, units, feeAmount } = order;
    // Amount and fee are both in the currency of the fund, so they share this helper.
    const money = (amount?: string) => utils.formatCurrencyHelper(order.fundCurrencyCode, amount);
    return [
      [texts.Lbl_Status, lookUp(texts.Txt_Statuses, order.orderStatus, noValue)],
      [lookUp(texts.Lbl_Dates, order.orderStatus, texts.Lbl_Dates.OTHER), showDay(order.orderDate)],
      [texts.Lbl_Amount, money(order.transactionAmount)],
      ...(units ? [[texts.Lbl_Units, showAmount(units, utils.format)] as const] : []),
      ...(feeAmount ? [[texts.Lbl_Fee, money(feeAmount)] as const] : []),
      ...(settlementAccount
        ? [
            [
              texts.Lbl_Accounts[order.transactionGroup ?? 'OTHER'],
              `${settlementAccount.accountName} ${settlementAccount.displayAccountNumber}`,
            ] as const,
          ]
        : []),
      [texts.Lbl_Reference, order.orderReferenceNumber],
    ];
  }
}
