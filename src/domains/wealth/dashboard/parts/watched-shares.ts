import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { from, map, type Observable, of, switchMap, tap } from 'rxjs';
import { fillIn } from '#base/text';
import { rsData } from '#core/calls/reply';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { CommonService } from '#core/market/common-service';
import { EBrokerageApiService } from '../../shared/ebrokerage-api';
import type { StockWatchlist } from '../../shared/stock-records';
import { watchlistPages } from '../../shared/watchlist-pages';
import { rooms, RoomWays } from '../rooms';
import { loadTexts } from '../texts';
import { DashboardVisit } from '../visit';
import { WealthDashboardService } from '../wealth-dashboard-service';

/** The customer's, which his home asks for once. */
export function watchlistsOf(): () => Observable<readonly StockWatchlist[]> {
  const api = inject(EBrokerageApiService);
  const service = inject(WealthDashboardService);
  return () =>
    service.askOnce('watchlists', () => api.getWatchLists().pipe(map((reply) => rsData(reply).watchlists)));
}

/** The customer's lists of shares on which he keeps an eye. */
@Component({
  selector: 'watched-shares',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (lists.value; as all) {
        @if (all.length || isOffered) {
          <card-section [title]="texts.Hdr_Watchlists">
            @for (list of all; track list.watchlistId) {
              <button type="button" list-row icon="star" (click)="open(list)">
                {{ list.watchlistName }}
                @if (list.stockCodes; as codes) {
                  <small>{{ fillIn(texts.Txt_Watched, { count: codes.length }) }}</small>
                }
              </button>
            }
            @if (isOffered) {
              <button type="button" list-row icon="star" (click)="createWatchList()">
                {{ texts.Btn_NewWatchlist }}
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
  private readonly watchlists = watchlistsOf();
  private readonly common = inject(CommonService);
  private readonly visit = inject(DashboardVisit);
  private readonly ways = inject(RoomWays);
  protected readonly texts$ = loadTexts('WealthDashboard_200');
  private readonly room = rooms.shares.shareWatchlists;
  protected readonly fillIn = fillIn;
  protected isOffered = false;
  protected readonly lists = new Loading(() =>
    from(this.ways.has(this.room.link)).pipe(
      tap((isThere) => (this.isOffered = isThere)),
      switchMap((isThere) => (isThere ? this.watchlists() : of([]))),
    ),
  );

  /** He comes back to this tab with the new list. */
  protected createWatchList(): void {
    if (this.common.getFeatureRuleByKey('isStockServicesEnabledV2')) this.ways.open(watchlistPages);
    else this.ways.lead('ebrokerage/create-watch-list-300', { previousModule: this.visit.tab });
  }

  protected open({ watchlistId }: StockWatchlist): void {
    this.ways.open({ ...this.room, params: { watchlistId } });
  }
}
