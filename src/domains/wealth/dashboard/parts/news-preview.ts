import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { map } from 'rxjs';
import { rsData } from '#core/calls/reply';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { EBrokerageApiService } from '../../shared/ebrokerage-api';
import { RoomWays } from '../rooms';
import { loadTexts } from '../texts';
import { NewsHeadlines } from './news-headlines';

/** So many stand on the dashboard. */
const mostNews = 3;

/** The latest news of the markets, and the way to all others. */
@Component({
  selector: 'news-preview',
  imports: [AsyncPipe, controls, NewsHeadlines],
  template: `
    @if (texts$ | async; as texts) {
      <section>
        <h2>{{ texts.Hdr_News }}</h2>
        @if (headlines.value; as all) {
          <news-headlines [headlines]="all.slice(0, mostNews)" />
          @if (all.length > mostNews) {
            <button type="button" class="link" (click)="showAll()">{{ texts.Link_All }}</button>
          }
        } @else {
          <loading-state [of]="headlines" [failure]="texts.Err_News" />
        }
      </section>
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    section {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-3);
    }

    h2 {
      font-size: var(--text-m);
    }
  `,
})
export class NewsPreview {
  private readonly api = inject(EBrokerageApiService);
  private readonly ways = inject(RoomWays);
  protected readonly texts$ = loadTexts('marketNews');
  protected readonly mostNews = mostNews;
  protected readonly headlines = new Loading(() =>
    this.api.getStockNewsHeadlineList({}).pipe(map((reply) => rsData(reply).newsHeadlines)),
  );

  protected showAll(): void {
    this.ways.lead('wealth-dashboard/market-news');
  }
}
