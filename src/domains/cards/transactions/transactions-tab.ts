/*
 * Shows the journal of the current card inside the dashboard's drawer, with a button to the
 * rejected transactions below it. The journal reports what lies on top, and the tab passes only
 * real changes on to the status bar and the log. The filter it shares through TransService ends
 * with the tab.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { TransService } from '#business/cards/trans-service';
import { LoggerService } from '#core/analytics/loggers';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { CardJournal } from './card-journal';
import { TransactionsEntry } from './entry';
import { drawerBar, type OnTop } from './status-bar';
import { loadTexts } from './texts';

/** The transactions of the current card in the drawer of its dashboard. */
@Component({
  selector: 'transactions-tab',
  imports: [AsyncPipe, CardJournal, controls],
  template: `
    <card-journal (onTop)="setTransactionHeaderDisplayMode($event)" />
    @if (texts$ | async; as texts) {
      <div class="card">
        <button type="button" list-row (click)="entry.open({ view: 'rejected' })">
          {{ texts.Btn_Rejected }}
        </button>
      </div>
    }
  `,
  styles: ':host { display: contents; }',
})
export class TransactionsTab {
  private readonly common = inject(CommonService);
  private readonly logger = inject(LoggerService);
  protected readonly entry = inject(TransactionsEntry);
  protected readonly texts$ = loadTexts('list');
  /**
   * What the journal last reported. It starts as 'list', so a first report of the bare list leaves
   * the dashboard's colour alone.
   */
  private shown: OnTop = 'list';

  constructor() {
    const trans = inject(TransService);
    // Otherwise the filter set here would narrow the next list that reads it.
    inject(DestroyRef).onDestroy(() => trans.setFilterParams({}));
  }

  /** As long as nothing lies on the list, the colour is that of the dashboard. */
  protected setTransactionHeaderDisplayMode(onTop: OnTop): void {
    // Repeated reports are dropped. For list, search, search, list the colour is set twice: once
    // for the search and once for the way back.
    if (onTop === this.shown) return;
    this.shown = onTop;
    this.common.setStatusBarColor(...drawerBar(onTop));
    // The colour has been set by now; only the log leaves the details out. Coming back from them
    // to the list is logged as transaction mode.
    if (onTop === 'details') return;
    const mode = onTop === 'search' ? 'search' : 'transaction';
    this.logger.logMsgToServer(`Dashboard transaction in ${mode} mode.`);
  }
}
