/*
 * Shows headlines page by page and opens the story behind one of them in a sheet. A new share
 * loads the first page, which replaces the list; each further page is appended to it. The index
 * that came with the last page decides whether more can be asked for and where the next request
 * starts. Stories have a loader of their own that reads its headline from the sheet, so the sheet
 * has to be opened before that loader runs.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject, Input, type OnChanges } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { EMPTY, finalize, type Subscription, tap } from 'rxjs';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { SheetOn } from '#core/controls/sheet-on';
import { StockNewsApi } from '../../shared/stock-news-api';
import type { NamedStock, NewsHeadline } from '../../shared/stock-records';
import { whenPublished } from '../when-published';
import { newsWish } from '../facts';
import { loadTexts } from '../texts';

/** What is told of a share: the latest headlines, more of them, and the story behind each. */
@Component({
  selector: 'news-list',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (latest.value) {
        @for (item of newsList; track item.storyId) {
          <button type="button" list-row (click)="getNewsDetail(item)">
            {{ item.newsHeadline }}
            <small>{{ whenPublished(item) }}</small>
          </button>
        } @empty {
          <p class="empty-list">{{ texts.Txt_NoNews }}</p>
        }
        @if (hasFailed) {
          <notice-box kind="bad" [text]="texts.Err_News" />
        }
        @if (nextStartIndex) {
          <zorv-button
            quiet
            class="shows-more"
            [text]="texts.Link_StockNews_ViewMore"
            [spinnerBtn]="!!asking"
            (onTapEmitter)="viewMoreNews()"
          />
        }
      } @else {
        <loading-state [of]="latest" [failure]="texts.Err_News" />
      }
      <zorv-bottomsheet [status]="sheet.isOpen" (resetContent)="sheet.close()">
        @if (sheet.about; as headline) {
          <h2>{{ texts.Hdr_Story }}</h2>
          <p>
            <strong>{{ headline.newsHeadline }}</strong><br />
            <small>{{ whenPublished(headline) }}</small>
          </p>
          @for (paragraph of story.value?.paragraphs; track $index) {
            <p>{{ paragraph }}</p>
          } @empty {
            <loading-state [of]="story" [failure]="texts.Err_News" />
          }
        }
      </zorv-bottomsheet>
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    small {
      color: var(--ink-soft);
    }

    loading-state,
    zorv-button {
      display: grid;
      margin-block: var(--space-4);
    }
  `,
})
export class NewsList implements OnChanges {
  private readonly stocks = inject(StockNewsApi);
  private readonly destroyed = inject(DestroyRef);
  protected readonly texts$ = loadTexts('TradeNow350');
  protected readonly whenPublished = whenPublished;
  protected newsList: readonly NewsHeadline[] = [];
  /**
   * Comes with each page and goes back unread in the request for the next one. When it is
   * undefined or empty, the button for more is not shown.
   */
  protected nextStartIndex?: string;
  /**
   * The request for a further page while it runs. It serves as lock in viewMoreNews and, turned
   * into a boolean, as the spinner of the button.
   */
  protected asking?: Subscription;
  /**
   * Concerns further pages only. A failed first page is reported by the loading line through
   * latest.
   */
  protected hasFailed = false;
  protected readonly sheet = new SheetOn<NewsHeadline>();

  @Input({ required: true }) stock?: NamedStock;

  /**
   * The template checks latest.value but draws newsList, because the list outgrows the first
   * answer. tap fills list and index before the answer reaches the loader, so the empty text does
   * not flash up ahead of the headlines.
   */
  protected readonly latest = new Loading(() =>
    this.stock
      ? this.stocks.getStockNewsHeadlineList(newsWish(this.stock)).pipe(
          tap((found) => {
            this.newsList = found.newsHeadlines;
            this.nextStartIndex = found.nextStartIndex;
          }),
        )
      : EMPTY,
  );

  /**
   * Takes the headline from the sheet at the moment it runs. With no headline there it sends
   * nothing.
   */
  protected readonly story = new Loading(() =>
    this.sheet.about ? this.stocks.getStockNewsHeadlineDetail(this.sheet.about.storyId) : EMPTY,
  );

  ngOnChanges(): void {
    this.latest.again();
  }

  /**
   * The order matters: open puts the headline into the sheet, and again makes the loader read it
   * from there. The other way round, the loader would find the previous headline or none.
   */
  protected getNewsDetail(item: NewsHeadline): void {
    this.sheet.open(item);
    this.story.again();
  }

  protected viewMoreNews(): void {
    if (this.asking || !this.stock) return;
    this.hasFailed = false;
    // finalize frees the lock however the request ends, and destruction of the component ends it
    // too.
    this.asking = this.stocks
      .getStockNewsHeadlineList(newsWish(this.stock, this.nextStartIndex))
      .pipe(
        finalize(() => (this.asking = undefined)),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe({
        next: (found) => {
          // A new array, as the field is readonly; the older headlines stay in front. With 10
          // shown and 10 found, the list holds 20.
          this.newsList = [...this.newsList, ...found.newsHeadlines];
          this.nextStartIndex = found.nextStartIndex;
        },
        // List and index stay as they were, so another tap asks for the same page again.
        error: () => (this.hasFailed = true),
      });
  }
}
