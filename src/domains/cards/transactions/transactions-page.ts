/*
 * Puts the journal of a card on a full page and adapts it to the address that led there. The query
 * parameters decide on the title, on whether other cards can be chosen, and on whether closing a
 * transaction leaves the page. The journal reports what lies on top, from which the page colours
 * the status bar and, for statements, writes a log entry. Leaving goes through leave(), which also
 * clears the shared filter.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { OtherCards } from '#business/cards/other-cards';
import { TransService } from '#business/cards/trans-service';
import { LoggerService } from '#core/analytics/loggers';
import { AppService } from '#core/app/app-service';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { Theme } from '#lumora/frame/theme';
import { CardJournal } from './card-journal';
import { drawerBar, type OnTop, statusBar } from './status-bar';
import { loadTexts } from './texts';

/** The transactions of a card on a page of their own. */
@Component({
  selector: 'transactions-page',
  imports: [AsyncPipe, CardJournal, controls, OtherCards],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header
          [title]="isRejected ? texts.Hdr_RejectedTransactions : texts.Hdr_Transactions"
          (back)="leave()"
        />
        <main class="page-body">
          @if (!isOfNamedCard) {
            <other-cards [label]="texts.Btn_OtherCard" />
          }
          <card-journal (onTop)="colourStatusBar($event)" (closed)="isLinkedOut && leave()" />
        </main>
      </zorv-page>
    }
  `,
})
export class TransactionsPage {
  private readonly trans = inject(TransService);
  private readonly wayBack = inject(WayBack);
  private readonly common = inject(CommonService);
  private readonly logger = inject(LoggerService);
  /**
   * A snapshot, so the fields below are settled once when the page is made and don't follow later
   * changes of the address.
   */
  private readonly address = inject(ActivatedRoute).snapshot.queryParamMap;
  private readonly theme = inject(Theme);

  protected readonly texts$ = loadTexts('list');
  protected readonly isRejected = this.address.get('view') === 'rejected';
  /** Dashboards and statements lead here from theirs. */
  protected readonly isOfNamedCard = this.address.has('cardId');
  /** A design-system page has led to one transaction, and gets the customer back when he has seen it. */
  protected readonly isLinkedOut =
    this.address.has('transactionId') && (this.common.isLumoraFlow || this.common.isKrqFlow);

  constructor() {
    const app = inject(AppService);
    // The colours set below belong to the whole app and would otherwise outlive the page.
    inject(DestroyRef).onDestroy(() => app.setDefaultStatusBarColor());
  }

  protected colourStatusBar(onTop: OnTop): void {
    const { isBrimlow } = this.theme;
    // An end date in the address marks a statement. Such a page wears the colours of the drawer,
    // except under the Brimlow theme, where it looks like other transaction pages.
    const isStatement = this.address.has('endDate');
    const look = isStatement && !isBrimlow ? drawerBar(onTop) : statusBar(onTop, isBrimlow);
    this.common.setStatusBarColor(...look);
    // Only statements are logged, and opening the details of a transaction isn't a mode of its
    // own.
    if (!isStatement || onTop === 'details') return;
    const mode = onTop === 'search' ? 'search' : 'transaction';
    this.logger.logMsgToServer(`Statements transaction in ${mode} mode.`);
  }

  protected leave(): void {
    // The filter lives in TransService and would still hold for the next list. One that is empty
    // already is left alone, so that its followers aren't told of a change that is none.
    if (Object.keys(this.trans.getFilterParams()).length > 0) this.trans.setFilterParams({});
    this.wayBack.leave();
  }
}
