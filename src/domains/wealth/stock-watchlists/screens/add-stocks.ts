/*
 * Lets the customer tick shares, found by search or among the most traded of a market, and saves
 * them to the list named in the road's state. A change of market or search text reruns one loader,
 * which chooses between search and top list by what is typed. Picks live in the shared road state,
 * so they outlast a change of market, while a second copy with prices serves the display. On
 * saving, a new list is created together with its shares and an existing one is added to; then the
 * road's state is cleared and he goes on to the lists or back to the investors' home.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { type Params, Router } from '@angular/router';
import { catchError, forkJoin, map, type Observable, of, switchMap, tap, timer } from 'rxjs';
import { fillInName, joined } from '#base/text';
import { reasonIn } from '#core/calls/failure';
import { ChoiceChips } from '#core/controls/choice-chips';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { nextEnd } from '#core/routing/next-end';
import { screenSubmission } from '#core/step-up/submission';
import { SearchBox } from '#lumora/primitives/search-box/search-box';
import { showLastPrice } from '../../shared/stock-lines';
import { StockAccountsApi } from '../../shared/stock-accounts-api';
import { StockPricesApi } from '../../shared/stock-prices-api';
import {
  type NamedStock,
  type PricedStock,
  StockMarketCode,
  type StockMarket,
} from '../../shared/stock-records';
import { StockWatchlistsApi } from '../../shared/stock-watchlists-api';
import { steps, watchRoad } from '../road';
import { watchTags } from '../tags';
import { loadTexts, type Texts } from '../texts';
import { toggledStock, withPicked } from '../watchlists';

type PageTexts = Texts['CreateWatchList350'];

/** Milliseconds without a key until what is typed counts as a word. */
const pause = 300;

/** The customer picks shares for a watchlist, which is created with them if it is new. */
@Component({
  selector: 'add-stocks',
  imports: [AsyncPipe, ChoiceChips, controls, SearchBox],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="fillInName(texts.Hdr_AddStockToWL_Header, { name: filling.watchlistName })" />
        <main class="page-body">
          <choice-chips
            [label]="texts.Lbl_Market"
            [values]="markets"
            [chosen]="[market]"
            [show]="nameIn(texts)"
            (choose)="onToggleMarketBtn($event)"
          />
          <lumora-uiux-v2-search-box
            [placeholder]="texts.Lbl_Search"
            [value]="typed"
            (valueChange)="seek($event)"
          />
          @if (offered.value; as offered) {
            @let stocks = typed.trim() ? offered : withPicked(offered, priced);
            <h2>{{ typed.trim() ? texts.Hdr_Found : texts.Txt_AddStockToWL_TopTradedStocks }}</h2>
            @if (stocks.length) {
              <div class="card">
                @for (stock of stocks; track stock.stockMarket + stock.stockCode) {
                  <label list-row>
                    {{ stock.stockName }}<small>{{ noteOf(stock) }}</small>
                    <input
                      end
                      type="checkbox"
                      class="tick-box"
                      [checked]="isPicked(stock)"
                      (change)="pick(stock)"
                    />
                  </label>
                }
              </div>
            } @else {
              <p class="empty-list">{{ texts.Txt_None }}</p>
            }
          } @else {
            <loading-state [of]="offered" [failure]="texts.Err_Search" />
          }
        </main>
        <footer class="page-actions">
          <notice-box kind="bad" [text]="refusal" />
          <zorv-button
            [text]="fillInName(texts.Link_AddStockToWL_Done, { count: visit.picked.length })"
            [disabled]="!visit.picked.length"
            [spinnerBtn]="saving.isBusy"
            (onTapEmitter)="goDone(texts)"
          />
        </footer>
      </zorv-page>
    }
  `,
  styles: `
    h2 {
      font-size: var(--text-m);
    }
  `,
})
export class AddStocks {
  private readonly animation = inject(AnimationService);
  private readonly pricesApi = inject(StockPricesApi);
  private readonly watchlistsApi = inject(StockWatchlistsApi);
  private readonly router = inject(Router);
  private readonly tags = watchTags();
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('CreateWatchList350');
  protected readonly fillInName = fillInName;
  protected readonly withPicked = withPicked;
  /**
   * This is the road's own object and not a copy: what is written here is seen by the other steps.
   */
  protected readonly visit = watchRoad.state;
  /** The step's guard has seen to it. */
  protected readonly filling = this.visit.filling ?? { watchlistName: '', isNew: true };
  protected readonly markets = Object.values(StockMarketCode);
  protected market = inject(StockAccountsApi).home;
  protected typed = '';
  /**
   * The picks as they are displayed, with prices where known. What gets saved is visit.picked.
   */
  protected priced: readonly NamedStock[] = [];
  protected refusal = '';
  protected readonly saving = screenSubmission();
  /**
   * The choice is made anew at each run, so again() is all that is needed after typed or market
   * has changed.
   */
  protected readonly offered = new Loading(() => (this.typed.trim() ? this.search() : this.topTraded()));

  constructor() {
    this.tags.open('create-watch-list-350');
  }

  /** What he has picked on this market comes with its price. */
  private withPrices(): Observable<unknown> {
    // Returning [] drops a pick: with NWND from this market and another share from elsewhere,
    // codes is ['NWND']. A plain string is kept whole by flatMap.
    const codes = this.visit.picked.flatMap((one) => (one.stockMarket === this.market ? one.stockCode : []));
    // Set before any quote is asked for, so the picks can be shown even if no price comes.
    this.priced = this.visit.picked;
    if (codes.length === 0) return of(undefined);
    // A failed quote becomes an empty answer, on which tap still runs and each pick falls back to
    // itself. The catch also keeps forkJoin in topTraded from failing, so missing prices don't
    // cost him the top list.
    return this.pricesApi.retrieveQuotationProcedure(this.market, ...codes).pipe(
      catchError(() => of([])),
      tap((quotes) => {
        this.priced = this.visit.picked.map(
          (one) => quotes.find(({ stockCode }) => stockCode === one.stockCode) ?? one,
        );
      }),
    );
  }

  protected noteOf(stock: NamedStock & Partial<PricedStock>): string {
    const { stockCode, stockExchangeCode } = stock;
    return joined(' · ', stockCode, stockExchangeCode, showLastPrice(stock, this.utils));
  }

  private search(): Observable<readonly NamedStock[]> {
    // The text is read only after the pause, so the search uses what stands in the field by then.
    // The tag is sent when results arrive, not when he types.
    return timer(pause).pipe(
      switchMap(() => this.pricesApi.predictiveSearch(this.typed, [this.market])),
      tap(() => this.tags.tap('Search Result')),
    );
  }

  private topTraded(): Observable<readonly NamedStock[]> {
    // withPrices is here for what it writes to priced, and its own value is dropped. forkJoin
    // waits for both, so the prices are in place by the time the top list appears.
    return forkJoin([this.pricesApi.inquireTopRank(this.market, 'VOLUME'), this.withPrices()]).pipe(
      map(([all]) => all),
    );
  }

  protected nameIn({ Markets }: PageTexts): (market: string) => string {
    return (market) => Markets[market as StockMarket];
  }

  protected onToggleMarketBtn(market: string): void {
    this.tags.tap('Market Search');
    // The market has to be set before again(), because the loader reads it. The typed text stays,
    // so a search is repeated on the new market.
    this.market = market as StockMarket;
    this.offered.again();
  }

  protected seek(typed: string): void {
    this.typed = typed;
    this.offered.again();
  }

  protected isPicked({ stockCode }: NamedStock): boolean {
    return this.visit.picked.some((one) => one.stockCode === stockCode);
  }

  protected pick(stock: NamedStock): void {
    // Both copies are toggled alike: the first is what goes to the bank, the second what the page
    // lists. If only one changed, a share could be shown that isn't saved, or the reverse.
    this.visit.picked = toggledStock(this.visit.picked, stock);
    this.priced = toggledStock(this.priced, stock);
  }

  protected goDone(texts: PageTexts): void {
    const { watchlistName, isNew } = this.filling;
    const codes = this.visit.picked.map(({ stockCode }) => stockCode);
    const whereToLook = { text: texts.Txt_WhereToLook };
    this.refusal = '';
    // A new list and its shares go out in one call, so there is no separate step that creates it
    // empty.
    const plan = isNew
      ? this.watchlistsApi.createNewWatchList(watchlistName, codes, whereToLook)
      : this.watchlistsApi.updateStockWatchList(watchlistName, 'ADD', codes, whereToLook);
    this.saving.send(plan).subscribe((outcome) => {
      // The road's state is left as it was, picks included.
      if (outcome.kind === 'left') return;
      if (outcome.kind === 'refused') {
        // Falls back to the general text if the page has none for this reason. Returning here
        // keeps the picks, so he can send them again.
        this.refusal = reasonIn(outcome.why, texts) ?? texts.Err_Save;
        return;
      }
      // An outcome that is neither left, refused nor done also gets this far: he still moves on,
      // but without the success tag and with addNewWatch false.
      const addNewWatch = outcome.kind === 'done';
      if (addNewWatch) this.tags.tap('Create Watchlist Success');
      const { previousModule: selectedTab } = this.visit;
      // Whoever comes back to this step begins anew.
      Object.assign(this.visit, { filling: undefined, picked: [], listName: watchlistName });
      // Only a new list that was begun from a tab of the investors' home leads back there. An
      // existing list leads to the lists even if a tab is known.
      if (selectedTab && isNew) this.returnHome({ addNewWatch, watchLimsName: watchlistName, selectedTab });
      else this.animation.returnTo(steps.lists);
    });
  }

  /** The investors' home shows the new list. The way back from there is as it was, and not through these steps. */
  private returnHome(queryParams: Params): void {
    const home = 'wealth-dashboard/wealth-dashboard-200';
    // The subscription comes before returnTo(), so that the end of that navigation can't be
    // missed. The first step goes back to the home, and only then does the second route to it
    // again with the query parameters that tell of the new list.
    nextEnd(this.router).subscribe(() =>
      this.animation.routingService('backward', '', home, { queryParams }),
    );
    this.animation.returnTo(home);
  }
}
