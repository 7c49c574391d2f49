import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize, map } from 'rxjs';
import { WayBack } from '#core/app/way-back';
import { rsData } from '#core/calls/reply';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { EBrokerageApiService } from '../../shared/ebrokerage-api';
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
                  list-row
                  [spinnerBtn]="isLoadingMore"
                  (click)="loadMoreMarketNews(texts.Err_News)"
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
  private readonly api = inject(EBrokerageApiService);
  private readonly utils = inject(AppUtils);
  private readonly destroyRef = inject(DestroyRef);
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('marketNews');
  protected readonly news = new Loading(() => this.ask());
  protected isLoadingMore = false;

  protected loadMoreMarketNews(failure: string): void {
    const { value: known } = this.news;
    if (!known || this.isLoadingMore) return;
    this.isLoadingMore = true;
    this.ask(known.nextStartIndex)
      .pipe(
        finalize(() => (this.isLoadingMore = false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        next: (more) => {
          const newsHeadlines = [...known.newsHeadlines, ...more.newsHeadlines];
          this.news.value = { ...more, newsHeadlines };
        },
        error: () => this.utils.notifyError({ customMessage: failure }),
      });
  }

  private ask(nextStartIndex?: string) {
    return this.api.getStockNewsHeadlineList({ nextStartIndex }).pipe(map(rsData));
  }
}
