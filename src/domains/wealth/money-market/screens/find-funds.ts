/*
 * Lists the money-market funds and lets the customer narrow them by keyword, currency and sort
 * order. These choices live in `searchRoad.state`, which the template and the methods here read
 * and write directly. Keyword and currency are applied by `matching` to the funds already loaded,
 * so they cost no request, whereas a new sort order goes through `sort`, which loads the list
 * again and reports the page anew. The relationships load separately and decide only which warning
 * stands above the list, so funds can be looked at while they are still on their way.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { fillIn, joined } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { SearchBox } from '#lumora/primitives/search-box/search-box';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import { ChosenInvestor } from '../../shared/chosen-investor';
import type { FundRow } from '../../shared/fund-records';
import { showReturn } from '../../shared/percent';
import { QuestionList } from '../../shared/question-list';
import { wayToRiskProfile } from '../../shared/way-to-risk-profile';
import { currenciesOf, matching, returnOf } from '../cash';
import { MoneyMarket, type SortOrder, sortOrders } from '../money-market';
import { searchRoad, steps } from '../road';
import { productOf, tellPage, tellTap } from '../tags';
import { loadTexts, type Texts } from '../texts';

/**
 * Indexing the texts by this screen's own key lets the compiler check each text name used in the
 * class.
 */
type PageTexts = Texts['FundSearchCoffrelSearch200Component'];

/**
 * `satisfies` makes a sort order without a label, or a label that is no text of this page, a
 * compile error. `as const` keeps the exact names, which the template needs to index the texts.
 */
const namesOfOrders = {
  YIELD_RANGE: 'Txt_SortBy_HighestReturn',
  SUB_SETTLE_DAYS: 'Txt_SortBy_QuickerSettlement',
} as const satisfies Readonly<Record<SortOrder, keyof PageTexts>>;

/**
 * Stems of text names. `titleIn` puts `Link_` in front and `openPDF` puts `Url_`, so
 * `Question6_Text4` needs both `Link_Question6_Text4` and `Url_Question6_Text4` among the page's
 * texts.
 */
const papers = ['FreqAskedQues_Details', 'Question6_Text4'] as const;

/** The money-market funds that the bank offers. From here the customer looks at one, or finds out what he could earn. */
@Component({
  selector: 'money-market-funds',
  imports: [AsyncPipe, controls, QuestionList, SearchBox, TabList],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header
          [title]="search.figures ? texts.Hdr_Calculated : texts.Hdr_Page"
          (back)="wayBack.leave()"
        />
        <main class="page-body">
          <p [markup]="texts.Lbl_CoffrelSearch_Text | safeMarkup: 'content'"></p>
          <div class="card">
            <button type="button" list-row icon="cash" (click)="openCalculator()">
              {{ texts.Btn_Calculator }}
              <small>{{ figures(texts) }}</small>
            </button>
          </div>
          @if (investors.value?.length === 0) {
            <notice-box kind="warn" [text]="texts.Txt_Nobody" />
          } @else if (investors.value && !hasProfile) {
            <div class="notice notice-warn" role="status">
              <p>{{ texts.Txt_NoProfile }}</p>
              <button type="button" class="link" (click)="completeRP()">{{ texts.Btn_NoProfile }}</button>
            </div>
          }
          <lumora-uiux-v2-search-box
            [placeholder]="texts.Lbl_Search"
            [value]="search.keyword"
            (valueChange)="search.keyword = $event"
          />
          <lumora-uiux-tab-list class="equal" [attr.aria-label]="texts.Txt_SortBy">
            @for (order of sortOrders; track order) {
              <button
                type="button"
                role="tab"
                [attr.aria-selected]="order === search.sortBy"
                (click)="sort(order)"
              >
                {{ texts[namesOfOrders[order]] }}
              </button>
            }
          </lumora-uiux-tab-list>
          @if (search.sortBy === 'SUB_SETTLE_DAYS') {
            <p [markup]="texts.Txt_SettlementPeriod_HelpText | safeMarkup: 'content'"></p>
          }
          @if (funds.value; as all) {
            @let currencies = currenciesOf(all);
            @if (currencies.length > 1) {
              <zorv-custom-select
                [desc]="texts.Lbl_Currency"
                [options]="options(currencies, texts)"
                [chosen]="search.currency ?? everywhere"
                (newValue)="search.currency = $event === everywhere ? undefined : $event"
              />
            }
            @let found = matching(all, search);
            @if (found.length) {
              <div class="card">
                @for (fund of found; track fund.fundCode) {
                  <button type="button" list-row (click)="openFundDetail(fund)">
                    {{ fund.fundName }}
                    <small>{{ about(fund, texts) }}</small>
                    @let earned = returnOf(fund);
                    @if (earned.amount) {
                      <span end>
                        <strong>{{ percent(earned.amount, texts) }}</strong>
                        <small>{{
                          earned.isOfYear
                            ? texts.Txt_AnnualisedReturns_OneYr
                            : texts.Txt_AnnualisedReturns_YTD
                        }}</small>
                      </span>
                    }
                  </button>
                }
              </div>
            } @else {
              <p class="empty-list">{{ texts.Txt_None }}</p>
            }
          } @else {
            <loading-state [of]="funds" [failure]="texts.Err_Load" />
          }
          <div class="card">
            <button type="button" list-row icon="help" (click)="showQuestions()">
              {{ texts.Btn_Questions }}
            </button>
            <button type="button" list-row icon="search" (click)="goToMutualFundSearch()">
              {{ texts.Link_ViewMFList_Text }}
              <small [markup]="texts.Txt_ViewMFList_Desc | safeMarkup: 'content'"></small>
            </button>
          </div>
        </main>
        <zorv-bottomsheet [status]="isAsking" (resetContent)="isAsking = false">
          <h2>{{ texts.Btn_Questions }}</h2>
          <question-list [questions]="texts.Questions" />
          <div class="card">
            @for (paper of papers; track paper) {
              <button type="button" list-row icon="document" (click)="openPDF(paper, texts)">
                <span [markup]="titleIn(paper, texts) | safeMarkup: 'content'"></span>
              </button>
            }
          </div>
        </zorv-bottomsheet>
      </zorv-page>
    }
  `,
  styles: `
    [end] {
      display: grid;
      justify-items: end;
    }
  `,
})
export class MoneyMarketFunds {
  private readonly analytics = inject(AnalyticsEngine);
  private readonly animation = inject(AnimationService);
  private readonly common = inject(CommonService);
  /**
   * Obtained once while the component is made. `completeRP` calls it later with the relationship
   * that is chosen at that moment.
   */
  private readonly openRiskProfile = wayToRiskProfile();
  private readonly investor = inject(ChosenInvestor);
  private readonly market = inject(MoneyMarket);
  private readonly utils = inject(AppUtils);
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('FundSearchCoffrelSearch200Component');
  /**
   * A template reaches only members of its class, so this and the next constants and functions of
   * the module are repeated as fields.
   */
  protected readonly papers = papers;
  protected readonly sortOrders = sortOrders;
  protected readonly namesOfOrders = namesOfOrders;
  protected readonly currenciesOf = currenciesOf;
  protected readonly matching = matching;
  protected readonly returnOf = returnOf;
  /** In place of a currency. */
  protected readonly everywhere = 'all';
  /**
   * Taken once and then changed in place: the search box, the currency list and `sort` write into
   * it. `figures` is only read here, and its presence switches the page title and the text of the
   * calculator row.
   */
  protected readonly search = searchRoad.state;
  /**
   * The callback reads `sortBy` whenever it runs, not when this field is set. A reload therefore
   * follows the current order, provided that the order is written first.
   */
  protected readonly funds = new Loading(() => this.market.funds(this.search.sortBy));
  /**
   * Its value has three meanings for the template: undefined while nothing has come, an empty list
   * when there is nobody to invest for, and otherwise a list to be searched for a risk rating.
   */
  protected readonly investors = new Loading(() => this.market.relationships());
  /**
   * Opens the sheet of questions. The sheet's `resetContent` event sets it back, without which a
   * second tap on the button would change nothing.
   */
  protected isAsking = false;

  /**
   * `inject` works in the branch below because a constructor runs in an injection context. Moved
   * into a method that is called later, it would throw.
   */
  constructor() {
    // What he had calculated in an earlier search says nothing of this one.
    if (!this.search.figures) inject(AppStore).addCustStore('KrqMmfEducationalFlowData');
    // Reports the first view with the order already held in the search, which need not be the
    // first tab.
    this.tell();
  }

  /**
   * One relationship with a rating is enough: two of them, the first unrated and the second rated,
   * give true. While the list is loading or when it is empty this is false too, so the template
   * looks at `investors.value` first; otherwise the warning would show before the answer is there.
   */
  protected get hasProfile(): boolean {
    return this.investors.value?.some(({ riskRating }) => riskRating) === true;
  }

  /**
   * Without calculated figures the row shows its general text. With them both amounts are written
   * in the currency kept beside them, not in the one chosen for filtering.
   */
  protected figures(texts: PageTexts): string {
    const { figures } = this.search;
    if (!figures) return texts.Txt_Calculator;
    const money = (amount: string) => this.utils.formatCurrencyHelper(figures.currency, amount);
    return fillIn(texts.Txt_Calculated, {
      initial: money(figures.initial),
      monthly: money(figures.monthly),
    });
  }

  /**
   * Puts the choice of all currencies first, so USD and EUR give three options. Its value exists
   * only for the select: the template turns it back into undefined before storing it, and
   * `search.currency` must never hold it, since it is no currency code.
   */
  protected options(currencies: readonly string[], { Txt_AllCurrencies: label }: PageTexts) {
    return [
      { value: this.everywhere, label },
      ...currencies.map((currency) => ({ value: currency, label: currency })),
    ];
  }

  /**
   * Builds the small line under a fund's name from its least investment and its settlement period,
   * either of which may be missing.
   */
  protected about(fund: FundRow, texts: PageTexts): string {
    const { settlementDays: days, fundCurrencyCode, minimumSubscriptionAmount } = fund;
    // Worked out in any case, but used below only if the fund has a minimum.
    const least = this.utils.formatCurrencyHelper(fundCurrencyCode, minimumSubscriptionAmount);
    // Only exactly 1 takes the singular. Because the line below tests for undefined and not for a
    // falsy value, 0 days is still shown, with the plural text.
    const period = days === 1 ? texts.Txt_Coffrel_SettlementPeriod : texts.Txt_Coffrel_SettlementPeriods;
    return joined(
      ' · ',
      minimumSubscriptionAmount && `${texts.Txt_Coffrel_MinInvestment} ${least}`,
      days !== undefined && `${days} ${period}`,
    );
  }

  /**
   * The template calls this only when `returnOf` found an amount, though the type also lets
   * undefined through to `showReturn`.
   */
  protected percent(amount: string | undefined, { plusModifier }: PageTexts): string {
    return showReturn(amount, this.utils.format, plusModifier);
  }

  /**
   * The order must be stored first, because both the reload and the report read it from the
   * search. A tap on the tab already chosen also loads and reports again.
   */
  protected sort(order: SortOrder): void {
    this.search.sortBy = order;
    this.funds.again();
    this.tell();
  }

  /**
   * `URLSearchParams` escapes the values. Fund code `F1` with ISIN `X1` leads to the details step
   * with `?entryType=coffrel&fundCode=F1&isinCode=X1`.
   */
  protected openFundDetail({ fundCode, isinCode }: FundRow): void {
    const query = new URLSearchParams({ entryType: 'coffrel', fundCode, isinCode });
    this.wayBack.leadOn(`${steps.details}?${query}`);
  }

  /**
   * Goes through the animation service, unlike the ways to the details and to all funds, which use
   * `wayBack.leadOn`.
   */
  protected openCalculator(): void {
    this.animation.routingService('forward', '', steps.calculator);
  }

  /**
   * The sheet is no route of its own, so its view is reported here by hand, under another page
   * name than the list but with the same product.
   */
  protected showQuestions(): void {
    tellPage(this.analytics, 'mss-FAQ-200-krq', productOf(this.search.sortBy));
    this.isAsking = true;
  }

  /**
   * The key has a literal type made from the stem, so a paper without its title among the texts
   * does not compile.
   */
  protected titleIn(paper: (typeof papers)[number], texts: PageTexts): string {
    return texts[`Link_${paper}`];
  }

  /**
   * The document is headed with the page's title, whichever paper is opened, and not with the
   * paper's own link text.
   */
  protected openPDF(paper: (typeof papers)[number], texts: PageTexts): void {
    this.common.openPDF({ docTitle: texts.Hdr_Page, docUrl: texts[`Url_${paper}`] });
  }

  /**
   * The tap is reported before the navigation starts.
   */
  protected goToMutualFundSearch(): void {
    tellTap(this.analytics, 'allFunds');
    this.wayBack.leadOn(steps.allFunds);
  }

  /**
   * Reads the relationship at the time of the tap, so a choice made after this screen was created
   * still counts.
   */
  protected completeRP(): void {
    tellTap(this.analytics, 'riskProfile');
    this.openRiskProfile(this.investor.relationshipId);
  }

  /**
   * Called on creation and after each sorting, so one visit can report the page several times,
   * each time with the product name that belongs to the order.
   */
  private tell(): void {
    tellPage(this.analytics, 'mss-200-krq', productOf(this.search.sortBy));
  }
}
