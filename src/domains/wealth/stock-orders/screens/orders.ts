/*
 * Lists the customer's share orders for one account, by kind, group of statuses and keyword, page
 * by page. The accounts load first and pick the account shown, and that starts the orders. Kind,
 * filter, keyword and opened order live in the state of ordersRoad, which is why the list comes
 * back as it was left; the account is a field of the screen. Each change follows one pattern:
 * write the new value, then call orders.again(), which leads to list() reading the values afresh.
 * Writing after that call would ask for the old choice.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { EMPTY, map, type Observable, switchMap, tap, timer } from 'rxjs';
import { showDay } from '#base/days';
import { joined } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { ChoiceChips } from '#core/controls/choice-chips';
import { controls } from '#core/controls/controls';
import { Loading, PagedLoading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import { ChosenInvestor } from '../../shared/chosen-investor';
import { StockAccountsApi } from '../../shared/stock-accounts-api';
import { StockOrdersApi } from '../../shared/stock-orders-api';
import {
  type BrokerageAccount,
  type OrderKind,
  type StockOrderList,
  type StockOrderRecord,
  type StockOrderStatus,
} from '../../shared/stock-records';
import { orderStatusRules, statusOf, summaryOf } from '../placed-orders';
import { ordersRoad, steps } from '../road';
import { loadTexts, type Texts } from '../texts';

/**
 * Serves two readers: the row of choices shows label and note, while the ids travel along for
 * ChosenInvestor and for the request of the orders.
 */
const rowOf = ({ accountId, accountName, displayAccountNumber, relationshipId }: BrokerageAccount) => ({
  accountId,
  relationshipId,
  label: accountName,
  note: displayAccountNumber,
});

/** Milliseconds without a key until what is typed counts as a word. */
const pause = 300;

type AccountRow = ReturnType<typeof rowOf>;

/** What the customer has ordered of shares. Back from one of them, he finds the list as he has left it. */
@Component({
  selector: 'stock-trade-status',
  imports: [AsyncPipe, ChoiceChips, controls, TabList],
  template: `
    @let texts = texts$ | async;
    @let words = words$ | async;
    @if (texts && words) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Orders" (back)="wayBack.leave()" />
        <main class="page-body">
          @if (accounts.value; as all) {
            @if (all.length) {
              @if (all.length > 1) {
                <div class="card">
                  <choice-row
                    [label]="texts.Lbl_Account"
                    [options]="all"
                    [chosen]="account"
                    (chosenChange)="chooseAccount($event)"
                  />
                </div>
              }
              <lumora-uiux-tab-list class="equal">
                @for (kind of kinds; track kind) {
                  <button
                    type="button"
                    role="tab"
                    [attr.aria-selected]="kind === shownKind"
                    (click)="turnTo(kind)"
                  >
                    {{ texts.Tabs[kind] }}
                  </button>
                }
              </lumora-uiux-tab-list>
              @let groups = orderStatusRules[shownKind];
              @let names = namesOf(groups, words);
              <choice-chips
                [label]="texts.Lbl_Status"
                [values]="[texts.Txt_All].concat(names)"
                [chosen]="visit.statusCodes ? namesOf([visit.statusCodes], words) : [texts.Txt_All]"
                (choose)="applyFilter(groups[names.indexOf($event)])"
              />
              <zorv-textbox
                [labelText]="texts.Lbl_Search"
                [value]="visit.keyword"
                (onChangeEmitter)="seek($event)"
              />
              @if (orders.value; as list) {
                @if (list.orderDetails.length) {
                  <div class="card">
                    @for (order of list.orderDetails; track order.orderReferenceNumber) {
                      <button type="button" list-row (click)="goDetails(order)">
                        {{ order.stockName }}
                        <small>{{ summaryOf(order, words, utils.format) }}</small>
                        <small>{{ noteOf(order, words) }}</small>
                      </button>
                    }
                  </div>
                } @else {
                  <p class="empty-list" role="status">
                    {{ visit.keyword.trim() ? texts.Txt_NoMatch : texts.Txt_NoOrders }}
                  </p>
                }
                @if (list.nextStartIndex) {
                  <zorv-button
                    quiet
                    class="shows-more"
                    [text]="texts.Btn_More"
                    [spinnerBtn]="orders.isLoadingMore"
                    (onTapEmitter)="orders.loadMore()"
                  />
                }
              } @else {
                <loading-state [of]="orders" [failure]="texts.Err_Load" />
              }
            } @else {
              <p class="empty-list">{{ texts.Txt_NoAccount }}</p>
            }
          } @else {
            <loading-state [of]="accounts" [failure]="texts.Err_Load" />
          }
        </main>
      </zorv-page>
    }
  `,
})
export class TradeStatusComponent {
  private readonly animation = inject(AnimationService);
  private readonly accountsApi = inject(StockAccountsApi);
  private readonly ordersApi = inject(StockOrdersApi);
  private readonly investor = inject(ChosenInvestor);
  protected readonly utils = inject(AppUtils);
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('TradeStatus200');
  /**
   * The words of the detail screen, because summaryOf and statusOf take theirs from there. The
   * page waits for both sets.
   */
  protected readonly words$ = loadTexts('TradeStatus250');
  protected readonly orderStatusRules = orderStatusRules;
  protected readonly summaryOf = summaryOf;
  protected readonly kinds: readonly OrderKind[] = ['current', 'past'];
  protected readonly visit = ordersRoad.state;
  /**
   * Missing until the accounts have loaded, and list() asks for nothing as long as it is.
   */
  protected account?: AccountRow;
  /** Among which stands the order that has led him here. */
  private readonly wantedKind = inject(ActivatedRoute).snapshot.queryParamMap.get('kind');

  /**
   * Stands above accounts, whose loading calls show() and through it orders.again(). The next
   * index is undefined for the first page.
   */
  protected readonly orders = new PagedLoading('orderDetails', (next?: string) => this.list(next));
  /**
   * Picking the account is a side effect of loading, so loading the accounts again also sets the
   * account and starts the orders anew.
   */
  protected readonly accounts = new Loading(() =>
    this.accountsApi.getBrokerageEquitySettlementAccounts().pipe(
      map((reply) => reply.brokerageAccounts.map(rowOf)),
      tap((all) => this.show(this.investor.accountIn(all))),
    ),
  );

  protected get shownKind(): OrderKind {
    // A tab that he has turned to wins over the address: with kind=past there and "current" in the
    // visit, "current" shows. Without a choice, only the exact word "past" opens the past orders,
    // and anything else the current ones.
    return this.visit.kind ?? (this.wantedKind === 'past' ? 'past' : 'current');
  }

  constructor() {
    // Whoever goes back past the list finds no order as it was before he has changed it.
    Object.assign(this.visit, { order: undefined, change: undefined });
  }

  /**
   * Gives one name for each group, that of its first status. The template finds the chosen group
   * by the place of its name, so names and groups must stay in step: for "current", the name of
   * PROCESSING is at 2, and groups[2] is PROCESSING with PNO. Txt_All isn't among the names, so
   * indexOf gives -1, groups[-1] is undefined, and the filter is cleared.
   */
  protected namesOf(
    groups: readonly (readonly StockOrderStatus[])[],
    { Statuses }: Texts['TradeStatus250'],
  ): string[] {
    return groups.flatMap(([first]) => (first ? Statuses[first] : []));
  }

  protected noteOf(order: StockOrderRecord, words: Texts['TradeStatus250']): string {
    // The date is formatted only where the order has one, since showDay needs a day.
    return joined(' · ', statusOf(order, words), order.orderDate && showDay(order.orderDate));
  }

  protected chooseAccount(account: AccountRow): void {
    // The choice is handed to the investor as well, who is asked for the account whenever the
    // accounts load.
    this.investor.choose(account);
    this.show(account);
  }

  private show(account?: AccountRow): void {
    // Set before again(), as list() takes the account from this field. Filter and keyword stay in
    // force for the new account.
    this.account = account;
    this.orders.again();
  }

  protected seek(keyword: string): void {
    // Kept as typed, spaces included. The wait for a pause in typing is in list(), not here.
    this.visit.keyword = keyword;
    this.orders.again();
  }

  protected turnTo(kind: OrderKind): void {
    this.visit.kind = kind;
    // Called without statuses, because a group of one kind means nothing in the other. The keyword
    // stays, and turning to the tab that is already open clears the filter too.
    this.applyFilter();
  }

  protected applyFilter(statusCodes?: readonly StockOrderStatus[]): void {
    // Undefined stands for all orders and makes the chip Txt_All the chosen one.
    this.visit.statusCodes = statusCodes;
    this.orders.again();
  }

  protected goDetails(order: StockOrderRecord): void {
    // Has to be there before the detail screen opens, which shows nothing without an order.
    this.visit.order = order;
    this.animation.routingService('forward', '', steps.order);
  }

  private list(nextStartIndex?: string): Observable<StockOrderList> {
    const { statusCodes, keyword } = this.visit;
    // Completes without a value, so no request goes out before an account is known.
    if (!this.account) return EMPTY;
    // Fixed before the pause, so the request goes to the account and kind that were shown when it
    // was asked for, even if either changes meanwhile.
    const [kind, { accountId }] = [this.shownKind, this.account];
    const wanted = { statusCodes, keyword, nextStartIndex };
    // With a keyword the request leaves after 300 milliseconds, without one after 0. Whoever
    // unsubscribes during the pause prevents the request altogether. The timer fires once, so each
    // call makes at most one request; further pages of a search wait as well.
    return timer(keyword ? pause : 0).pipe(
      switchMap(() =>
        kind === 'current'
          ? this.ordersApi.getStockTradeList(accountId, wanted)
          : this.ordersApi.consumerInvestments(accountId, wanted),
      ),
    );
  }
}
