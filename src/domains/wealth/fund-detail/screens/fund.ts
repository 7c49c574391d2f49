/*
 * Lays out the whole of a fund on one page: its head with a chart, a card for each chosen chapter,
 * its documents, and the bar from which it can be bought. Texts come first, then the fund. While
 * the fund has no value, a loading state fills the page body and there is no purchase bar, since
 * the template asks for the value in both places. The parts are handed the same loaded record, so
 * the page itself holds no other state.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { type Section, titles } from '../facts';
import { openedFund } from '../opened-fund';
import { FundDocuments } from '../parts/fund-documents';
import { FundFacts } from '../parts/fund-facts';
import { FundHead } from '../parts/fund-head';
import { FundNavChartComponent } from '../parts/nav-chart';
import { SelectFund } from '../parts/select-fund';
import { loadTexts } from '../texts';

/** All that an investor wants to know of a fund, before he buys it. */
@Component({
  selector: 'fund-detail',
  imports: [AsyncPipe, controls, FundDocuments, FundFacts, FundHead, FundNavChartComponent, SelectFund],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Fund" (back)="wayBack.leave()" />
        <main class="page-body">
          @if (fund.value; as fund) {
            <section class="card">
              <fund-head [fund]="fund" />
              <mf-350-line-chart [mutualFundDetails]="[fund]" />
              <small>{{ texts.Txt_AnnualPerf_Disc }}</small>
            </section>
            @for (section of sections; track section) {
              <card-section [title]="texts[titles[section]]">
                <fund-facts [fund]="fund" [section]="section" />
              </card-section>
            }
            <card-section [title]="texts.Txt_FundDocument_Text">
              <fund-documents [fund]="fund" />
            </card-section>
          } @else {
            <loading-state [of]="fund" [failure]="texts.Err_LoadFund" />
          }
        </main>
        @if (fund.value; as fund) {
          <select-fund [fund]="fund" />
        }
      </zorv-page>
    }
  `,
  styles: `
    .card {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-4);
    }

    small {
      color: var(--ink-soft);
    }
  `,
})
export class FundDetailComponent {
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('portfolio_trade_350');
  protected readonly titles = titles;
  /**
   * Serves as the value to show and, as long as there is none, as the source of the loading state.
   * The chart takes a list of funds, so the template wraps this one in an array.
   */
  protected readonly fund = openedFund();
  /**
   * One card each, in this order, with the documents after them. 'assets' and 'fees' are chapters
   * too, but this page leaves them out.
   */
  protected readonly sections: readonly Section[] = [
    'returns',
    'keyFacts',
    'sectors',
    'regions',
    'risk',
    'holdings',
  ];
}
