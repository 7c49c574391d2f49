/*
 * Shows the first few market headlines under a title, with a button to the full list where there
 * are more. The whole list is loaded through the dashboard's service and cut in the template, so
 * that its full length can still decide about the button: three headlines show no button, four
 * show three and the button. An empty list counts as an answer and gives its own text, while a
 * list that isn't there gives the loading state.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { map } from 'rxjs';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { StockNewsApi } from '../../shared/stock-news-api';
import { RoomWays } from '../rooms';
import { loadTexts } from '../texts';
import { WealthDashboardService } from '../wealth-dashboard-service';
import { NewsHeadlines } from './news-headlines';
import { TitledPart } from './titled-part';

/** So many stand on the dashboard. */
const mostNews = 3;

/** The latest news of the markets, and the way to all others. */
@Component({
  selector: 'news-preview',
  imports: [AsyncPipe, controls, NewsHeadlines, TitledPart],
  template: `
    @if (texts$ | async; as texts) {
      <titled-part [title]="texts.Hdr_News">
        @if (headlines.value; as all) {
          @if (all.length) {
            <news-headlines [headlines]="all.slice(0, mostNews)" />
          } @else {
            <p>{{ texts.Txt_NoNews }}</p>
          }
          @if (all.length > mostNews) {
            <button type="button" class="link" (click)="showAll()">{{ texts.Link_All }}</button>
          }
        } @else {
          <loading-state [of]="headlines" [failure]="texts.Err_News" />
        }
      </titled-part>
    }
  `,
})
export class NewsPreview {
  private readonly api = inject(StockNewsApi);
  private readonly service = inject(WealthDashboardService);
  private readonly ways = inject(RoomWays);
  protected readonly texts$ = loadTexts('WealthDashboard_200');
  /**
   * Templates see members of the class but not constants of the module, hence this copy.
   */
  protected readonly mostNews = mostNews;
  /**
   * The reply is reduced to its headlines inside the request handed to askOnce, so what goes by
   * the key 'news' is a plain list. Whoever else uses that key has to reckon with the same shape.
   */
  protected readonly headlines = new Loading(() =>
    this.service.askOnce('news', () =>
      this.api.getStockNewsHeadlineList({}).pipe(map((reply) => reply.newsHeadlines)),
    ),
  );

  protected showAll(): void {
    this.ways.lead('wealth-dashboard/market-news');
  }
}
