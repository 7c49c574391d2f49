/*
 * Shows headlines in a list that can grow at its foot. Nothing is drawn until the texts arrive;
 * then `news` decides what fills the body: the list once it has a value, the loading or failure
 * state until then. While the list carries a `nextStartIndex`, a button has `news` load more, with
 * the text to show should that fail.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { PagedLoading } from '#core/controls/loading';
import { StockNewsApi } from '../../shared/stock-news-api';
import { NewsHeadlines } from '../parts/news-headlines';
import { loadTexts } from '../texts';

/** All news of the markets, the latest first. */
@Component({
  selector: 'market-news',
  imports: [AsyncPipe, controls, NewsHeadlines],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_News" (back)="wayBack.leave()" />
        <main class="page-body">
          @if (news.value; as list) {
            <news-headlines [headlines]="list.newsHeadlines">
              @if (list.nextStartIndex) {
                <button
                  type="button"
                  class="shows-more"
                  list-row
                  [spinnerBtn]="news.isLoadingMore"
                  (click)="news.loadMore(texts.Err_News)"
                >
                  {{ texts.Link_MarketNews_LoadMore }}
                </button>
              }
            </news-headlines>
          } @else {
            <loading-state [of]="news" [failure]="texts.Err_News" />
          }
        </main>
      </zorv-page>
    }
  `,
})
export class MarketNews {
  private readonly api = inject(StockNewsApi);
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('WealthDashboard_200');
  /**
   * Stands below `api` because fields are set in order and `ask` reads that one. Called without
   * `next`, `ask` names no start index.
   */
  protected readonly news = new PagedLoading('newsHeadlines', (next?: string) => this.ask(next));

  private ask(nextStartIndex?: string) {
    return this.api.getStockNewsHeadlineList({ nextStartIndex });
  }
}
