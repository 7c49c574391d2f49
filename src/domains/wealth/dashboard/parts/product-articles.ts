/*
 * Lists articles about a product that the customer lacks, and lets him open one or mark it with a
 * star. The tab and the fund account of the visit choose which articles are loaded; an empty list
 * shows nothing at all, not even the title. Opening isn't done here: the request goes out through
 * an event to the parent. A star is sent to the service first, and the local map changes after
 * success, from then on overruling the flag that came with the article.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { screenSubmission } from '#core/step-up/submission';
import type { Article } from '../records';
import { loadTexts, type Texts } from '../texts';
import { DashboardVisit } from '../visit';
import { WealthDashboardService } from '../wealth-dashboard-service';
import type { WealthRequest } from './wealth-platform';

/** What somebody might like to read who has none of a product yet. The articles stand on the outside wealth platform. */
@Component({
  selector: 'product-articles',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (articles.value; as all) {
        @if (all.length) {
          <card-section [title]="texts.Hdr_Articles">
            @for (article of all; track article.contentId) {
              <article>
                @if (article.photoImageUrl; as photo) {
                  <img [src]="photo" alt="" />
                }
                <button type="button" list-row (click)="read(article)">
                  {{ article.title }}
                  <small>{{ article.summary }}</small>
                </button>
                <button
                  type="button"
                  class="icon-button"
                  [class.marked]="isMarked(article)"
                  [attr.aria-pressed]="isMarked(article)"
                  [attr.aria-label]="article.title + ': ' + favouriteIn(article, texts)"
                  (click)="imageClick(article, texts.Txt_WhereToLook)"
                >
                  <line-icon name="star" />
                </button>
              </article>
            }
          </card-section>
        }
      } @else {
        <loading-state [of]="articles" [failure]="texts.Err_Articles" />
      }
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    article {
      display: flex;
      align-items: center;
    }

    article + article {
      border-top: var(--hairline) solid var(--line);
    }

    article > [list-row] {
      flex: 1;
      min-width: 0;
    }

    img {
      width: 3.5rem;
      height: 3.5rem;
      border-radius: var(--radius-s);
      object-fit: cover;
    }

    .marked {
      color: var(--action);
    }

    .marked ::ng-deep path {
      fill: currentcolor;
    }
  `,
})
export class ProductArticles {
  private readonly service = inject(WealthDashboardService);
  private readonly visit = inject(DashboardVisit);
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('wealthDashboardLocalInsight');
  /**
   * All stars of the list share this one submission, which is why it is renewed after each
   * outcome.
   */
  private readonly mark = screenSubmission();
  /** What he has changed since the bank has told of them. */
  private readonly marks = new Map<string, boolean>();
  /**
   * The name of the content is put together from two choices. On the tab 'Coffrel' without a fund
   * account it is 'MMF_Product_Dashboard_NoAccount'; on another tab with an account it is
   * 'MF_Product_Dashboard_NoHoldings'.
   */
  protected readonly articles = new Loading(() => {
    const product = this.visit.tab === 'Coffrel' ? 'MMF' : 'MF';
    const lack = this.visit.hasFundAccount ? 'NoHoldings' : 'NoAccount';
    return this.service.newsInsight(`${product}_Product_Dashboard_${lack}`);
  });

  /**
   * The parent has to listen, since nothing in this component leads to the platform by itself.
   */
  @Output() readonly handOver = new EventEmitter<WealthRequest>();

  protected isMarked({ contentId, favouriteFlag }: Article): boolean {
    // A removed star is stored as false and must win over a flag of true, so the fallback is for a
    // missing entry alone; with || the old flag would come back.
    return this.marks.get(contentId) ?? favouriteFlag;
  }

  protected favouriteIn(article: Article, texts: Texts['wealthDashboardLocalInsight']): string {
    return this.isMarked(article) ? texts.Txt_LocalInsight_Filled_Fav : texts.Txt_LocalInsight_Unfilled_Fav;
  }

  protected read({ contentId }: Article): void {
    this.handOver.emit({ contentId, requestFrom: 'wealthDashboard' });
  }

  /** He finds it again on the platform, among his favourites. */
  protected imageClick(article: Article, whereToLook: string): void {
    // Fixed before sending, so that what is sent and what is stored agree. An article that came
    // with a flag of true and has no entry yet sends false, and on success stores false, which
    // empties the star.
    const isMarked = !this.isMarked(article);
    this.mark.send(this.service.markArticle(article, isMarked, whereToLook)).subscribe((outcome) => {
      // A refusal is told to the customer and leaves the map alone, so the star keeps showing the
      // state before the tap. Outcomes other than these two change nothing on the screen.
      if (outcome.kind === 'refused') this.utils.notifyError(outcome.why);
      if (outcome.kind === 'done') this.marks.set(article.contentId, isMarked);
      // Whatever the outcome, the submission is made ready for the next star.
      this.mark.renew();
    });
  }
}
