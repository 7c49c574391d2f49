/*
 * Offers the share to the customer's watchlists through a row that opens a sheet with one button
 * per list. The lists are loaded first; a tap sends an ADD for the share's code, and the outcome
 * decides whether the sheet stays open with an error or closes. After each outcome the lists are
 * fetched again, so that the marks in the sheet follow what the bank holds.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { screenSubmission } from '#core/step-up/submission';
import type { NamedStock, StockWatchlist } from '../../shared/stock-records';
import { StockWatchlistsApi } from '../../shared/stock-watchlists-api';
import { loadTexts, type Texts } from '../texts';

/** A line of a card that puts a share on one of the customer's watchlists. Without a list there is no line. */
@Component({
  selector: 'watch-stock',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (lists.value?.length) {
        <button type="button" list-row icon="star" (click)="isOpen = true">
          {{ texts.Txt_Aria_AddWatchlist }}
          @if (news) {
            <small role="status">{{ news }}</small>
          }
        </button>
        <zorv-bottomsheet [status]="isOpen" (resetContent)="isOpen = false">
          <h2>{{ texts.Hdr_Choose }}</h2>
          <div>
            @for (list of lists.value; track list.watchlistName) {
              @let isOn = list.stockCodes?.includes(stock.stockCode) ?? false;
              <button
                type="button"
                list-row
                [disabled]="isOn"
                [spinnerBtn]="adding.isBusy && list === chosen"
                (click)="add(list, texts)"
              >
                {{ list.watchlistName }}
                @if (isOn) {
                  <small>{{ texts.Txt_IsOn }}</small>
                }
              </button>
            }
          </div>
          <notice-box kind="bad" [text]="error" />
        </zorv-bottomsheet>
      }
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    :host(:not(:first-child)) > button {
      border-top: var(--hairline) solid var(--line);
    }
  `,
})
export class WatchStock {
  private readonly stocks = inject(StockWatchlistsApi);
  protected readonly texts$ = loadTexts('TransactionWidget');
  /**
   * The row depends on this value: while it is missing, or when it is an empty array, neither the
   * button nor the sheet is drawn.
   */
  protected readonly lists = new Loading(() => this.stocks.getWatchLists());
  protected readonly adding = screenSubmission();
  protected isOpen = false;
  /**
   * Compared by identity with the lists in the sheet, so that only the tapped one shows the
   * spinner.
   */
  protected chosen?: StockWatchlist;
  protected news = '';
  protected error = '';

  @Input({ required: true }) stock!: NamedStock;

  protected add(list: StockWatchlist, texts: Texts['TransactionWidget']): void {
    // While one list is being changed the other buttons can still be tapped. This drops such a
    // tap, so chosen keeps naming the list that is under way.
    if (this.adding.isBusy) return;
    this.chosen = list;
    // An error from an earlier attempt would otherwise stand beside the new one.
    this.error = '';
    // Only the plan is made here; it goes out when adding.send takes it below.
    const plan = this.stocks.updateStockWatchList(list.watchlistName, 'ADD', [this.stock.stockCode], {
      text: texts.Txt_WhereToLook,
    });
    this.adding.send(plan).subscribe((outcome) => {
      // The next list can take it, too.
      this.adding.renew();
      // A refusal keeps the sheet open, because the error is shown inside it and another list may
      // still be picked. Any other outcome closes it.
      if (outcome.kind === 'refused')
        this.error = outcome.why.customCode === 'LIST_FULL' ? texts.Err_Full : texts.Err_Watch;
      else this.isOpen = false;
      // Success is told only for "done". Where the outcome is neither a refusal nor done, the
      // sheet closes without a claim that the share was added.
      if (outcome.kind === 'done') this.news = `${texts.Txn_AddToWatchList_AddedTo} ${list.watchlistName}`;
      // Runs after refusals too. A list that now contains the code is then disabled and marked by
      // isOn.
      this.lists.lookAgain();
    });
  }
}
