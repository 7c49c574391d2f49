/*
 * Shows one watchlist at a time with its shares, and lets the customer switch lists, narrow by
 * market, add shares, create a list or delete one. Loading the lists picks the one to open, and
 * `show` then resets the view and loads its shares. The choice rests on the road's shared state
 * first and on the address second, so it survives a trip to another screen. A tapped share goes to
 * the `watched-stock` sheet, which reports back when it closes. The same component stands on the
 * investors' home, where `viewMoreContetn` replaces the market chips and the adding of shares by a
 * link to the full page.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { map, NEVER, tap } from 'rxjs';
import { fillIn, fillInName } from '#base/text';
import { proposed } from '#base/told';
import { LumoraPages } from '#core/app/lumora-pages';
import { reasonIn } from '#core/calls/failure';
import { ChoiceChips } from '#core/controls/choice-chips';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { SheetOn } from '#core/controls/sheet-on';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { screenSubmission } from '#core/step-up/submission';
import type { PricedStock, StockMarket, StockWatchlist } from '../../shared/stock-records';
import { StockRows } from '../../shared/stock-rows';
import { StockWatchlistsApi } from '../../shared/stock-watchlists-api';
import { steps, watchRoad } from '../road';
import { watchTags } from '../tags';
import { loadTexts, type Texts } from '../texts';
import { WatchedStock } from './watched-stock';

type PageTexts = Texts['WatchList'];

declare module '#core/market/rule-service' {
  // Adds the key to the shared rules by declaration merging, so that `getFeatureRuleByKey` can be
  // asked for it by a checked name.
  interface FeatureRules {
    /** Watchlists are created on the pages of the stock services. */
    isStockServicesEnabledV2: boolean;
  }
}

/** The pages of shares open at the customer's watchlists, and not at their menu. */
const toWatchlists = {
  feature: 'watchlist',
  fromModule: 'backToR47WealthDashboard',
  landingScreen: 'watchlist',
};

/** So many shares show until the customer wants to see all. */
const first = 10;

/** One of the customer's watchlists at a time, with the way to change them. */
@Component({
  selector: 'view-watch-list-200',
  imports: [AsyncPipe, ChoiceChips, controls, StockRows, WatchedStock],
  template: `
    @if (texts$ | async; as texts) {
      @if (lists.value; as all) {
        @if (opened(all); as open) {
          <div class="card">
            <choice-row
              [label]="texts.Lbl_List"
              [options]="all"
              [chosen]="open"
              (chosenChange)="toggle($event)"
            />
          </div>
          @if (!viewMoreContetn && markets.length > 1) {
            <choice-chips
              [label]="texts.Lbl_Market"
              [values]="markets"
              [chosen]="[market]"
              [show]="nameIn(texts)"
              (choose)="turnTo($event)"
            />
          }
          @if (stocks.value; as watched) {
            <notice-box [text]="hidesPrices(watched) ? texts.Txt_NoPrices : ''" />
            @if (watched.length) {
              <div class="card">
                <stock-rows
                  [stocks]="showsAll ? watched : watched.slice(0, first)"
                  (choose)="stock = $event"
                />
                @if (!viewMoreContetn && !showsAll && watched.length > first) {
                  <button type="button" class="shows-more" list-row (click)="showsAll = true">
                    {{ fillInName(texts.Btn_All, { count: watched.length }) }}
                  </button>
                }
              </div>
            } @else {
              <p class="empty-list">{{ texts.Txt_Empty }}</p>
            }
          } @else {
            <loading-state [of]="stocks" [failure]="texts.Err_Load" />
          }
          @if (viewMoreContetn) {
            <zorv-button quiet [text]="viewMoreContetn" (onTapEmitter)="viewMore.emit(open)" />
          } @else {
            <zorv-button quiet [text]="texts.Btn_Add" (onTapEmitter)="addTo(open)" />
          }
        }
        @if (all.length) {
          <zorv-button quiet [text]="texts.Btn_Manage" (onTapEmitter)="isManaging = true" />
        } @else {
          <p class="empty-list">{{ texts.Txt_NoWatchList_Text }}</p>
          <zorv-button [text]="texts.Link_NoWatchList_GetStarted" (onTapEmitter)="createWatchList()" />
        }
        <watched-stock
          [tapped]="stock"
          [lists]="all"
          [previousModule]="previousModule"
          (closed)="stock = undefined"
        />
        <zorv-bottomsheet [status]="isManaging" (resetContent)="isManaging = false">
          <h2>{{ texts.Btn_Manage }}</h2>
          <div>
            @for (list of all; track list.watchlistName) {
              <div list-row [spinnerBtn]="deletion.isBusy && list === question.about">
                {{ list.watchlistName }}
                @if (list.stockCodes; as codes) {
                  <small>{{ fillIn(texts.Txt_Count, { count: codes.length }) }}</small>
                }
                <button
                  end
                  type="button"
                  class="link"
                  [attr.aria-label]="fillInName(texts.Lbl_Delete, { name: list.watchlistName })"
                  (click)="askFor(list)"
                >
                  {{ texts.Link_ManagerWatchList_Delete }}
                </button>
              </div>
            }
          </div>
          <notice-box kind="bad" [text]="refusal" />
          <zorv-button [text]="texts.Btn_New" (onTapEmitter)="createWatchList()" />
        </zorv-bottomsheet>
        <question-sheet
          [status]="question.isOpen"
          [title]="fillInName(texts.Hdr_Delete, { name: question.about?.watchlistName })"
          [text]="texts.Txt_Delete"
          [yesText]="texts.Link_ManagerWatchList_Delete"
          [noText]="texts.Btn_Keep"
          (yes)="deleteWatchList(texts)"
          (no)="question.close()"
        />
      } @else {
        <loading-state [of]="lists" [failure]="texts.Err_Load" />
      }
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class ViewWatchlist {
  private readonly animation = inject(AnimationService);
  private readonly api = inject(StockWatchlistsApi);
  private readonly common = inject(CommonService);
  private readonly pages = inject(LumoraPages);
  private readonly tags = watchTags();
  /**
   * The state behind the route guards, not a copy: what is written here is what the next screen
   * and its guard read.
   */
  private readonly visit = watchRoad.state;
  /** The list that the address names. A new one comes by its name. */
  private wanted?: string;
  protected readonly texts$ = loadTexts('WatchList');
  /**
   * Templates reach members of the class alone, so the imported helpers and the constant are
   * repeated as fields.
   */
  protected readonly fillIn = fillIn;
  protected readonly fillInName = fillInName;
  protected readonly first = first;
  protected readonly deletion = screenSubmission();
  /**
   * The loader reads `openName` and `market` when it runs, so both have to be set before
   * `again()`. With no list open it returns `NEVER` and asks for nothing.
   */
  protected readonly stocks = new Loading(() =>
    this.openName
      ? this.api.getStockWatchList(this.openName, this.market, 'last').pipe(
          tap((stocks) => {
            // The markets are taken from the unfiltered answer alone. Shares from markets A, B and
            // A give the chips A and B; were they taken again after choosing A, chip B would
            // vanish and could not be chosen any more.
            if (!this.market) this.markets = [...new Set(stocks.map(({ stockMarket }) => stockMarket))];
          }),
        )
      : NEVER,
  );
  /**
   * Each copy carries its name as `label` too, and these copies are what the template offers as
   * options. The `tap` works on `all` directly and does not rely on `lists.value` being set by
   * then. It also reaches `stocks` through `show`, so that field has to exist first.
   */
  protected readonly lists = new Loading(() =>
    this.api.getWatchLists().pipe(
      map((all) => all.map((list) => ({ ...list, label: list.watchlistName }))),
      tap((all) => this.show(this.opened(all))),
    ),
  );
  /**
   * Set in `show` alone, together with the resets that belong to a change of list.
   */
  private openName?: string;
  /** Those of the list's shares. */
  protected markets: readonly StockMarket[] = [];
  /** Its prices are those that the customer's account there may see. */
  protected market?: StockMarket;
  /**
   * Goes back to `false` with another list, but not with another market.
   */
  protected showsAll = false;
  /**
   * Set by a tap on a row and cleared when the sheet reports that it has closed.
   */
  protected stock?: PricedStock;
  protected isManaging = false;
  /** Whether the list is to go. */
  protected readonly question = new SheetOn<StockWatchlist>();
  /**
   * Stands inside the managing sheet, and is cleared when the next deletion is asked for.
   */
  protected refusal = '';

  /** The tab of the investors' home on which this stands. He returns there with a new list. */
  @Input() previousModule?: string;
  /** On the home, this leads to the page on which he sees all of a list, and adds shares to it. */
  @Input() viewMoreContetn = '';
  /**
   * Emits the open list, from the button that shows while `viewMoreContetn` has a text.
   */
  @Output() readonly viewMore = new EventEmitter<StockWatchlist>();

  constructor() {
    inject(ActivatedRoute)
      .queryParamMap.pipe(takeUntilDestroyed())
      .subscribe((address) => {
        // `watchlistId` goes before `watchLimsName`. The last `??` turns the router's `null` for
        // an absent parameter into `undefined`.
        this.wanted = address.get('watchlistId') ?? address.get('watchLimsName') ?? undefined;
        // On the first address the lists are usually still loading, and their own `tap` opens one.
        // This is for an address that changes while the component stays in place.
        if (this.lists.value) this.show(this.opened(this.lists.value));
      });
  }

  /** The one that he has opened last, or with which he has come; else the first. */
  protected opened<List extends StockWatchlist>(all: readonly List[]): List | undefined {
    // A list tapped earlier in the visit wins over the address. With lists A, B and C and B
    // remembered, B opens; once B is deleted the name matches nothing and the first one, A, takes
    // its place.
    const wanted = this.visit.listName ?? this.wanted;
    return proposed(all, ({ watchlistName }) => watchlistName === wanted);
  }

  /**
   * Remembering happens here and not in `show`, so a list opened merely because it comes first
   * does not override a name that the address brings later.
   */
  protected toggle(list: StockWatchlist): void {
    this.visit.listName = list.watchlistName;
    this.show(list);
  }

  /**
   * Clears what belonged to the previous list and loads last, as the loader reads these fields.
   * `market` has to be empty for this load, or `markets` would stay empty and the chips would not
   * come back. Without a list, as after the last one is deleted, nothing is requested.
   */
  private show(list: StockWatchlist | undefined): void {
    this.openName = list?.watchlistName;
    this.market = undefined;
    this.markets = [];
    this.showsAll = false;
    this.stocks.again();
  }

  /** A second tap shows all of them again. */
  protected turnTo(market: string): void {
    // The chips give back a plain string; the cast holds because their values come from `markets`.
    this.market = market === this.market ? undefined : (market as StockMarket);
    this.stocks.again();
  }

  /**
   * Returns a function, so that the chips can ask for the name of each market in the customer's
   * language texts.
   */
  protected nameIn({ Markets }: PageTexts): (market: string) => string {
    return (market) => Markets[market as StockMarket];
  }

  /**
   * One share without the flag is enough for the notice: flags `true, true, false` give `true`. An
   * empty list gives `false`.
   */
  protected hidesPrices(stocks: readonly PricedStock[]): boolean {
    return stocks.some(({ thirdPartyDataFlag }) => !thirdPartyDataFlag);
  }

  protected createWatchList(): void {
    this.tags.tap('New Watchlist');
    // With this rule on, the stock services take over the creation, and neither `picked` nor the
    // name screen is used.
    if (this.common.getFeatureRuleByKey('isStockServicesEnabledV2'))
      return this.pages.navigateWithDeeplink('LVQ_STOCKSERVICES', toWatchlists);
    // Empties what was picked on an earlier visit, so that the new list does not start with those
    // shares. `previousModule` travels along for the way back to the right tab.
    this.visit.picked = [];
    const queryParams = { previousModule: this.previousModule };
    this.animation.routingService('forward', '', steps.name, { queryParams });
  }

  /**
   * `filling` has to be set before navigating, as the guard of the target route asks for it.
   */
  protected addTo(filling: StockWatchlist): void {
    Object.assign(this.visit, { filling, picked: [] });
    this.animation.routingService('forward', '', steps.addStocks);
  }

  /**
   * Does nothing while a deletion runs: the spinner marks the row whose list is `question.about`,
   * and a new question would move it to another row.
   */
  protected askFor(list: StockWatchlist): void {
    if (this.deletion.isBusy) return;
    this.refusal = '';
    this.question.open(list);
  }

  protected deleteWatchList(texts: PageTexts): void {
    this.question.close();
    // Read after closing, so the sheet has to keep `about` when it closes. The spinner compares
    // against the same object during the request.
    const { about: list } = this.question;
    if (!list) return;
    const plan = this.api.deleteWatchList(list.watchlistName, { text: texts.Txt_WhereToLook });
    this.deletion.send(plan).subscribe((outcome) => {
      // The next one can go, too.
      this.deletion.renew();
      // The managing sheet stays open here, since the reason shows inside it. A reason without a
      // text of its own falls back to `Err_Delete`.
      if (outcome.kind === 'refused') {
        this.refusal = reasonIn(outcome.why, texts) ?? texts.Err_Delete;
        this.lists.lookAgain();
      }
      if (outcome.kind === 'unknown') {
        // Opened anew with its lists, the sheet would cover what he is told.
        this.isManaging = false;
        // Whether the list still exists is not known, so the lists are asked for again instead of
        // dropping one locally.
        this.lists.again();
      }
      if (outcome.kind === 'done') this.drop(list);
    });
  }

  /**
   * Takes the list out locally, without asking for all lists again. The managing sheet stays open
   * while others remain and closes with the last one. Only if the deleted list was the open one
   * does another take its place: with A, B and C and B open, deleting C leaves the shares of B on
   * screen untouched.
   */
  private drop({ watchlistName }: StockWatchlist): void {
    const others = this.lists.value?.filter((one) => one.watchlistName !== watchlistName) ?? [];
    this.lists.value = others;
    this.isManaging = others.length > 0;
    if (watchlistName === this.openName) this.show(this.opened(others));
  }
}
