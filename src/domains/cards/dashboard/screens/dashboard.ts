/*
 * Puts the cards at the top and the lazily loaded transactions, statements and offers below them.
 * Those three are hidden, not removed, while currentCard$ has no card, so they are not built anew
 * when one comes back. The further ways stay in sight either way.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { TransService } from '#business/cards/trans-service';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { LazyPart } from '#domains/cards/shared/lazy-part';
import { loadStatementsWidget } from '#domains/cards/statements/public';
import { loadTransactionsWidget } from '#domains/cards/transactions/public';
import { MoreWays } from '../parts/more-ways';
import { MyCards } from '../parts/my-cards';
import { blueOnTop } from '../show-view';

/** The customer's cards, and below them all that there is to see and to do with the one in front. */
@Component({
  selector: 'card-dashboard',
  imports: [AsyncPipe, controls, LazyPart, MoreWays, MyCards],
  template: `
    <zorv-page>
      <my-cards />
      <main class="page-body">
        <div [hidden]="!(card$ | async)">
          <lazy-part [load]="loadTransactions" />
          <lazy-part [load]="loadStatements" />
          <lazy-part [load]="loadOffers" />
        </div>
        <more-ways />
      </main>
    </zorv-page>
  `,
  styles: `
    main > div:not([hidden]) {
      display: contents;
    }
  `,
})
export class Dashboard {
  protected readonly card$ = inject(TransService).currentCard$;
  /**
   * The import sits inside the function, so the carousel's code is not fetched before the lazy
   * part calls it. The template can reach only members of the class, hence the fields for the
   * other two loaders as well.
   */
  protected readonly loadOffers = () => import('../parts/promo-carousel').then((part) => part.PromoCarousel);
  protected readonly loadStatements = loadStatementsWidget;
  protected readonly loadTransactions = loadTransactionsWidget;

  /**
   * The pair of colour and text style is spread into the two arguments of the status bar.
   */
  constructor() {
    inject(CommonService).setStatusBarColor(...blueOnTop);
  }
}
