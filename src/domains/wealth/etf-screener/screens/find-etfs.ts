/*
 * Lists funds by ranking, market, filters and sort order, and opens one in a sheet to look at,
 * trade or take out. Taps are turned into changes to a search object shared with the filter
 * screen, after which the list is asked for again from that object. A request first makes sure of
 * the range of possible choices and then fetches a page of funds. Trading asks whether the fund is
 * open to the customer and, unless that is refused, leads on to the order.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { catchError, map, of, type Subscription, switchMap, tap } from 'rxjs';
import { showAmount, showShort, withCurrency } from '#base/money';
import { noValue } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { isRefusal } from '#core/calls/failure';
import { ChoiceChips } from '#core/controls/choice-chips';
import { controls } from '#core/controls/controls';
import { SheetOn } from '#core/controls/sheet-on';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { FoundList, FoundListView } from '../../shared/found-list';
import { showReturn } from '../../shared/percent';
import { StockPricesApi } from '../../shared/stock-prices-api';
import { spelt } from '../../shared/stock-speech';
import { EtfData, type EtfMarket, type EtfRow, keyOf, sortOptions, sortOrders } from '../etf-data';
import { FundInfo } from '../parts/fund-info';
import { screenerRoad, steps } from '../road';
import {
  changeSelected,
  everything,
  filtersIn,
  type Ranking,
  rankings,
  type Search,
  sortedBy,
  sortMarket,
  wishOf,
} from '../search';
import { loadTexts, type Texts } from '../texts';

/** Funds that are traded like shares. The customer ranks, narrows down and sorts them, looks at one, and trades it. */
@Component({
  selector: 'find-etfs',
  imports: [AsyncPipe, ChoiceChips, controls, FoundListView, FundInfo],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" (back)="wayBack.leave()" />
        <main class="page-body">
          <p>{{ texts.Txt_Intro }}</p>
          <choice-chips
            [label]="texts.Lbl_Rankings"
            [values]="rankings"
            [chosen]="[search.selected]"
            [show]="namesIn(texts.Rankings)"
            (choose)="rank($event)"
          />
          @if (search.selected !== 'all') {
            <div class="segments" role="group" [attr.aria-label]="texts.Lbl_Markets">
              @for (market of markets; track market) {
                <button
                  type="button"
                  [attr.aria-pressed]="market === search.marketSelected"
                  (click)="turnTo(market)"
                >
                  {{ texts[market] }}
                </button>
              }
            </div>
          }
          <div class="tools">
            <button
              type="button"
              class="button button-quiet"
              aria-haspopup="dialog"
              (click)="isSorting = true"
            >
              {{ texts.Btn_Sort }}
            </button>
            <button
              type="button"
              class="button button-quiet"
              [disabled]="!search.range"
              (click)="onClickFilter()"
            >
              {{ texts.filter }} {{ filters ? '(' + filters + ')' : '' }}
            </button>
          </div>
          <notice-box [text]="search.range?.error ? texts.Txt_NoPrices : ''" />
          <found-list
            [of]="list"
            [texts]="texts"
            [one]="texts.Txt_One"
            [several]="texts.Txt_Several"
            [isEmpty]="!list.rows.length"
            [filters]="filters"
            [clearText]="texts.clear_filter"
            (clear)="onClickClearFilter()"
          >
            @for (fund of list.rows; track fund.stockMarket + fund.stockCode) {
              <button
                type="button"
                list-row
                aria-haspopup="dialog"
                [class.opened]="fund.stockCode === search.opened?.stockCode"
                (click)="open(fund)"
              >
                {{ fund.stockName }}
                <small>
                  <span aria-hidden="true">{{ fund.stockCode }}</span>
                  <span class="visually-hidden">{{ spelt(fund.stockCode) }}</span>
                  @if (fund.issuer) {
                    · {{ fund.issuer }}
                  }
                </small>
                @if (fund.thirdPartyDataFlag) {
                  @let figure = figureOf(fund, texts);
                  <span end>
                    {{ figure.value }}
                    <small [class.gain]="figure.sign > 0" [class.loss]="figure.sign < 0">{{
                      figure.note
                    }}</small>
                  </span>
                }
              </button>
            }
          </found-list>
          <p>
            <small>{{ texts.Txt_Disclaimer }}</small>
          </p>
        </main>
        <zorv-bottomsheet [status]="isSorting" (resetContent)="isSorting = false">
          @if (sortTexts$ | async; as words) {
            <h2>{{ words.Hdr_Sheet }}</h2>
            <choice-chips
              [label]="words.Lbl_Options"
              [values]="sortOptions"
              [chosen]="[search.sortOption]"
              [show]="namesIn(words.Options)"
              (choose)="onClickOption($event)"
            />
            @if (search.sortOption) {
              <choice-chips
                [label]="words.Lbl_Orders"
                [values]="sortOrders"
                [chosen]="[search.sortOrder]"
                [show]="namesIn(words.Orders)"
                (choose)="onClickOrder($event)"
              />
            }
            <zorv-button [text]="words.Btn_Done" (onTapEmitter)="isSorting = false" />
          }
        </zorv-bottomsheet>
        <zorv-bottomsheet [status]="fundSheet.isOpen" (resetContent)="close()">
          @if (fundSheet.about; as fund) {
            <notice-box kind="warn" [text]="isClosed ? texts.Txt_Closed : ''" />
            <fund-info [fund]="fund" (tradeETF)="check(fund)" (removeETF)="remove(fund)" />
          }
        </zorv-bottomsheet>
      </zorv-page>
    }
  `,
  styles: `
    .tools {
      display: grid;
      grid-template-columns: repeat(2, minmax(0, 1fr));
      gap: var(--space-3);
    }

    [end] {
      display: grid;
      justify-items: end;
    }

    .gain {
      color: var(--good);
    }

    .loss {
      color: var(--bad);
    }
  `,
})
export class EtfScreenerComponent {
  private readonly data = inject(EtfData);
  private readonly animation = inject(AnimationService);
  private readonly common = inject(CommonService);
  private readonly destroyed = inject(DestroyRef);
  private readonly stocks = inject(StockPricesApi);
  private readonly utils = inject(AppUtils);
  protected readonly wayBack = inject(WayBack);
  /**
   * Altered in place and not replaced, because the list below and the filter screen hold the same
   * object.
   */
  protected readonly search = screenerRoad.state;
  protected readonly texts$ = loadTexts('home');
  protected readonly sortTexts$ = loadTexts('sort');
  protected readonly rankings = rankings;
  protected readonly sortOptions = sortOptions;
  protected readonly sortOrders = sortOrders;
  protected readonly spelt = spelt;
  /**
   * The wish is put together only once the range is there, so it reflects the search at that
   * moment. Declared after the search, which it takes when it is created. The page's funds are
   * passed on as rows, the name the template reads; the rest of the page goes through unchanged.
   */
  protected readonly list = new FoundList<EtfRow>(this.search, (nextStartIndex) =>
    this.getRange().pipe(
      switchMap(() => this.data.getData(wishOf(this.search), nextStartIndex)),
      map(({ funds: rows, ...page }) => ({ ...page, rows })),
    ),
  );
  protected isSorting = false;
  /**
   * Holds the fund the sheet is about. The panel is shown only while there is one.
   */
  protected readonly fundSheet = new SheetOn<EtfRow>();
  /** He can't trade in the fund that shows. */
  protected isClosed = false;
  /** Whether he may trade in it. */
  private question?: Subscription;

  protected get filters(): number {
    // Worked out at each reading, so the number on the button follows the search. At zero the
    // button shows no number.
    return filtersIn(this.search);
  }

  protected get markets(): readonly EtfMarket[] {
    // Follows the chosen exchanges and the customer's country, so the row of markets can change
    // after a visit to the filter screen.
    return sortMarket(this.search.choices.exchanges, this.common.countryCode);
  }

  protected namesIn(names: object): (value: string) => string {
    // Every value on offer needs an entry under its own name, since a missing one would show as
    // the word undefined.
    return (value) => String(Reflect.get(names, value));
  }

  /** That by which the funds are sorted, or else the price. */
  protected figureOf(fund: EtfRow, texts: Texts['home']) {
    const { format } = this.utils;
    const { currencyCode, lastTradedPrice, percentageChange, performance, turnover } = fund;
    // A sign of 0 leaves the note without colour: here it only says what the figure is, not
    // whether the price rose or fell.
    if (this.search.sortOption === 'Performance')
      return { value: showReturn(performance, format), note: texts.Txt_Performance, sign: 0 };
    // Without a turnover the placeholder stands alone, with no currency before it.
    if (this.search.sortOption === 'Turnover')
      return {
        value: turnover ? withCurrency(currencyCode, showShort(turnover, format)) : noValue,
        note: texts.Txt_Turnover,
        sign: 0,
      };
    // The note is the change in price and its sign sets the colour: -1.2 counts as a loss, 0.4 as
    // a gain. A missing change becomes NaN, which is neither above nor below zero, so it stays
    // uncoloured.
    return {
      value: withCurrency(currencyCode, showAmount(lastTradedPrice, format)),
      note: showReturn(percentageChange, format),
      sign: Number(percentageChange),
    };
  }

  protected rank(tapped: string): void {
    // A market picked earlier is kept; only an unset one is filled with the first on offer. This
    // comes before the ranking is changed, as that step is handed the search.
    this.search.marketSelected ??= this.markets[0];
    // The chips offer nothing but the rankings, which is what the cast relies on.
    this.change(changeSelected(this.search, tapped as Ranking));
  }

  protected turnTo(marketSelected: EtfMarket): void {
    this.change({ marketSelected });
  }

  protected onClickOption(option: string): void {
    // Looking the text up in the list gives it its proper type, and a text that isn't there
    // changes nothing.
    const sortOption = sortOptions.find((one) => one === option);
    if (sortOption) this.change(sortedBy(this.search, sortOption));
  }

  protected onClickOrder(order: string): void {
    // Anything other than ASC counts as descending.
    this.change({ sortOrder: order === 'ASC' ? 'ASC' : 'DESC' });
  }

  protected onClickFilter(): void {
    // The filter screen takes the range for granted, which is why the button stays disabled until
    // one has been found.
    this.animation.routingService('forward', '', steps.filter);
  }

  /** What he has taken out of the list is there again, too. */
  protected onClickClearFilter(): void {
    // Both go in one change, so the list is asked for only once.
    this.change({ choices: everything, removed: [] });
  }

  protected open(fund: EtfRow): void {
    // Ends a question still open about the fund looked at before. Its answer would otherwise mark
    // this fund as closed, or lead to an order for the other one.
    this.close();
    // The warning belongs to one fund and must not carry over to the next.
    this.isClosed = false;
    this.fundSheet.open(fund);
  }

  /** What he has asked of this fund no longer matters. */
  protected close(): void {
    // Once unsubscribed, a late answer can no longer start an order from a sheet that has been put
    // away.
    this.question?.unsubscribe();
    this.fundSheet.close();
  }

  /** Where the bank gives no answer whether he may trade in it, it will say so of his order. */
  protected check(fund: EtfRow): void {
    // A second tap while the answer is on its way is ignored. Before the first question the value
    // is undefined and after an answer it is true, so in both cases a new one is asked.
    if (this.question?.closed === false) return;
    // A refusal becomes false and shows the warning; any other failure, such as a lost connection,
    // becomes true and lets the order go ahead. Leaving the screen ends the wait, so no order
    // opens afterwards.
    this.question = this.stocks
      .fetchETFStocks(fund)
      .pipe(
        catchError((why: unknown) => of(!isRefusal(why))),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe((isOpen) => {
        // Set on either outcome, so a warning from an earlier try goes away when the fund turns
        // out to be open.
        this.isClosed = !isOpen;
        if (isOpen) this.trade(fund);
      });
  }

  private trade(fund: EtfRow): void {
    this.fundSheet.close();
    // Who sees no prices yet will have agreed to them when he comes back.
    if (fund.thirdPartyDataFlag) this.list.leaveFor(fund);
    const { stockCode, stockName, stockMarket } = fund;
    // Takes care of the escaping: a name such as A & B would otherwise break the query apart at
    // the ampersand.
    const query = new URLSearchParams({ stockCode, stockName, stockMarket, side: 'BUY' });
    this.wayBack.leadOn(`${steps.trade}?${query}`);
  }

  protected remove(fund: EtfRow): void {
    // The sheet goes first, as the fund it shows is about to leave the list.
    this.close();
    // A new list with this key at its end. It lasts as long as the search does, or until the
    // filters are cleared, which empties it.
    this.change({ removed: [...this.search.removed, keyOf(fund)] });
  }

  private change(change: Partial<Search>): void {
    // The search must be up to date before the list is asked for, because the request reads it.
    // Fields that are not part of the change stay as they are.
    Object.assign(this.search, change);
    this.list.again();
  }

  /** What there is to choose from is the same all the while. */
  private getRange() {
    const { range } = this.search;
    // A range that came with an error is not reused, so each new request tries for a better one. A
    // good one is handed on at once, without a call.
    if (range && !range.error) return of(range);
    // Stored before it is passed on, so the wish built next can draw on it. One with an error is
    // stored as well: it brings up the notice about prices, while the funds are still fetched.
    return this.data.getRange().pipe(tap((found) => (this.search.range = found)));
  }
}
