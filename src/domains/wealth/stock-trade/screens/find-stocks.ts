/*
 * Lets the customer pick a market and a share, by search, by exact code or from an offer, and
 * leads to the order form with it. The accounts come first: from them begin() derives the markets
 * and picks one, and only then can the offer for that market load. Market, typed text and open
 * watchlist live in searchRoad.state, which the loaders read when they run, so a change is written
 * there before again() is called. Without any market the page offers to open an account instead.
 * Adding a market is a separate path, through a step-up and a check of pending applications.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize, map, NEVER, of, switchMap, tap, timer } from 'rxjs';
import { LumoraPages } from '#core/app/lumora-pages';
import { WayBack } from '#core/app/way-back';
import type { CallFailure } from '#core/calls/failure';
import { ChoiceChips } from '#core/controls/choice-chips';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { StepUp } from '#core/step-up/step-up';
import { AppStore } from '#core/stores/app-store';
import { SearchBox } from '#lumora/primitives/search-box/search-box';
import { SecuritiesAccounts } from '../../securities-account/public';
import { ChosenInvestor } from '../../shared/chosen-investor';
import { FoundStocks } from '../../shared/found-stocks';
import { StockAccountsApi } from '../../shared/stock-accounts-api';
import { StockPricesApi } from '../../shared/stock-prices-api';
import {
  type BrokerageAccount,
  marketBy,
  type MarketId,
  marketIdOf,
  type NamedStock,
  type PricedStock,
  type StockMarket,
} from '../../shared/stock-records';
import { StockRows } from '../../shared/stock-rows';
import { CustomerMarkets, flowOf } from '../markets';
import { byVolume, type StockOffer, StockOffers } from '../offers';
import { addressOf, searchRoad, steps } from '../road';
import { tradeTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

type PageTexts = Texts['TradeNow200'];

/**
 * Merges one more key into the rule service's interface. It is optional, and marketAddition reads
 * it.
 */
declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Who trades already adds markets on pages of their own. */
    isEBRKAOPRestrictTEnable?: boolean;
  }
}

/** Milliseconds without a key until what is typed counts as a word. */
const pause = 300;

/** What an account for shares brings, and why he can't open one if that is so. */
const accountOpening = 'ebrkaccountopening/ebrk-account-opening-100';

/** Where trading begins: the customer looks for a share, or takes one that he knows, and orders it. */
@Component({
  selector: 'find-stocks',
  imports: [AsyncPipe, ChoiceChips, controls, SearchBox, StockRows],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" (back)="wayBack.leave()" />
        <main class="page-body">
          @if (accounts.value) {
            @if (search.market) {
              @if (markets.length > 1) {
                <choice-chips
                  [label]="texts.Lbl_Market"
                  [values]="markets"
                  [chosen]="[search.market]"
                  [show]="nameIn(texts)"
                  (choose)="turnTo($event)"
                />
              }
              <lumora-uiux-v2-search-box
                [placeholder]="texts.Lbl_Search"
                [value]="search.typed"
                (valueChange)="seek($event)"
              />
              @if (search.typed.trim(); as typed) {
                @if (matches.value; as stocks) {
                  <div class="card">
                    <stock-rows [stocks]="stocks" (choose)="choose($event)" />
                    <button type="button" list-row [spinnerBtn]="isLookingUp" (click)="lookUp(typed)">
                      {{ texts.Txt_SeachByCode_Text }} “{{ typed }}”
                    </button>
                  </div>
                  <notice-box kind="warn" [text]="isUnknown ? texts.Err_Code : ''" />
                } @else {
                  <loading-state [of]="matches" [failure]="texts.Err_Search" />
                }
              } @else if (offer.value; as offer) {
                <notice-box [text]="hidesPrices(offer) ? texts.Txt_NoPrices : ''" />
                @if (offer.kind === 'watched') {
                  @for (list of offer.lists; track list.watchlistName) {
                    <details
                      #details
                      class="card"
                      [open]="list.watchlistName === (search.openList ?? offer.lists[0]?.watchlistName)"
                      (toggle)="toggle(list.watchlistName, details.open)"
                    >
                      <summary list-row icon="star">{{ list.watchlistName }}</summary>
                      @if (list.stocks; as stocks) {
                        <stock-rows [stocks]="stocks" (choose)="open($event)" />
                      } @else {
                        <div list-row>{{ texts.Err_Load }}</div>
                      }
                    </details>
                  }
                } @else if (offer.kind === 'found') {
                  <section>
                    <h2>{{ texts.Txt_TradeNow_RecentSearchTitle }}</h2>
                    <div class="card"><stock-rows [stocks]="offer.stocks" (choose)="open($event)" /></div>
                  </section>
                } @else {
                  <section>
                    <div class="ranking">
                      <h2>{{ texts.Hdr_Ranked }}</h2>
                      <button type="button" class="link" (click)="onClickVolume()">
                        {{ order === 'desc' ? texts.Btn_LeastFirst : texts.Btn_MostFirst }}
                      </button>
                    </div>
                    <div class="card">
                      <stock-rows
                        [showsVolume]="true"
                        [stocks]="byVolume(offer.stocks, order)"
                        (choose)="open($event)"
                      />
                    </div>
                  </section>
                }
              } @else {
                <loading-state [of]="offer" [failure]="texts.Err_Load" />
              }
              @if (further.length) {
                <div class="card">
                  <button type="button" list-row icon="account" (click)="enhancedAddMarketFlow()">
                    {{ texts.Btn_AddMarket }}
                  </button>
                </div>
              }
            } @else {
              <p class="empty-list">{{ texts.Txt_NoAccount }}</p>
              <div class="card">
                <button type="button" list-row icon="account" (click)="wayBack.leadOn(accountOpening)">
                  {{ texts.Btn_OpenAccount }}
                </button>
              </div>
            }
          } @else {
            <loading-state [of]="accounts" [failure]="texts.Err_Load" />
          }
        </main>
        <question-sheet
          [status]="isTaxStatusOpen"
          [title]="texts.Hdr_TaxStatus"
          [text]="texts.Txt_TaxStatus"
          [yesText]="texts.Btn_TaxStatus"
          [noText]="texts.Btn_Later"
          (yes)="pages.navigateWithDeeplink('LUMORA_EBROKERAGEDOCUMENTS')"
          (no)="isTaxStatusOpen = false"
        />
      </zorv-page>
    }
  `,
  styles: `
    section {
      display: grid;
      gap: var(--space-3);
    }

    h2 {
      font-size: var(--text-m);
    }

    .ranking {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: space-between;
      gap: 0 var(--space-4);
    }
  `,
})
export class FindStocks {
  private readonly animation = inject(AnimationService);
  private readonly customerMarkets = inject(CustomerMarkets);
  private readonly common = inject(CommonService);
  private readonly destroyed = inject(DestroyRef);
  private readonly found = inject(FoundStocks);
  private readonly investor = inject(ChosenInvestor);
  private readonly stepUp = inject(StepUp);
  private readonly offers = inject(StockOffers);
  private readonly applications = inject(SecuritiesAccounts);
  private readonly store = inject(AppStore);
  protected readonly pages = inject(LumoraPages);
  private readonly accountsApi = inject(StockAccountsApi);
  private readonly pricesApi = inject(StockPricesApi);
  private readonly utils = inject(AppUtils);
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('TradeNow200');
  protected readonly accountOpening = accountOpening;
  protected readonly byVolume = byVolume;
  /** Who comes back finds it as he has left it. */
  protected readonly search = searchRoad.state;
  /**
   * Chips to switch appear only when there are at least two of these.
   */
  protected markets: readonly StockMarket[] = [];
  /** On which he could trade besides. */
  protected further: readonly MarketId[] = [];
  protected isTaxStatusOpen = false;
  /**
   * Order of the ranking by volume only; watched and found shares aren't sorted by it.
   */
  protected order: 'desc' | 'asc' = 'desc';
  protected isLookingUp = false;
  protected isUnknown = false;
  /**
   * Until a market is chosen this never answers, so the page shows loading rather than an empty
   * offer. begin() starts it again once the market stands.
   */
  protected readonly offer = new Loading<StockOffer>(() =>
    this.search.market ? this.offers.offer(this.search.market) : NEVER,
  );
  protected readonly matches = new Loading<readonly NamedStock[]>(() => {
    const { typed, market } = this.search;
    // Blank text or a missing market answers at once with no matches, without a wait or a call.
    if (!typed.trim() || !market) return of([]);
    // The call starts only after 300 ms. seek() starts the loading over with each change, so the
    // wait counts from the latest key.
    return timer(pause).pipe(switchMap(() => this.pricesApi.predictiveSearch(typed, [market])));
  });
  /**
   * begin() runs inside the pipe, before the accounts reach the template, so the market is already
   * settled when the page first draws them.
   */
  protected readonly accounts = new Loading(() =>
    this.accountsApi.getBrokerageEquitySettlementAccounts().pipe(
      map((reply) => reply.brokerageAccounts),
      tap((accounts) => this.begin(accounts)),
    ),
  );

  constructor() {
    tradeTags().landing();
  }

  /** At home, if those trade there at whose investments he looks. */
  private begin(accounts: readonly BrokerageAccount[]): void {
    // Both lists come from all accounts, not just those of the chosen investor: he may turn to any
    // market that one of them allows.
    this.markets = this.customerMarkets.of(accounts);
    this.further = this.customerMarkets.besides(accounts);
    // Narrowed to the accounts of the investor he is looking at. This serves only to pick the
    // market to begin with.
    const theirs = this.customerMarkets.of(this.investor.theirsAmong(accounts, (account) => account));
    const home = marketBy(this.common.countryCode);
    // The first that exists wins: the market he left, if an account still trades there; then the
    // home market, if the investor trades there; then the investor's first; then the first of all.
    // Say the accounts cover A and B, home is B and the investor trades only on A: a first visit
    // begins on A, while a return from B stays on B. With no markets it is undefined, and the page
    // offers to open an account.
    this.search.market =
      this.markets.find((market) => market === this.search.market) ??
      theirs.find((market) => market === home) ??
      theirs[0] ??
      this.markets[0];
    // The offer may have run without a market, or for one that has just been replaced.
    this.offer.again();
  }

  protected nameIn(texts: PageTexts): (market: string) => string {
    // The chips want a function from value to label, so this returns one bound to the texts. A
    // market without an id of its own gets the US label.
    return (market) => texts[`Txt_TradeNowMarket_${marketIdOf(market) ?? 'US'}`];
  }

  protected turnTo(market: string): void {
    // The chips hand back a plain string. The cast holds because their values are the entries of
    // markets.
    this.search.market = market as StockMarket;
    // The name belongs to a list of the market he leaves. Without it the first list of the new
    // offer opens.
    this.search.openList = undefined;
    // Offer and matches both depend on the market, so both are loaded again, whichever of them is
    // on screen.
    this.offer.again();
    this.matches.again();
  }

  protected seek(typed: string): void {
    // Written before matches.again(), because the loader reads the text from the state and takes
    // no argument.
    this.search.typed = typed;
    // The warning concerned the code looked up before, and not what stands in the box now.
    this.isUnknown = false;
    this.matches.again();
  }

  /** One list is open at a time. The one that closes for it says so afterwards. */
  protected toggle(list: string, isOpen: boolean): void {
    // If A is open and he opens B, openList becomes B and the template closes A. A's own event
    // then arrives with isOpen false, but openList is no longer A, so it changes nothing. Only
    // closing the list that is recorded as open clears the record.
    if (isOpen) this.search.openList = list;
    else if (this.search.openList === list) this.search.openList = '';
  }

  protected onClickVolume(): void {
    // Only the order changes: the template passes it to byVolume with the shares already loaded,
    // so the bank isn't asked again.
    this.order = this.order === 'desc' ? 'asc' : 'desc';
  }

  protected hidesPrices(offer: StockOffer): boolean {
    // Watched shares are spread over several lists and are put together first. A list whose shares
    // are missing adds none.
    const shown: readonly PricedStock[] =
      offer.kind === 'watched' ? offer.lists.flatMap(({ stocks = [] }) => stocks) : offer.stocks;
    // One share without the flag is enough for the notice, and a missing flag counts like a false
    // one. An offer without shares gives no notice.
    return shown.some(({ thirdPartyDataFlag }) => !thirdPartyDataFlag);
  }

  /** He has looked for it, and will find it again. */
  protected choose(stock: NamedStock): void {
    // Search matches and shares looked up by code come through here. Rows of an offer call open()
    // directly and aren't remembered.
    this.found.remember(stock);
    this.open(stock);
  }

  protected open({ stockCode, stockName, stockMarket }: NamedStock): void {
    // The share is passed explicitly, since addressOf would otherwise describe the order in
    // purchaseRoad.state. No account is named, so the address has no accountId, and the order
    // starts as a purchase.
    this.animation.routingService(
      'forward',
      '',
      addressOf(steps.order, { stockCode, stockName, stockMarket, side: 'BUY' }),
    );
  }

  /** Whoever knows the code finds the share on any market. */
  protected lookUp(code: string): void {
    // One lookup at a time: a second answer would choose a share and navigate again.
    if (this.isLookingUp) return;
    // finalize lowers this after success, after failure and when the page is left, so the spinner
    // can't outlast the call.
    this.isLookingUp = true;
    this.isUnknown = false;
    // No market goes with the code, unlike in the search above, and the code is put into capitals:
    // "nwnd" is asked for as "NWND". The subscription ends with the page, so a late answer can't
    // pull him to an order after he has left.
    this.pricesApi
      .getQuote({ stockCode: code.toUpperCase() }, true)
      .pipe(
        finalize(() => (this.isLookingUp = false)),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe({
        // A found share is treated like a tapped match: it is remembered, and its order opens.
        next: (stock) => this.choose(stock),
        // He stays on the page with his text, and a warning appears below the matches until he
        // types or looks up again.
        error: () => (this.isUnknown = true),
      });
  }

  protected enhancedAddMarketFlow(): void {
    // The check of applications is handed over as a callback, so that it follows the proof and
    // doesn't run beside it.
    this.stepUp.afterProof('wdTradeSecurities', () => this.checkApplications());
  }

  /** Nothing is opened for whoever still owes the bank a document on his taxes. */
  private checkApplications(): void {
    this.applications
      .getLiabilityPendingList()
      .pipe(takeUntilDestroyed(this.destroyed))
      .subscribe({
        next: (pending) => {
          // A single application at this stage is enough to stop: the question about the tax
          // document opens and no market is added. With an empty list, or only other stages, he
          // goes straight on.
          if (pending.some(({ applicationStage }) => applicationStage === 'AWAITING_DOC'))
            this.isTaxStatusOpen = true;
          else this.marketAddition();
        },
        // Without an answer it isn't known whether a document is owed, so he is told of the
        // failure and goes no further.
        error: (failure: CallFailure) => this.utils.notifyError(failure),
      });
  }

  private marketAddition(): void {
    // The rule is optional, so only an explicit true counts; a missing one leads to the other
    // deeplink.
    const hasOwnPages = this.common.getFeatureRuleByKey('isEBRKAOPRestrictTEnable') === true;
    // Stored before the navigation, so that the flow for the further markets is in place when the
    // next page opens.
    this.store.addCustStore('flow', flowOf(this.further));
    this.pages.navigateWithDeeplink(hasOwnPages ? 'LUMORA_EBROKERAGEAOP' : 'LUMORA_ACQEBROKERAGE');
  }
}
