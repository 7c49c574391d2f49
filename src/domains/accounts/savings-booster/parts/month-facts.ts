/*
 * Shows a month's interest and rate, for both the history card and the month's sheet. While isOpen
 * holds for the month, a text stands in place of the amount, whatever boosterInterestAmount
 * contains. The line for the savings bonus needs both the qualified indicator and a rate, so a
 * qualified month without a rate shows none.
 */
import { Component, inject, Input } from '@angular/core';
import { AppUtils } from '#core/market/app-utils';
import { isOpen, percent } from '../booster';
import type { BoosterMonth } from '../records';
import type { Texts } from '../texts';

/** What a month has brought, and at which rate. */
@Component({
  selector: 'month-facts',
  template: `
    <p>
      {{ texts.Txt_InterestDeposit }}{{ texts.Symbol_Colon }}
      @if (isOpen(month)) {
        {{ texts.Txt_ToBePaid }}
      } @else {
        <strong>{{ utils.formatCurrencyHelper(month.currencyCode, month.boosterInterestAmount) }}</strong>
      }
    </p>
    <p>{{ texts.Txt_RateUnlocked }} {{ percent(month.boosterInterestRate, utils, texts) }}</p>
    @if (!hysaPopupDisplay && month.save.qualifiedIndicator && month.save.interestRate) {
      <p>
        {{ texts.Symbol_Plus }}{{ percent(month.save.interestRate, utils, texts) }} {{ texts.Txt_SaveBonus }}
      </p>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-1);
    }
  `,
})
export class MonthFacts {
  protected readonly utils = inject(AppUtils);
  /**
   * Decides only about the amount; the unlocked rate is shown for open months too.
   */
  protected readonly isOpen = isOpen;
  protected readonly percent = percent;
  @Input({ required: true }) month!: BoosterMonth;
  @Input({ required: true }) texts!: Texts['hysaHistoricViewContents'];
  /** In the month's own sheet, which says it by itself. */
  @Input() hysaPopupDisplay = false;
}
