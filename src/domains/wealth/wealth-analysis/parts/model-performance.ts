import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { showPercent } from '#base/money';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import { showReturn } from '../../shared/percent';
import type { ModelPortfolio } from '../records';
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
            <button
              type="button"
              role="tab"
              [attr.aria-selected]="one.years === years"
              (click)="years = one.years"
            >
              {{ fillIn(texts.Txt_Years, { years: one.years }) }}
            </button>
          }
        </lumora-uiux-tab-list>
        <div>
          @for (fact of factsIn(texts); track fact.label) {
            <zorv-label-value [labelValue]="fact.label" [contentValue]="fact.value" />
          }
        </div>
      </section>
      <section class="card">
        <h2>{{ texts.Hdr_Yearly }}</h2>
        <table>
          <thead>
            <tr>
              <th scope="col">{{ texts.Lbl_Year }}</th>
              <th scope="col">{{ model.name }}</th>
              <th scope="col">{{ cash?.name }}</th>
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
  protected readonly texts$ = loadTexts('modelPortfolio');
  protected readonly fillIn = fillIn;
  protected readonly showReturn = showReturn;
  protected years = 5;

  @Input({ required: true }) model!: ModelPortfolio;
  @Input({ required: true }) cash?: ModelPortfolio;

  protected factsIn(texts: Texts['modelPortfolio']) {
    const { format } = this.utils;
    const shown = this.model.statistics.find(({ years }) => years === this.years);
    return [
      { label: texts.Lbl_Annual, value: showReturn(shown?.annualizedReturn, format) },
      { label: texts.Lbl_Volatility, value: showPercent(shown?.volatility, format, 2) },
      { label: texts.Lbl_Sharpe, value: this.utils.formatAmount(shown?.sharpeRatio, 2) },
    ];
  }

  protected cashIn(year: number): string | undefined {
    return this.cash?.historicalYearlyReturns.find((one) => one.year === year)?.value;
  }
}
