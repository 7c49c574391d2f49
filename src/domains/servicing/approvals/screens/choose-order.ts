/*
 * Shows the orders in two tabs, pending and decided, and opens the one that is tapped. orders asks
 * for the step-up if needed, loads the list and writes it to the state of cornerVisit, and the
 * transactions getter filters that state by the tab. The state lives outside the component, so
 * items, tab and a passed step-up can outlast it. Nothing is drawn until the texts have arrived.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { catchError, map, type Observable, of, switchMap, take, tap, throwError } from 'rxjs';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { LumoraPages } from '#core/app/lumora-pages';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { StepUp } from '#core/step-up/step-up';
import { AccountSummary } from '../account-summary';
import { openBondAdvice } from '../bond-advice';
import { addressOf, cornerVisit } from '../corner';
import { noticeOf } from '../failures';
import { isPending, referenceOf, type TransactionItem, waitsForBonds } from '../items';
import { ApprovalItemComponent } from '../parts/approval-item';
import { tags } from '../tags';
import { loadTexts, type Texts } from '../texts';
import { TransactionCornerAPIService } from '../transaction-corner-api-service';

/** The orders that wait for the customer, and beside them those that he has decided on. */
@Component({
  selector: 'approval-list',
  imports: [ApprovalItemComponent, AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.TC_Txt_AppvlMgr" (back)="way.leave()" />
        <main class="page-body">
          @if (transactions; as all) {
            <zorv-button-toggle
              [attr.aria-label]="texts.TC_Txt_AppvlMgr"
              [buttonList]="tabsOf(texts)"
              (selectedOptionBtn)="state.showsHistory = $event.id === 'history'"
            />
            @if (all.length) {
              <div class="card">
                @for (item of all; track referenceOf(item)) {
                  <button type="button" list-row (click)="open(item)">
                    <approval-item [transactionItem]="item" [texts]="texts" />
                  </button>
                }
              </div>
            } @else {
              <div class="page-message">
                <line-icon class="picture" name="document" />
                <h2>{{ state.showsHistory ? texts.Txt_AppvlMgr_NoHistory : texts.Txt_AppvlMgr_PndAppvl }}</h2>
                <p>
                  {{
                    state.showsHistory ? texts.Txt_AppvlMgr_NoHistoryDesc : texts.Txt_AppvlMgr_NoPndAppvlDesc
                  }}
                </p>
              </div>
            }
            <button type="button" class="link" (click)="summary.redirectAccountSumamry()">
              {{ texts.Btn_Accounts }}
            </button>
          } @else {
            <loading-state [of]="orders" [failure]="texts.Err_Load" />
          }
        </main>
      </zorv-page>
    }
  `,
})
export class ApprovalListComponent {
  private readonly calls = inject(TransactionCornerAPIService);
  private readonly stepUp = inject(StepUp);
  private readonly pages = inject(LumoraPages);
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly utils = inject(AppUtils);
  readonly way = inject(WayBack);
  readonly summary = inject(AccountSummary);

  readonly texts$ = loadTexts();
  readonly referenceOf = referenceOf;
  /**
   * Taken once, when the component is created. Changes have to go into this same object, because a
   * replaced one wouldn't be noticed here.
   */
  readonly state = cornerVisit.state;
  /**
   * catchError sits around the bank call alone, so a failed load is announced by tell, while
   * leaving the step-up passes as an error without a notice.
   */
  readonly orders = new Loading(() =>
    this.prove().pipe(
      switchMap(() =>
        this.calls.updateTransactions().pipe(catchError((failure: unknown) => this.tell(failure))),
      ),
      tap((items) => {
        this.state.items = items;
        // The bank has said how things stand: what it still lists can be decided.
        this.state.decision.renew();
      }),
    ),
  );

  /** Those of the tab. While the bank is asked anew, those of before, unless a decision has changed them. */
  get transactions(): readonly TransactionItem[] | undefined {
    const { items, decision, showsHistory } = this.state;
    // An empty array from the bank is truthy, so it counts as known and leads to the message for
    // an empty tab. Before there is a value, earlier items serve only if there are some, the
    // decision is unspent and the load hasn't failed.
    const isKnown = this.orders.value ?? (items.length > 0 && !decision.isSpent && !this.orders.hasFailed);
    // A pending order gives true and fits when showsHistory is false; a decided one gives false
    // and fits when it is true. Undefined brings up the loading state instead of the message for
    // an empty tab.
    return isKnown ? items.filter((item) => isPending(item) !== showsHistory) : undefined;
  }

  /**
   * The selection follows the state, so a tab chosen earlier is marked again. The template
   * compares the id with 'history', so the two must stay the same.
   */
  tabsOf({ Lbl_Pending, Lbl_History }: Texts) {
    const { showsHistory } = this.state;
    return [
      { id: 'pending', label: Lbl_Pending, selected: !showsHistory },
      { id: 'history', label: Lbl_History, selected: showsHistory },
    ];
  }

  open(item: TransactionItem): void {
    const { transactionDescription } = item.transaction;
    // Comes before the branch, so orders that lead to the bond advice are counted, too.
    this.analytics.triggerSiteCatalyst('ACTION', ...tags.opened(transactionDescription));
    // The order itself decides between review and history, not the tab that is open.
    if (waitsForBonds(item)) openBondAdvice(this.pages);
    else
      this.animation.routingService('forward', '', addressOf(isPending(item) ? 'review' : 'history', item));
  }

  /** The page keeps the way to try again. */
  private tell(failure: unknown): Observable<never> {
    // The notice needs the texts, so they are awaited first, and take(1) keeps a later emission
    // from showing it twice. The failure is then thrown on, or orders would end without knowing
    // that it failed.
    return this.texts$.pipe(
      take(1),
      switchMap((texts) => {
        this.utils.notifyError(noticeOf(failure, texts));
        return throwError(() => failure);
      }),
    );
  }

  /** Once a visit. Whoever leaves the step-up can try again. */
  private prove(): Observable<void> {
    if (this.state.isProven) return of(undefined);
    return this.stepUp.begin({ group: 'authentication', screen: 'TransactionCorner' }).pipe(
      map((isPassed) => {
        // Thrown so that the list isn't fetched and orders ends in a failure. isProven stays
        // unset, so the next try asks for the step-up again.
        if (!isPassed) throw new Error('The customer has left the step-up');
        this.state.isProven = true;
      }),
    );
  }
}
