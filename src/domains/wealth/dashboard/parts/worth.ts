/*
 * Shows what an investment is worth, the gain or loss on it, that gain as a part of the cost, and
 * optionally a ring of its shares. The getters build on each other: gain comes from the given
 * worth, percent from gain and worth, and both are worked out anew at each reading, so they follow
 * the input. Where one is undefined, the template leaves out what depends on it, the button to the
 * explanation included.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import Big from 'big.js';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { DoughnutChart } from '#lumora/primitives/charts/doughnut-chart';
import type { Share } from '#lumora/primitives/core/series';
import { showReturn } from '../../shared/percent';
import type { Worth } from '../records';
import { loadTexts } from '../texts';

/** What investments are worth, and how much more or less that is than they have cost. */
@Component({
  selector: 'investment-worth',
  imports: [AsyncPipe, controls, DoughnutChart],
  template: `
    @if (texts$ | async; as texts) {
      <section class="card">
        <h2>{{ label }}</h2>
        <p class="total">{{ utils.formatCurrencyHelper(currencyCode, worth.investmentAmount) }}</p>
        @if (gain; as gain) {
          <p [class.loss]="gain.lt(0)" class="result">
            {{ gain.lt(0) ? texts.Txt_WDashBoard_UnrealizedLoss : texts.Txt_WDashBoard_UnrealizedGain }}
            {{ utils.formatCurrencyHelper(currencyCode, gain.abs()) }}
            @if (percent; as part) {
              ({{ showReturn(part, utils.format) }})
            }
          </p>
        }
        @if (ring) {
          <lumora-uiux-v2-doughnut-chart
            variation="small"
            [elementsList]="ring"
            [doughnutChartAria]="{ ariaHidden: true }"
          />
        }
        @if (gain) {
          <button type="button" class="link" (click)="explain()">{{ texts.Btn_Explain }}</button>
        }
      </section>
      <zorv-bottomsheet [status]="isExplained" (resetContent)="isExplained = false">
        <h2>{{ texts.Btn_Explain }}</h2>
        <p [markup]="texts.Txt_UnrealizedGainLoss_HelpTxt3 | safeMarkup"></p>
        <p [markup]="texts.Txt_UnrealizedGainLoss_HelpTxt4 | safeMarkup"></p>
        <p [markup]="texts.Txt_UnrealizedGainLoss_HelpTxt5 | safeMarkup"></p>
      </zorv-bottomsheet>
    }
  `,
  styles: `
    section {
      display: flow-root;
    }

    section > * + * {
      margin-top: var(--space-1);
    }

    /* Below the amounts, which need the whole width. */
    lumora-uiux-v2-doughnut-chart {
      float: inline-end;
      width: 3.25rem;
    }

    section > h2 {
      color: var(--ink-soft);
      font-size: var(--text-m);
      font-weight: normal;
    }

    .total {
      /* On the smallest phones, the amount stays beside its currency. */
      font-size: min(var(--text-xl), 7vw);
      font-variant-numeric: tabular-nums;
      font-weight: 600;
    }

    .result {
      color: var(--good);
    }

    .loss {
      color: var(--bad);
    }
  `,
})
export class InvestmentWorth {
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('WealthDashboard_200');
  /**
   * Held as a member so that the template can call it.
   */
  protected readonly showReturn = showReturn;
  /**
   * Set by the button and cleared by the sheet's own event, so the sheet can be opened again.
   */
  protected isExplained = false;

  @Input({ required: true }) label!: string;
  @Input({ required: true }) worth!: Worth;
  /**
   * One currency is written before both the worth and the gain, so both amounts have to be in it.
   */
  @Input({ required: true }) currencyCode!: string;
  /** Of what they are made up. */
  @Input() ring?: readonly Share[];

  @Output() readonly explained = new EventEmitter<void>();

  protected explain(): void {
    this.isExplained = true;
    // Sent at each tap on the button, not when the sheet closes.
    this.explained.emit();
  }

  /** Nothing where there is none, or the bank doesn't tell it. */
  protected get gain(): Big | undefined {
    const { unrealizedGainLossAmount: gain } = this.worth;
    // Zero has to be sorted out here by its number: a text such as "0.00" is truthy, and so is a
    // Big of zero, so the template would otherwise show a gain of nothing.
    return gain && Number(gain) !== 0 ? new Big(gain) : undefined;
  }

  /** Of what was paid, where that is known. */
  protected get percent(): Big | undefined {
    // Read once into a constant, as each reading of the getter makes a new Big.
    const { gain } = this;
    const { investmentAmount: now } = this.worth;
    // The cost isn't given but follows from worth minus gain. A worth of 1100 with a gain of 100
    // cost 1000, which makes 10 percent; a worth of 900 with a loss of -100 also cost 1000 and
    // makes -10.
    const paid = gain && now && new Big(now).minus(gain);
    // A cost of zero would make the division throw, and a negative one would turn the sign round,
    // so neither gives a percentage.
    return paid?.gt(0) ? gain?.div(paid).times(100) : undefined;
  }
}
