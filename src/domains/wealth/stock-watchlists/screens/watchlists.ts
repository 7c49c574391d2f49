/*
 * Shows the start page of the watchlists once its texts have loaded, and reports it to analytics
 * as soon as the component is made. Until the texts arrive nothing is drawn, not even the header
 * with the way back.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { ViewWatchlist } from '../parts/view-watchlist';
import { watchTags } from '../tags';
import { loadTexts } from '../texts';

/** The shares on which the customer keeps an eye. */
@Component({
  selector: 'stock-watchlists',
  imports: [AsyncPipe, controls, ViewWatchlist],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" (back)="wayBack.leave()" />
        <main class="page-body"><view-watch-list-200 /></main>
      </zorv-page>
    }
  `,
})
export class Watchlists {
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('WatchList');

  constructor() {
    // watchTags injects the analytics engine, so it has to be called while the component is being
    // constructed.
    watchTags().open('eBrokerage-watch-list-200');
  }
}
