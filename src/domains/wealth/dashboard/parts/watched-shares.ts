import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { from, map, of, switchMap } from 'rxjs';
import { fillIn } from '#base/text';
import { rsData } from '#core/calls/reply';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { EBrokerageApiService } from '../../shared/ebrokerage-api';
import type { StockWatchlist } from '../../shared/stock-records';
import { rooms, RoomWays } from '../rooms';
import { loadTexts } from '../texts';

/** The customer's lists of shares on which he keeps an eye. */
@Component({
  selector: 'watched-shares',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (lists.value; as all) {
        @if (all.length) {
          <card-section [title]="texts.Hdr_Watchlists">
            @for (list of all; track list.watchlistId) {
              <button type="button" list-row icon="star" (click)="open(list)">
                {{ list.watchlistName }}
                <small>{{ fillIn(texts.Txt_Watched, { count: list.stockCodes.length }) }}</small>
              </button>
            }
          </card-section>
        }
      } @else {
        <loading-state [of]="lists" [failure]="texts.Err_Watchlists" />
      }
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class WatchedShares {
  private readonly api = inject(EBrokerageApiService);
  private readonly ways = inject(RoomWays);
  protected readonly texts$ = loadTexts('securities');
  private readonly room = rooms.shares.shareWatchlists;
  protected readonly fillIn = fillIn;
  protected readonly lists = new Loading(() =>
    from(this.ways.has(this.room.link)).pipe(
      switchMap((isThere) =>
        isThere
          ? this.api.getWatchLists().pipe(map((reply) => rsData(reply).watchlists))
          : of<readonly StockWatchlist[]>([]),
      ),
    ),
  );

  protected open({ watchlistId }: StockWatchlist): void {
    this.ways.open({ ...this.room, params: { watchlistId } });
  }
}
