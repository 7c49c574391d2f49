/*
 * Shows how a model portfolio has done: figures over a number of years chosen by tab, and a table
 * of yearly returns beside those of cash. A tab stores only its number of years; the getter shown
 * finds the matching statistics, and the facts and both notes read from there. The table doesn't
 * depend on the tabs and pairs the two portfolios by year through cashIn.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { type Decimal, showPercent } from '#base/money';
import { fillInName } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import { showReturn } from '../../shared/percent';
import { statisticsOver } from '../analysis';
import type { ModelPortfolio, ModelStatistics } from '../records';
import { loadTexts, type Texts } from '../texts';

/** How a model portfolio has done, beside money that only earns interest. */
@Component({
  selector: 'model-performance',
  imports: [AsyncPipe, controls, TabList],
  template: `
    @if (texts$ | async; as texts) {
      <section class="card">
        <h2>{{ texts.Hdr_Statistics }}</h2>
        <lumora-uiux-tab-list class="equal" [attr.aria-label]="texts.Lbl_Years">
          @for (one of model.statistics; track one.years) {
            <button type="button" role="tab" [attr.aria-selected]="one === shown" (click)="years = one.years">
              {{ fillInName(texts.Txt_Years, { years: one.years }) }}
            </button>
          }
        </lumora-uiux-tab-list>
        <div>
          @for (fact of factsIn(texts); track fact.label) {
            <zorv-label-value [labelValue]="fact.label" [contentValue]="fact.value" />
          }
        </div>
        @if (shown?.sharpeRatio; as ratio) {
          <p>
            {{ texts.Txt_MPInfo_Note2A }} <strong>{{ utils.formatAmount(ratio, 2) }}</strong>
            {{ texts.Txt_MPInfo_Note2B }}
          </p>
        }
        @if (shown?.volatility; as volatility) {
          <p>
            {{ texts.Txt_MPInfo_Note3A }} <strong>{{ utils.formatAmount(volatility, 2) }}</strong>
            {{ texts.Txt_MPInfo_Note3B }}
          </p>
        }
      </section>
      <section class="card">
        <h2>{{ texts.Hdr_Yearly }}</h2>
        <table>
          <thead>
            <tr>
              <th scope="col">{{ texts.Lbl_Year }}</th>
              <th scope="col">{{ model.name || texts.Hdr_Page }}</th>
              <th scope="col">{{ cash?.name || texts.Txt_Cash }}</th>
            </tr>
          </thead>
          <tbody>
            @for (one of model.historicalYearlyReturns; track one.year) {
              <tr>
                <th scope="row">{{ one.year }}</th>
                <td>{{ showReturn(one.value, utils.format) }}</td>
                <td>{{ showReturn(cashIn(one.year), utils.format) }}</td>
              </tr>
            }
          </tbody>
        </table>
        <small>{{ texts.Txt_Past }}</small>
      </section>
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    section {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-3);
    }

    h2 {
      font-size: var(--text-m);
    }

    table {
      width: 100%;
      border-collapse: collapse;
      font-variant-numeric: tabular-nums;
    }

    th,
    td {
      padding: var(--space-2) 0;
      font-weight: normal;
      text-align: end;
    }

    th + th {
      padding-inline-start: var(--space-2);
    }

    th:first-child {
      text-align: start;
    }

    thead th {
      color: var(--ink-soft);
      font-size: var(--text-s);
    }

    tbody tr {
      border-top: var(--hairline) solid var(--line);
    }
  `,
})
export class ModelPerformance {
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('contents200');
  protected readonly fillInName = fillInName;
  protected readonly showReturn = showReturn;
  /** He has chosen. */
  protected years?: number;

  @Input({ required: true }) model!: ModelPortfolio;
  /**
   * The binding must be there, but its value may be undefined. The column then keeps its place,
   * with a general heading from the texts and no returns to show.
   */
  @Input({ required: true }) cash?: ModelPortfolio;

  /** Of the chosen time, or else of the first that the bank tells of. */
  protected get shown(): ModelStatistics | undefined {
    // Looked up at each read, so it follows a new model while the chosen years stay. The template
    // marks a tab as selected by comparing objects with ===, so this has to be an entry of
    // model.statistics itself; a copy would leave no tab selected.
    return statisticsOver(this.model.statistics, this.years);
  }

  /**
   * Gives the same three rows whether or not there are statistics: without them, the formatters
   * are handed undefined. The template tracks the rows by label, so the three labels must differ.
   */
  protected factsIn(texts: Texts['contents200']) {
    const { format } = this.utils;
    // Read once, so that the three figures come from the same lookup.
    const { shown } = this;
    return [
      { label: texts.Lbl_Annual, value: showReturn(shown?.annualizedReturn, format) },
      { label: texts.Lbl_Volatility, value: showPercent(shown?.volatility, format, 2) },
      { label: texts.Lbl_Sharpe, value: this.utils.formatAmount(shown?.sharpeRatio, 2) },
    ];
  }

  /**
   * Matches by year and not by position, because the two lists needn't cover the same years. If
   * the model has 2021 to 2023 and cash only 2022 and 2023, the row for 2021 gets undefined and
   * the other two stay in line. Years that only cash has don't appear, as the rows come from the
   * model.
   */
  protected cashIn(year: number): Decimal | undefined {
    // Without cash the whole chain ends in undefined, find included. If a year were there twice,
    // the first entry would count.
    return this.cash?.historicalYearlyReturns.find((one) => one.year === year)?.value;
  }
}
