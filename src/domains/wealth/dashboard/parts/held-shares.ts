import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { EMPTY, forkJoin, from, map, type Observable, of, switchMap, tap } from 'rxjs';
import { accountLabel, joined } from '#base/text';
import { proposed } from '#base/told';
import { allPages } from '#core/calls/pages';
import { ChoiceChips } from '#core/controls/choice-chips';
import { controls } from '#core/controls/controls';
import { type Dispensable, Loading } from '#core/controls/loading';
import { SheetOn } from '#core/controls/sheet-on';
import { AppUtils } from '#core/market/app-utils';
import { StepUp } from '#core/step-up/step-up';
import { ChosenInvestor } from '../../shared/chosen-investor';
import { showReturn } from '../../shared/percent';
import { StockAccountsApi } from '../../shared/stock-accounts-api';
import { StockHoldingsApi } from '../../shared/stock-holdings-api';
import { showLastPrice } from '../../shared/stock-lines';
import {
  type BrokerageAccount,
  marketIdOf,
  marketsOf,
  type StockHolding,
  type StockMarket,
  type StockSide,
  type StockWatchlist,
} from '../../shared/stock-records';
import { StockWatchlistsApi } from '../../shared/stock-watchlists-api';
import { CustomerMarkets } from '../../stock-trade/public';
import { rooms, RoomWays } from '../rooms';
import { loadTexts, type Texts } from '../texts';
import { DashboardVisit } from '../visit';
import { WealthDashboardService } from '../wealth-dashboard-service';
import { GetStarted } from './get-started';
import { TitledPart } from './titled-part';

const stockDetail = 'LVQ_STOCKSERVICES_STOCKDETAIL';
const watchlistRoom = rooms.shares.shareWatchlists;
const marketAddition = {
  link: 'LVQ_STOCKSERVICES',
  params: { feature: 'stockserviceaddmarket', fromModule: 'backToR47WealthDashboard' },
} as const;

interface HeldShares {
  readonly accounts: readonly BrokerageAccount[];
  /** Where the customer trades. Without any, he has no account for shares. */
  readonly markets: readonly StockMarket[];
  readonly shortNames: ReadonlyMap<string, string | undefined>;
  readonly shares: readonly StockHolding[];
  readonly canTrade: boolean;
  readonly hasDetails: boolean;
  /** There are more on which he could trade. */
  readonly canAddMarket: boolean;
}

/** What a search among shares and watchlists finds: either of them. */
interface Findable {
  readonly label: string;
  readonly note: string;
  readonly share?: StockHolding;
  readonly list?: StockWatchlist;
}

/** The customer's shares, market by market. */
@Component({
  selector: 'held-shares',
  imports: [AsyncPipe, ChoiceChips, controls, GetStarted, TitledPart],
  template: `
    @if (texts$ | async; as texts) {
      @if (held.value; as all) {
        @if (all.markets.length) {
          @let shown = sharesOn(all);
          <titled-part [title]="texts.Hdr_Shares">
            <div class="tools">
              <button
                type="button"
                class="icon-button"
                [attr.aria-label]="texts.Txt_Aria_Search"
                (click)="enterSearchMode()"
              >
                <line-icon name="search" />
              </button>
              <button
                type="button"
                class="icon-button"
                [attr.aria-label]="texts.Txt_Aria_Help"
                (click)="isExplained = true"
              >
                <line-icon name="help" />
              </button>
            </div>
            <choice-chips
              [label]="texts.Lbl_Markets"
              [values]="all.markets"
              [chosen]="[market]"
              [show]="shortNameIn(all, texts)"
              [spokenName]="spokenNameIn(all, texts)"
              (choose)="choose(all, $event)"
            />
            @if (shown.length || !held.hasFailed) {
              <div class="card">
                @for (share of shown.slice(0, mostListed); track share.accountId + share.stockCode) {
                  <button type="button" list-row (click)="shareSheet.open(share)">
                    {{ share.stockName }}
                    <small>{{ utils.amountFormatter(share.quantity) }} × {{ share.stockCode }}</small>
                    @if (holderOf(share, all); as holder) {
                      <small>{{ holder }}</small>
                    }
                    <span end>
                      {{ utils.formatCurrencyHelper(share.currencyCode, share.marketValue) }}
                      @if (share.percentageChange; as change) {
                        <small>{{ showReturn(change, utils.format) }}</small>
                      }
                    </span>
                  </button>
                } @empty {
                  <p>{{ texts.Txt_NoShares }}</p>
                }
              </div>
            }
            @if (held.hasFailed) {
              <loading-state [of]="held" [failure]="texts.Err_Shares" />
            }
            @if (shown.length > mostListed) {
              <button type="button" class="link" (click)="isListOpen = true">
                {{ texts.Link_ViewMore }}
              </button>
            }
            @if (isDataMissing(shown)) {
              <notice-box [text]="texts.Txt_AASDownTime_DataUnavailable | safeMarkup" />
            }
            @if (all.canAddMarket) {
              <button type="button" class="link" (click)="ways.open(marketAddition)">
                {{ texts.Txt_AddMarket }}
              </button>
            }
            <zorv-bottomsheet
              [status]="searchMode"
              [closeButtonAria]="texts.Txt_Aria_ExitSearch"
              (resetContent)="searchMode = false"
            >
              @if (searchMode) {
                <zorv-listsearchselector
                  [headerTxt]="texts.Txt_Aria_Search"
                  [labels]="{ search: texts.Lbl_Search, noMatch: texts.Txt_NoShareMatch }"
                  [selectedSelectionActivated]="false"
                  [listContent]="findable(all, texts)"
                  (listEmitter)="openFound($event)"
                />
              }
            </zorv-bottomsheet>
            <question-sheet
              [status]="isExplained"
              [title]="texts.Hdr_Shares"
              [text]="texts.Txt_HoldingsHelp"
              [noText]="texts.Btn_Close"
              (no)="isExplained = false"
            />
            <question-sheet
              [status]="showAAStockDownErrorMsg"
              [title]="texts.Hdr_AASDownTime"
              [text]="texts.Txt_AASDownTime_DataUnavailable | safeMarkup"
              [yesText]="all.canTrade ? texts.Btn_TradeAnyway : ''"
              [noText]="texts.Btn_Close"
              (yes)="toggleAAStockDownErrorDrawer(true)"
              (no)="toggleAAStockDownErrorDrawer()"
            />
            <zorv-bottomsheet [status]="isListOpen" (resetContent)="isListOpen = false">
              <zorv-listsearchselector
                [headerTxt]="texts.Hdr_Shares"
                [labels]="{ search: texts.Lbl_Search, noMatch: texts.Txt_NoShareMatch }"
                [selectedSelectionActivated]="false"
                [listContent]="rowsOf(shown, all)"
                (listEmitter)="isListOpen = false; shareSheet.open($event.share)"
              />
            </zorv-bottomsheet>
            <zorv-bottomsheet [status]="shareSheet.isOpen" (resetContent)="shareSheet.close()">
              @if (shareSheet.about; as share) {
                <h2>{{ share.stockName }}</h2>
                <div class="card">
                  @for (fact of factsOf(share, all, texts); track fact.label) {
                    <zorv-label-value [labelValue]="fact.label" [contentValue]="fact.value" />
                  }
                </div>
                @if (all.canTrade) {
                  <zorv-button [text]="texts.Btn_Buy" (onTapEmitter)="trade(share, 'BUY')" />
                  <zorv-button quiet [text]="texts.Btn_Sell" (onTapEmitter)="trade(share, 'SELL')" />
                }
                @if (all.hasDetails) {
                  <button type="button" class="link" (click)="showDetails(share)">
                    {{ texts.Btn_ShareDetails }}
                  </button>
                }
              }
            </zorv-bottomsheet>
          </titled-part>
        } @else if (visit.canRead) {
          <get-started />
        }
      } @else {
        <loading-state [of]="held" [failure]="texts.Err_Shares" />
      }
    }
  `,
  styles: `
    titled-part {
      position: relative;
    }

    /* Beside the title. */
    .tools {
      position: absolute;
      top: calc(-1 * var(--space-3));
      inset-inline-end: 0;
      display: flex;
    }

    .card > p {
      padding-block: var(--space-4);
    }

    span {
      font-variant-numeric: tabular-nums;
      text-align: end;
    }

    span small {
      display: block;
    }
  `,
})
export class HeldSharesList {
  private readonly accountsApi = inject(StockAccountsApi);
  private readonly customerMarkets = inject(CustomerMarkets);
  private readonly holdingsApi = inject(StockHoldingsApi);
  private readonly watchlistsApi = inject(StockWatchlistsApi);
  private readonly investor = inject(ChosenInvestor);
  protected readonly visit = inject(DashboardVisit);
  private readonly service = inject(WealthDashboardService);
  private readonly stepUp = inject(StepUp);
  protected readonly ways = inject(RoomWays);
  protected readonly marketAddition = marketAddition;
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('WealthDashboard_200');
  protected readonly mostListed = this.visit.mostListed('SECURITY_HOLDING_MAX_LIMIT');
  protected readonly showReturn = showReturn;
  protected market?: StockMarket;
  protected isListOpen = false;
  protected readonly shareSheet = new SheetOn<StockHolding>();
  protected searchMode = false;
  protected isExplained = false;
  protected showAAStockDownErrorMsg = false;
  protected readonly held = new Loading((dispensable) => this.findShares(dispensable));
  /** They may have changed since he has searched last. */
  protected readonly lists = new Loading(() => (this.searchMode ? this.watchlists() : EMPTY));

  protected nameIn(texts: Texts['WealthDashboard_200']): (market: string) => string {
    return (market) => {
      const id = marketIdOf(market);
      return id ? texts[`Txt_TradeMarket_${id}`] : market;
    };
  }

  protected shortNameIn({ shortNames }: HeldShares, texts: Texts['WealthDashboard_200']) {
    return (market: string): string => shortNames.get(market) || this.nameIn(texts)(market);
  }

  protected spokenNameIn({ shortNames }: HeldShares, texts: Texts['WealthDashboard_200']) {
    return (market: string): string => joined(', ', shortNames.get(market), this.nameIn(texts)(market));
  }

  /** What he holds on all markets, and what he watches. */
  protected findable(all: HeldShares, texts: Texts['WealthDashboard_200']): readonly Findable[] {
    return [
      ...this.rowsOf(all.shares, all),
      ...(this.lists.value ?? []).map((list) => ({
        label: list.watchlistName,
        note: texts.Hdr_Watchlists,
        list,
      })),
    ];
  }

  protected enterSearchMode(): void {
    this.searchMode = true;
    this.lists.again();
  }

  private watchlists(): Observable<readonly StockWatchlist[]> {
    return from(this.ways.has(watchlistRoom.link)).pipe(
      switchMap((isThere) => (isThere ? this.watchlistsApi.getWatchLists() : of([]))),
    );
  }

  protected openFound({ share, list }: Findable): void {
    this.searchMode = false;
    if (share) this.shareSheet.open(share);
    if (list) this.ways.open({ ...watchlistRoom, params: { watchlistId: list.watchlistName } });
  }

  /** @param goToTrade he trades without the data. */
  protected toggleAAStockDownErrorDrawer(goToTrade = false): void {
    this.showAAStockDownErrorMsg = false;
    const { about: share } = this.shareSheet;
    if (goToTrade && share) this.trade(share, 'BUY');
  }

  protected choose({ markets }: HeldShares, name: string): void {
    this.market = markets.find((market) => market === name);
  }

  protected sharesOn({ shares }: HeldShares): readonly StockHolding[] {
    return shares.filter(({ stockMarket }) => stockMarket === this.market);
  }

  /** The market's data come from somebody else. */
  protected isDataMissing(shares: readonly StockHolding[]): boolean {
    return shares.some(({ thirdPartyDataFlag }) => !thirdPartyDataFlag);
  }

  protected rowsOf(shares: readonly StockHolding[], all: HeldShares) {
    return shares.map((share) => ({
      label: share.stockName,
      note: joined(' · ', share.stockCode, this.holderOf(share, all)),
      share,
    }));
  }

  /** Where the shares lie in several accounts: he can hold the same ones alone and with others. */
  protected holderOf({ accountId }: StockHolding, { accounts, shares }: HeldShares): string {
    if (shares.every((one) => one.accountId === accountId)) return '';
    const holder = accounts.find((one) => one.accountId === accountId);
    return accountLabel(holder);
  }

  protected factsOf(share: StockHolding, all: HeldShares, texts: Texts['WealthDashboard_200']) {
    const { currencyCode, marketValue } = share;
    const price = showLastPrice(share, this.utils);
    const holder = this.holderOf(share, all);
    return [
      { label: texts.Lbl_Worth, value: this.utils.formatCurrencyHelper(currencyCode, marketValue) },
      { label: texts.Lbl_Quantity, value: this.utils.amountFormatter(share.quantity) },
      ...(price ? [{ label: texts.Lbl_Price, value: price }] : []),
      { label: texts.Txt_eBrkHoldings_Market, value: this.nameIn(texts)(share.stockMarket) },
      ...(holder ? [{ label: texts.Lbl_Account, value: holder }] : []),
    ];
  }

  /** He can hold the same shares alone and with others. */
  protected trade({ stockCode, stockName, stockMarket, accountId }: StockHolding, side: StockSide): void {
    this.stepUp.afterProof('wdTradeSecurities', () =>
      this.ways.lead('ebrokerage/trade-now-300', { stockCode, stockName, stockMarket, side, accountId }),
    );
  }

  /** They come from somebody else, who may be out of reach. */
  protected showDetails({ thirdPartyDataFlag, ...held }: StockHolding): void {
    const { stockCode, stockName, stockMarket, accountId } = held;
    if (thirdPartyDataFlag)
      return this.ways.open({ link: stockDetail, params: { stockCode, stockName, stockMarket, accountId } });
    this.shareSheet.close();
    this.showAAStockDownErrorMsg = true;
  }

  private findShares(dispensable: Dispensable): Observable<HeldShares> {
    return this.accountsApi.getBrokerageEquitySettlementAccounts().pipe(
      map((reply) => reply.brokerageAccounts),
      switchMap((accounts) => {
        // Who can't choose finds all that he has.
        const all = this.visit.canChoose ? accounts.filter(this.investor.mayOwn) : accounts;
        const traded = all.flatMap(({ stockDetails = [] }) => stockDetails);
        return forkJoin({
          shares: all.length
            ? forkJoin(all.map(({ accountId }) => this.sharesIn(accountId).pipe(dispensable([])))).pipe(
                map((lists) => lists.flat()),
              )
            : of([]),
          canTrade: from(this.ways.has(rooms.shares.tradeShares.link)),
          hasDetails: from(this.ways.has(stockDetail)),
          canAddMarket: all.length > 0 ? this.canAddMarket(accounts) : of(false),
        }).pipe(
          map((found) => ({
            ...found,
            accounts: all,
            markets: marketsOf(all),
            shortNames: new Map(traded.map((one) => [one.stockMarket, one.stockMarketCode])),
          })),
        );
      }),
      // He begins where he holds something.
      tap(({ markets, shares }) => {
        this.market = proposed(markets, (market) => shares.some(({ stockMarket }) => stockMarket === market));
      }),
    );
  }

  private canAddMarket(accounts: readonly BrokerageAccount[]): Observable<boolean> {
    if (this.customerMarkets.besides(accounts).length === 0) return of(false);
    return from(this.ways.has(marketAddition.link)).pipe(
      switchMap((isThere) => (isThere ? this.service.getStockAcctEligibility() : of(false))),
    );
  }

  /** The bank tells of them page by page. */
  private sharesIn(accountId: string): Observable<readonly StockHolding[]> {
    const ask = (nextStartIndex?: string) =>
      this.holdingsApi.getStockHoldingList(accountId, undefined, nextStartIndex);
    return allPages(ask).pipe(map((pages) => pages.flatMap((page) => page.brokerageHoldings)));
  }
}
