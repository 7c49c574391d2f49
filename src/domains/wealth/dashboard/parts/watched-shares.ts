/*
 * Shows the customer's share watchlists on the dashboard, provided that the room for them is
 * offered. The same room record serves twice: its link is checked before anything is drawn, and it
 * is opened when the customer wants to see more of a list.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { from } from 'rxjs';
import { Loading } from '#core/controls/loading';
import type { StockWatchlist } from '../../shared/stock-records';
import { ViewWatchlist } from '../../stock-watchlists/public';
import { rooms, RoomWays } from '../rooms';
import { loadTexts } from '../texts';
import { DashboardVisit } from '../visit';
import { TitledPart } from './titled-part';

/** The shares on which the customer keeps an eye, list by list. */
@Component({
  selector: 'watched-shares',
  imports: [AsyncPipe, TitledPart, ViewWatchlist],
  template: `
    @if (isOffered.value && (texts$ | async); as texts) {
      <titled-part [title]="texts.Hdr_Watchlists">
        <view-watch-list-200
          [previousModule]="visit.tab"
          [viewMoreContetn]="texts.Link_ViewMore"
          (viewMore)="open($event)"
        />
      </titled-part>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class WatchedShares {
  private readonly ways = inject(RoomWays);
  private readonly room = rooms.shares.shareWatchlists;
  protected readonly visit = inject(DashboardVisit);
  protected readonly texts$ = loadTexts('WealthDashboard_200');
  /**
   * The promise is turned into a stream for Loading. No answer yet and a plain no look the same in
   * the template: the part stays hidden.
   */
  protected readonly isOffered = new Loading(() => from(this.ways.has(this.room.link)));

  /**
   * The list's name is what goes along as watchlistId. Spreading the room makes a new object, so
   * the shared record in rooms never carries the parameters of one tap.
   */
  protected open({ watchlistName: watchlistId }: StockWatchlist): void {
    this.ways.open({ ...this.room, params: { watchlistId } });
  }
}
