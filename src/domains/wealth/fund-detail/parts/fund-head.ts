/*
 * Shows a fund's name, its ISIN and the average return with a note on the time it covers.
 * averageOf picks both figure and note, and without a figure the whole paragraph is left out. If
 * the address has entryType=coffrel, the fund counts as one of the money market, and its latest
 * year is preferred to the average. That is read from the route once, when the component is made.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { AppUtils } from '#core/market/app-utils';
import type { FundRecord } from '../../shared/fund-records';
import { showReturn } from '../../shared/percent';
import { averageOf } from '../facts';
import { loadTexts, type Texts } from '../texts';

/** Which fund it is, and what it has brought. */
@Component({
  selector: 'fund-head',
  imports: [AsyncPipe],
  template: `
    @if (texts$ | async; as texts) {
      <h2>{{ fund.fundName }}</h2>
      <small>{{ fund.isinCode }}</small>
      @let average = averageOf(fund, { ...texts, ...words }, isMoneyMarket);
      @if (average.percent) {
        <p>
          <strong>{{
            showReturn(
              average.percent,
              utils.format,
              '+',
              words.Txt_AnnualPerf_Perc || texts.Txt_AnnualPerf_Perc
            )
          }}</strong>
          {{ average.note }}
        </p>
      }
    }
  `,
  styles: `
    :host {
      display: block;
    }

    h2 {
      font-size: var(--text-l);
    }

    small,
    p {
      color: var(--ink-soft);
    }

    p {
      margin-top: var(--space-3);
    }

    strong {
      color: var(--ink);
      font-size: var(--text-xl);
    }
  `,
})
export class FundHead {
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('portfolio_trade_350');
  /**
   * This and showReturn are plain functions, held as fields because the template cannot reach an
   * import.
   */
  protected readonly averageOf = averageOf;
  /** He has found it among those. */
  protected readonly isMoneyMarket =
    inject(ActivatedRoute).snapshot.queryParamMap.get('entryType') === 'coffrel';
  protected readonly showReturn = showReturn;
  /**
   * Must be set before the first rendering, as the template reads its name without asking whether
   * there is a fund.
   */
  @Input({ required: true }) fund!: FundRecord;
  /** What the page has in words of its own. */
  @Input() words: Partial<Texts['portfolio_trade_350']> = {};
}
