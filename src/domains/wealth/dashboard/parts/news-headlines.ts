/*
 * Lists the headlines it is given as rows and shows the story of the tapped one on a bottom sheet.
 * A tap puts the headline on the sheet and then starts the loading of its story, whose request
 * finds the id through the sheet. Title and date stand there at once, as they came with the row,
 * while the loading state fills the place of the paragraphs until the story has a value.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { EMPTY } from 'rxjs';
import { getDateString } from '#base/dates';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { SheetOn } from '#core/controls/sheet-on';
import { StockNewsApi } from '../../shared/stock-news-api';
import type { NewsHeadline } from '../../shared/stock-records';
import { loadTexts } from '../texts';

/** Headlines, each of which opens its story on a sheet. */
@Component({
  selector: 'news-headlines',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <div class="card">
        @for (one of headlines; track one.storyId) {
          <button type="button" list-row (click)="marketNewsOpen(one)">
            <span [markup]="one.markup | safeMarkup"></span>&ngsp;
            <small>{{ whenPublished(one) }}</small>
          </button>
        }
        <ng-content />
      </div>
      <zorv-bottomsheet [status]="sheet.isOpen" (resetContent)="sheet.close()">
        @if (sheet.about; as headline) {
          <h2><span [markup]="headline.markup | safeMarkup"></span></h2>
          <small>{{ whenPublished(headline) }}</small>
          @if (story.value; as told) {
            @for (paragraph of told.markedParagraphs; track $index) {
              <p [markup]="paragraph | safeMarkup"></p>
            }
          } @else {
            <loading-state [of]="story" [failure]="texts.Err_Story" />
          }
        }
      </zorv-bottomsheet>
    }
  `,
})
export class NewsHeadlines {
  private readonly api = inject(StockNewsApi);
  protected readonly texts$ = loadTexts('WealthDashboard_200');
  protected readonly sheet = new SheetOn<NewsHeadline>();
  /**
   * Reads the sheet on each run rather than taking an id, so whoever starts it must have set the
   * sheet before. With nothing on the sheet, EMPTY completes without a call to the bank.
   */
  protected readonly story = new Loading(() =>
    this.sheet.about ? this.api.getStockNewsHeadlineDetail(this.sheet.about.storyId) : EMPTY,
  );

  @Input({ required: true }) headlines!: readonly NewsHeadline[];

  /** "March 5, 2024 / 2:07 PM". */
  protected whenPublished({ date = '', time }: NewsHeadline): string {
    // Seconds are cut off to fit the pattern: "2024-03-05" and "14:07:33" are read as "2024-03-05
    // 14:07". Without a time, the date stands alone.
    return time
      ? getDateString(`${date} ${time.slice(0, 5)}`, 'MMMM D, YYYY / h:mm A', 'YYYY-MM-DD HH:mm')
      : getDateString(date, 'MMMM D, YYYY');
  }

  protected marketNewsOpen(headline: NewsHeadline): void {
    // Must come before the story is asked for, or the request could still find the headline shown
    // before, or none.
    this.sheet.open(headline);
    this.story.again();
  }
}
