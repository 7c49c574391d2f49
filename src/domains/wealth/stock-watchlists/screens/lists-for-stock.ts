/*
 * Shows one share and the customer's watchlists, with a button on each that puts the share on the
 * list or takes it off. The share comes from the page's address and is loaded together with the
 * lists; a tap sends one change to the bank, and the outcome decides whether the shown lists are
 * patched here or loaded again. Changes go one at a time, so there is a single spinner and a
 * single refusal for the whole page. He can also start a new list, for which the share is handed
 * to the naming step through the road's state.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { forkJoin } from 'rxjs';
import { fillIn, fillInName } from '#base/text';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { loadingByAddress } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { screenSubmission } from '#core/step-up/submission';
import { StockPricesApi } from '../../shared/stock-prices-api';
import { type NamedStock, stockKeyIn, type StockWatchlist } from '../../shared/stock-records';
import { StockWatchlistsApi } from '../../shared/stock-watchlists-api';
import { steps, watchRoad } from '../road';
import { watchTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** On which of his watchlists the customer wants a share. */
@Component({
  selector: 'lists-for-stock',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          @if (known.value; as known) {
            <h2>{{ known.stock.stockName }}</h2>
            @if (known.lists.length) {
              <div class="card">
                @for (list of known.lists; track list.watchlistName) {
                  @let isOn = list.stockCodes?.includes(known.stock.stockCode) ?? false;
                  <div list-row [spinnerBtn]="change.isBusy && list === changing">
                    {{ list.watchlistName }}
                    @if (list.stockCodes; as codes) {
                      <small>{{ fillIn(texts.Txt_Count, { count: codes.length }) }}</small>
                    }
                    <button
                      end
                      type="button"
                      class="link"
                      [attr.aria-label]="
                        fillInName(isOn ? texts.Lbl_Remove : texts.Lbl_Add, { name: list.watchlistName })
                      "
                      (click)="isOn ? deleteFromWatch(list, texts) : addToWatchlist(list, texts)"
                    >
                      {{ isOn ? texts.Link_EditWatchList_RemoveStock : texts.Btn_EditWatchList_AddStock }}
                    </button>
                  </div>
                }
              </div>
            } @else {
              <p class="empty-list">{{ texts.Txt_None }}</p>
            }
            <notice-box kind="bad" [text]="refusal" />
            <zorv-button quiet [text]="texts.Btn_New" (onTapEmitter)="create(known.stock)" />
          } @else {
            <loading-state [of]="known" [failure]="texts.Err_Load" />
          }
        </main>
      </zorv-page>
    }
  `,
})
export class ListsForStock {
  /**
   * A snapshot, read once when the page is made; create() takes previousModule from it.
   */
  private readonly address = inject(ActivatedRoute).snapshot.queryParamMap;
  private readonly animation = inject(AnimationService);
  private readonly pricesApi = inject(StockPricesApi);
  private readonly watchlistsApi = inject(StockWatchlistsApi);
  protected readonly texts$ = loadTexts('EditWatchList');
  protected readonly fillIn = fillIn;
  protected readonly fillInName = fillInName;
  protected readonly change = screenSubmission();
  /**
   * forkJoin gives its value only when both answers are there, so the page never shows lists
   * without their share, and a failure of either call fails the whole load.
   */
  protected readonly known = loadingByAddress((address) =>
    forkJoin({
      lists: this.watchlistsApi.getWatchLists(),
      stock: this.pricesApi.getQuote(stockKeyIn(address), true),
    }),
  );
  /**
   * The row on which the spinner turns. The template compares it by identity with the lists shown.
   */
  protected changing?: StockWatchlist;
  protected refusal = '';

  constructor() {
    watchTags().open('edit-watch-list');
  }

  protected addToWatchlist(list: StockWatchlist, texts: Texts['EditWatchList']): void {
    this.send(list, 'ADD', texts);
  }

  protected deleteFromWatch(list: StockWatchlist, texts: Texts['EditWatchList']): void {
    this.send(list, 'DELETE', texts);
  }

  private send(list: StockWatchlist, way: 'ADD' | 'DELETE', texts: Texts['EditWatchList']): void {
    const { stock, lists } = this.known.value ?? {};
    // A tap is dropped while another change is under way or before the data is there. The code
    // below relies on this, as it keeps only one changing list and patches the lists as they were
    // at the tap.
    if (!stock || !lists || this.change.isBusy) return;
    const { stockCode } = stock;
    this.changing = list;
    this.refusal = '';
    const whereToLook = { text: texts.Txt_WhereToLook };
    const plan = this.watchlistsApi.updateStockWatchList(list.watchlistName, way, [stockCode], whereToLook);
    this.change.send(plan).subscribe((outcome) => {
      // The next list can change, too.
      this.change.renew();
      // Whether the change went through isn't known, so nothing is patched here and the lists are
      // asked for again.
      if (outcome.kind === 'unknown') this.known.again();
      if (outcome.kind === 'refused') {
        // The text stands inside the block for loaded data, so it is seen only while known has a
        // value.
        this.refusal = reasonIn(outcome.why, texts) ?? texts.Err_Change;
        this.known.lookAgain();
      }
      if (outcome.kind !== 'done') return;
      // Without known contents there is nothing to patch, and [stockCode] alone would pass for the
      // whole list.
      if (!list.stockCodes) return this.known.again();
      // For MQH, ['NWND'] becomes ['MQH', 'NWND'] with ADD, and DELETE leads back to ['NWND'].
      // Filtering first means that a code already there moves to the front and isn't doubled.
      const others = list.stockCodes.filter((code) => code !== stockCode);
      const changed = { ...list, stockCodes: way === 'ADD' ? [stockCode, ...others] : others };
      // A new list object takes the place of the old one, found by identity, and the other lists
      // stay the same objects. The quote is reused, so no call is needed.
      this.known.value = { stock, lists: lists.map((one) => (one === list ? changed : one)) };
    });
  }

  protected create(stock: NamedStock): void {
    // Replaces whatever was picked before, so the new list starts with this share alone, already
    // ticked in the step that adds shares.
    watchRoad.state.picked = [stock];
    // Handed on so that the naming step can store it; after saving, it decides whether he returns
    // to the investors' home.
    const queryParams = { previousModule: this.address.get('previousModule') };
    this.animation.routingService('forward', '', steps.name, { queryParams });
  }
}
