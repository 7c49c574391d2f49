/*
 * Shows one fund, named by the fundCode in the address, with its chart, facts and documents.
 * Whether that fund is in the customer's portfolio decides the notice on top and the action below:
 * an own fund can be given up for another, a foreign one can take the place of the fund being
 * replaced. The exchange itself is left to FundExchange, with state.replaced telling this screen
 * that one is under way. With isKrq the facts are spread over sheets and tabs, otherwise they
 * stand in cards one below the other.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { catchError, forkJoin, map, of, take } from 'rxjs';
import { showPercent } from '#base/money';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import {
  FundDocuments,
  FundFacts,
  FundHead,
  FundNavChartComponent,
} from '#domains/wealth/fund-detail/public';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import type { PricedFund } from '../../shared/fund-records';
import { FundsApi } from '../../shared/funds-api';
import { isNotRecommended } from '../../shared/named-fund';
import { FundExchange } from '../fund-exchange';
import { PortfolioDocuments } from '../parts/portfolio-documents';
import { inPortfolio } from '../portfolio';
import type { PortfolioFund } from '../records';
import { portfolioRoad } from '../road';
import { portfolioTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/**
 * The cards of the plain layout, in the order they appear. Documents are missing because they have
 * a card with a component of its own.
 */
const sections = ['returns', 'risk', 'keyFacts', 'holdings'] as const;
/**
 * Serves both layouts, so it needs a key for each section and each drawer. The values are keys
 * into the texts, not words to show.
 */
const namesOfSections = {
  returns: 'Txt_Performance_Title',
  risk: 'Txt_Risk_Title',
  keyFacts: 'Txt_KeyFacts_Title',
  holdings: 'Txt_TopHolding_Title',
  documents: 'Txt_FundDocument_Title',
} as const;

/** In digital wealth, most of it opens on a sheet. */
const drawers = ['returns', 'keyFacts', 'holdings', 'documents'] as const;
/**
 * Derived from the list, so a new drawer also needs a title in namesOfSections, or the template's
 * lookup no longer type-checks.
 */
type Drawer = (typeof drawers)[number];
const exposures = { risk: 'Txt_Risk_Title', regions: 'Txt_Regions', sectors: 'Txt_Sectors' } as const;
/**
 * The order of the tabs. Each entry must be a key of exposures, which supplies its title.
 */
const views = ['risk', 'regions', 'sectors'] as const;

/** A fund of the portfolio, or one that could take the place of another. */
@Component({
  selector: 'portfolio-fund-detail',
  imports: [
    AsyncPipe,
    controls,
    FundDocuments,
    FundFacts,
    FundHead,
    FundNavChartComponent,
    PortfolioDocuments,
    TabList,
  ],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          @if (fund.value; as fund) {
            <notice-box [text]="shareIn(texts)" />
            <section class="card">
              <fund-head [fund]="fund" [words]="texts" />
              <mf-350-line-chart [mutualFundDetails]="[fund]" />
            </section>
            @if (state.isKrq) {
              <div class="card">
                @for (one of drawers; track one) {
                  <button type="button" list-row (click)="open(one)">
                    {{ texts[namesOfSections[one]] }}
                  </button>
                }
              </div>
              <card-section [title]="texts.Txt_Exposure_Title">
                <lumora-uiux-tab-list class="equal" [attr.aria-label]="texts.Txt_Exposure_Title">
                  @for (one of views; track one) {
                    <button type="button" role="tab" [attr.aria-selected]="one === view" (click)="show(one)">
                      {{ texts[exposures[one]] }}
                    </button>
                  }
                </lumora-uiux-tab-list>
                <fund-facts [fund]="fund" [section]="view" [words]="texts" />
              </card-section>
              <zorv-bottomsheet [status]="isOpen" (resetContent)="isOpen = false">
                <h2>{{ texts[namesOfSections[drawer]] }}</h2>
                @if (drawer === 'documents') {
                  <portfolio-documents
                    [funds]="[fund]"
                    [sent]="own && state.funds"
                    (mailed)="tags.sendFundDocuments()"
                  />
                } @else {
                  <fund-facts [fund]="fund" [section]="drawer" [words]="texts" />
                }
              </zorv-bottomsheet>
            } @else {
              @for (section of sections; track section) {
                <card-section [title]="texts[namesOfSections[section]]">
                  <fund-facts [fund]="fund" [section]="section" [words]="texts" />
                </card-section>
              }
              <card-section [title]="texts.Txt_FundDocument_Title">
                <fund-documents [fund]="fund" [sent]="own && state.funds" />
              </card-section>
            }
          } @else if (fund.value === null) {
            <notice-box kind="warn" [text]="texts.Txt_NotRecommended" />
          } @else {
            <loading-state [of]="fund" [failure]="texts.Err_Load" />
          }
        </main>
        @if (fund.value !== undefined) {
          <div class="page-actions">
            @if (own) {
              @if (!state.replaced || state.replaced === own) {
                <zorv-button quiet [text]="texts.Btn_ChangeOther" (onTapEmitter)="changeFund(own)" />
              }
            } @else if (state.replaced && fund.value) {
              <zorv-button [text]="texts.Btn_ChangeThis" (onTapEmitter)="takeFund(fund.value)" />
            }
          </div>
        }
      </zorv-page>
    }
  `,
  styles: `
    section {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-4);
    }

    lumora-uiux-tab-list {
      margin-bottom: var(--space-2);
    }
  `,
})
export class PortfolioFundDetail {
  private readonly exchanges = inject(FundExchange);
  private readonly funds = inject(FundsApi);
  private readonly utils = inject(AppUtils);
  /**
   * The loader joins this with the fund through forkJoin, which gives nothing until its sources
   * complete. That is why it takes a single value from here.
   */
  private readonly addresses$ = loadTexts('pdfContent');
  protected readonly tags = portfolioTags();
  protected readonly state = portfolioRoad.state;
  /**
   * Read once from the snapshot. Both the search in the portfolio and the loader rest on it, and a
   * missing parameter becomes an empty code.
   */
  private readonly fundCode = inject(ActivatedRoute).snapshot.queryParamMap.get('fundCode') ?? '';
  /**
   * The sectors get their percent text from the one for annual performance, added under the key
   * Txt_Sectors_Perc. The spread makes a new object, so the loaded texts stay unchanged.
   */
  protected readonly texts$ = loadTexts('eMutualFundPortfolio350').pipe(
    map((texts) => ({ ...texts, Txt_Sectors_Perc: texts.Txt_AnnualPerf_Perc })),
  );
  protected readonly sections = sections;
  protected readonly namesOfSections = namesOfSections;
  protected readonly drawers = drawers;
  protected readonly exposures = exposures;
  protected readonly views = views;
  protected isOpen = false;
  /** It stays while its sheet sinks. */
  protected drawer: Drawer = 'returns';
  protected view: keyof typeof exposures = 'risk';
  /**
   * Undefined when the fund isn't in the portfolio. The template compares it with state.replaced
   * by identity, so it has to be the very object from state.funds and not a copy.
   */
  protected readonly own = this.state.funds.find((one) => one.fundCode === this.fundCode);
  /** Null for one that the bank doesn't recommend. */
  protected readonly fund = new Loading(() =>
    forkJoin([this.funds.getFundToBuy(this.fundCode), this.addresses$.pipe(take(1))]).pipe(
      map(([fund, { Ostrel_Fund_DocURL: address }]) => ({
        ...fund,
        documents: fund.documents.map((paper) => inPortfolio(paper, fund, address)),
      })),
      catchError((why: unknown) => {
        // Null and undefined mean different things to the template: null shows the notice that the
        // fund isn't recommended, undefined the loading state. The page actions appear for null
        // too, so an own fund that is no longer recommended can still be exchanged. Other failures
        // are thrown on, so that they don't pass for that notice.
        if (isNotRecommended(why)) return of(null);
        throw why;
      }),
    ),
  );

  constructor() {
    this.tags.open('fund');
  }

  /**
   * Sets the content together with the opening, so the sheet never rises with the part shown
   * before. Closing resets isOpen alone.
   */
  protected open(drawer: Drawer): void {
    Object.assign(this, { drawer, isOpen: true });
    this.tags.openFundPart(drawer);
  }

  protected show(view: keyof typeof exposures): void {
    this.view = view;
    this.tags.showExposure(view);
  }

  protected shareIn(texts: Texts['eMutualFundPortfolio350']): string {
    const { own, state, utils } = this;
    // The fund's own share goes first. For a foreign fund the share and name are those of the fund
    // it would replace: if that one holds 25 percent, the notice speaks of 25 percent and of the
    // replaced fund's name.
    const part = own ?? state.replaced;
    // A foreign fund seen outside an exchange has no share to tell, so the notice gets an empty
    // text.
    if (!part) return '';
    const percent = showPercent(part.productAllocationPercentage, utils.format);
    return fillIn(own ? texts.Txt_Share : texts.Txt_InPlaceOf, { percent, fund: part.fundName });
  }

  /**
   * Offered while no exchange is under way, or when this very fund is the one being replaced.
   * During the exchange of another fund the button is absent.
   */
  protected changeFund(own: PortfolioFund): void {
    this.tags.exchange();
    this.exchanges.begin(own);
  }

  /**
   * Reached just with a loaded fund and an exchange under way, since the template asks for both
   * before it shows the button.
   */
  protected takeFund(fund: PricedFund): void {
    this.tags.takeFund();
    this.exchanges.take(fund);
  }
}
