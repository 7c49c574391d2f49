/*
 * Sets the picked funds side by side in a table of returns or ratings, or in cards with their
 * portfolio, regions or sectors. The picks come from the shared search state, and their details
 * are fetched together; when all have arrived, show works out the tabs and the first view, and
 * then the page draws them. A tap on a fund's link leads to its purchase or, in a search for a
 * portfolio, to its details. On that way out the open tab is left in the search state, where show
 * finds it after the return.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { forkJoin, map, tap } from 'rxjs';
import { showPercent } from '#base/money';
import { fillIn, noValue } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { FundNavChartComponent } from '#domains/wealth/fund-detail/public';
import { returnIn, withListedReturns } from '#domains/wealth/shared/fund-lines';
import type { FundRecord } from '#domains/wealth/shared/fund-records';
import { FundsApi } from '#domains/wealth/shared/funds-api';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import { AssetRing } from '../../shared/asset-ring';
import { ShareBars } from '../parts/share-bars';
import { detailsOf, purchase, searchHere } from '../road';
import { periods, type Tab, tabsFor } from '../search';
import { tellKrqPurchase, tellPage, tellTab, tellTap } from '../tags';
import { loadTexts, type Texts } from '../texts';

type PageTexts = Texts['FundSearchCompareComponent'];

/**
 * The satisfies clause demands a name for every Tab and checks that each is a key of the page's
 * texts, while as const keeps the literal keys. A new Tab without an entry therefore does not
 * compile.
 */
const namesOfTabs = {
  performance: 'Link_FundCompareOption_Performance',
  ratings: 'Link_FundCompareOption_Ratings',
  portfolio: 'Link_FundCompareOption_Portfolio',
  geography: 'Link_FundCompareOption_Geography',
  sectors: 'Link_FundCompareOption_Sectors',
} as const satisfies Readonly<Record<Tab, keyof PageTexts>>;

/** Two or three funds beside each other, one view of them at a time. Each can be bought from here. */
@Component({
  selector: 'compare-funds',
  imports: [AsyncPipe, controls, AssetRing, FundNavChartComponent, ShareBars, TabList],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          @if (funds.value; as all) {
            <lumora-uiux-tab-list>
              @for (one of tabs; track one) {
                <button
                  type="button"
                  role="tab"
                  [attr.aria-selected]="one === tab"
                  (click)="changeDisplay(one)"
                >
                  {{ texts[namesOfTabs[one]] }}
                </button>
              }
            </lumora-uiux-tab-list>
            <div class="panel" role="tabpanel" [attr.aria-label]="texts[namesOfTabs[tab]]">
              @if (tab === 'performance' || tab === 'ratings') {
                <table class="card">
                  <thead>
                    <tr>
                      @for (fund of all; track fund.fundCode) {
                        <th scope="col">
                          {{ fund.fundName }}
                          <button type="button" class="link" (click)="take(fund)">
                            {{
                              isForPortfolio
                                ? texts.Link_FundComparison_Select
                                : texts.Link_FundComparison_BuyNow
                            }}
                            <span class="visually-hidden">{{ fund.fundName }}</span>
                          </button>
                        </th>
                      }
                    </tr>
                  </thead>
                  @for (row of rowsOf(all, texts); track row.label) {
                    <tbody>
                      <tr>
                        <th scope="rowgroup" [colSpan]="all.length">{{ row.label }}</th>
                      </tr>
                      <tr>
                        @for (value of row.values; track $index) {
                          <td>{{ value }}</td>
                        }
                      </tr>
                    </tbody>
                  }
                </table>
                @if (tab === 'performance') {
                  <div class="card"><mf-350-line-chart [mutualFundDetails]="all" /></div>
                  <small>{{ texts.Txt_FundPerformace_Disclaimer }}</small>
                }
              } @else {
                @for (fund of all; track fund.fundCode) {
                  <section class="card">
                    <header>
                      <h2>{{ fund.fundName }}</h2>
                      <button type="button" class="link" (click)="take(fund)">
                        {{
                          isForPortfolio ? texts.Link_FundComparison_Select : texts.Link_FundComparison_BuyNow
                        }}
                        <span class="visually-hidden">{{ fund.fundName }}</span>
                      </button>
                    </header>
                    @if (tab === 'portfolio') {
                      <asset-ring
                        [assetClassList]="fund.assetAllocation"
                        [percent]="'&nbsp;' + texts.Txt_mfPortfolio_Perc"
                      />
                    } @else {
                      <share-bars [shares]="tab === 'sectors' ? fund.sectorList : fund.regionalExposure" />
                    }
                  </section>
                }
              }
            </div>
          } @else {
            <loading-state [of]="funds" [failure]="texts.Err_Load" />
          }
        </main>
      </zorv-page>
    }
  `,
  styles: `
    .panel,
    section {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-4);
    }

    header {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: var(--space-3);
    }

    header > h2 {
      font-size: var(--text-m);
    }

    .link {
      flex: none;
      font-weight: 600;
    }

    table {
      width: 100%;
      padding-inline: var(--space-2);
      border-spacing: 0;
      table-layout: fixed;
      text-align: center;
      font-variant-numeric: tabular-nums;
    }

    /* Three funds stay apart with large letters, too. */
    [scope='col'] {
      font-size: min(var(--text-s), 4.5vw);
      vertical-align: bottom;
    }

    [scope='col'] > .link {
      display: block;
      width: 100%;
    }

    [scope='rowgroup'] {
      padding-top: var(--space-3);
      border-top: var(--hairline) solid var(--line);
      color: var(--ink-soft);
      font-size: var(--text-s);
      font-weight: 400;
    }

    td {
      padding: var(--space-1) 0 var(--space-3);
      font-size: min(var(--text-m), 5.5vw);
      font-weight: 600;
    }
  `,
})
export class CompareFunds {
  private readonly fundsApi = inject(FundsApi);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly utils = inject(AppUtils);
  private readonly wayBack = inject(WayBack);
  /**
   * Calls inject underneath, so it has to run while the component is being built. Fields below
   * read from it and must stay below.
   */
  private readonly here = searchHere();
  protected readonly isForPortfolio = this.here.search.isForPortfolio;
  protected readonly texts$ = loadTexts('FundSearchCompareComponent');
  /**
   * forkJoin waits for every detail request and keeps the order of the picks, so the columns stand
   * as the funds were picked. A single failure fails the whole comparison, and with no picks it
   * completes without a value and show does not run. Each reply goes through withListedReturns
   * together with the pick it was asked for.
   */
  protected readonly funds = new Loading(() =>
    forkJoin(
      this.here.search.picks.map((pick) =>
        this.fundsApi.getFundDetail(pick.fundCode).pipe(map((reply) => withListedReturns(reply, pick))),
      ),
    ).pipe(
      tap({
        // tap runs before the value reaches Loading, so tabs and tab are set by the time the
        // template can draw the funds.
        next: (funds) => this.show(funds),
        error: () => tellPage(this.analytics, this.here.isKrq, 'notLoaded'),
      }),
    ),
  );
  protected readonly namesOfTabs = namesOfTabs;
  protected tabs: readonly Tab[] = [];
  protected tab: Tab = 'performance';

  constructor() {
    tellPage(this.analytics, this.here.isKrq, 'comparing');
  }

  /**
   * Also called by show, so in the krq search the first view is reported like a tapped one.
   */
  protected changeDisplay(tab: Tab): void {
    this.tab = tab;
    if (this.here.isKrq) tellTab(this.analytics, tab);
  }

  /**
   * Turns the funds into rows of one label and one value per fund, in the order of the column
   * heads. The template calls this for the performance and ratings tabs, which is why whatever is
   * not performance gets the ratings rows. Rows are tracked by label, so the labels of a view must
   * differ.
   */
  protected rowsOf(funds: readonly FundRecord[], texts: PageTexts) {
    const row = (label: string, valueOf: (fund: FundRecord) => string) => ({
      label,
      values: funds.map(valueOf),
    });
    const percent = (amount?: string) => showPercent(amount, this.utils.format, 2);
    if (this.tab === 'performance')
      return periods.map((months) => row(texts.Periods[months], (fund) => percent(returnIn(fund, months))));
    // A risk rating of 4 fills Txt_Of with value 4 and most 6. Undefined, 0 and an empty string
    // count as no rating and show noValue.
    const outOf = (value: string | number | undefined, most: number) =>
      value ? fillIn(texts.Txt_Of, { value, most }) : noValue;
    return [
      row(texts.Lbl_Risk, ({ riskRating }) => outOf(riskRating, 6)),
      row(texts.Lbl_Stars, ({ fundCode }) => outOf(this.starsOf(fundCode), 5)),
      row(texts.Lbl_Volatility, ({ riskExposure }) => percent(riskExposure.voltatilityValue)),
    ];
  }

  /**
   * A search for a portfolio leads to the fund's details and begins no purchase here; otherwise
   * buyThisFund takes over. Both ways store the tab before they leave.
   */
  protected take(fund: FundRecord): void {
    if (!this.isForPortfolio) return this.buyThisFund(fund);
    this.here.search.tab = this.tab;
    this.wayBack.leadOn(detailsOf(fund.fundCode, this.here.search, this.here.variant));
  }

  private buyThisFund({ fundCode, isinCode, riskRating, fundName }: FundRecord): void {
    if (this.here.isKrq) tellKrqPurchase(this.analytics, this.tab, fundName);
    else tellTap(this.analytics, 'buy', fundCode);
    // URLSearchParams escapes the quotes and braces of the JSON, so the fund travels as one
    // parameter. A field that is undefined is dropped by JSON.stringify.
    const query = new URLSearchParams({
      selectedFund: JSON.stringify({ fundCode, isinCode, riskRating }),
      entryPoint: 'FundCompare',
    });
    this.here.search.tab = this.tab;
    this.wayBack.leadOn(`${purchase}?${query}`);
  }

  /** Lists of funds know them, and their details don't. */
  private starsOf(fundCode: string): number | undefined {
    // Undefined when no pick has this code; the ratings row then shows noValue.
    return this.here.search.picks.find((one) => one.fundCode === fundCode)?.starRating;
  }

  /** The first view that has anything to show. Who comes back from a purchase goes on where he was. */
  private show(funds: readonly FundRecord[]): void {
    const { search } = this.here;
    this.tabs = tabsFor(funds);
    // A tab left by take or buyThisFund wins, then the first tab that tabsFor gives, then
    // performance if there are none. With sectors stored, the customer is back at sectors even if
    // performance comes first.
    this.changeDisplay(search.tab ?? this.tabs[0] ?? 'performance');
    // Used up once read, so the next comparison opens at its own first view.
    search.tab = undefined;
  }
}
