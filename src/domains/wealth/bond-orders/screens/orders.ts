/*
 * Lists the bond orders of one account, grouped by day, with a choice of account, a status filter
 * and a keyword search. Loading the accounts sets off the rest: once they arrive, the chosen one
 * is put into the shared state and the first page of orders is requested for it. Account and
 * status are part of that request, so a change of either starts the list over, while the keyword
 * merely sifts the rows already loaded. All three live in bondOrdersRoad.state, which outlasts
 * this screen, and a tapped order is left there for the detail screen.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { EMPTY, map, type Observable, tap } from 'rxjs';
import { getDateString, now } from '#base/dates';
import { accountLabel, joined } from '#base/text';
import { lookUp } from '#base/words';
import { WayBack } from '#core/app/way-back';
import { ChoiceChips } from '#core/controls/choice-chips';
import { controls } from '#core/controls/controls';
import type { SelectorRow } from '#core/controls/list-search-selector';
import { Loading, PagedLoading } from '#core/controls/loading';
import { StorageService } from '#core/device/storage-service';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { hasReadNotices } from '../../bonds/public';
import { showBondDay } from '../../shared/bond-days';
import { BondInvestorsApi } from '../../shared/bond-investors-api';
import { BondOrdersApi } from '../../shared/bond-orders-api';
import { showNominal } from '../../shared/bond-prices';
import type { BondOrderList, BondOrderRecord, BondOrderStatus } from '../../shared/bond-records';
import { BondsApi } from '../../shared/bonds-api';
import { ChosenInvestor } from '../../shared/chosen-investor';
import { byDay, couponOf, matches, named, type OrderDay, statusOf } from '../placed-orders';
import { bondOrdersRoad, type OwnedAccount, steps } from '../road';
import { orderTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/**
 * An account with its relationship, plus what the selector needs to show it as a row.
 */
type AccountRow = OwnedAccount & SelectorRow;

/** What the customer has ordered of bonds, day by day. Back from one of them, he finds the list as he has left it. */
@Component({
  selector: 'bond-order-status',
  imports: [AsyncPipe, ChoiceChips, controls],
  template: `
    @let texts = texts$ | async;
    @let words = words$ | async;
    @let details = details$ | async;
    @let accountTexts = accountTexts$ | async;
    @if (texts && words && details && accountTexts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Orders" (back)="wayBack.leave()" />
        <main class="page-body">
          @if (accounts.value; as all) {
            @if (all.length) {
              @if (all.length > 1) {
                <div class="card">
                  <choice-row
                    [label]="accountTexts.Txt_eBondsAccountSelect_Title"
                    [options]="all"
                    [chosen]="accountIn(all)"
                    (chosenChange)="chooseAccount($event)"
                  />
                </div>
              }
              @let names = statusNames(texts);
              <choice-chips
                [label]="texts.Lbl_Status"
                [values]="names"
                [chosen]="[visit.status ? statusOf({ orderStatus: visit.status }, texts) : undefined]"
                (choose)="filterByStatus(statuses[names.indexOf($event)])"
              />
              <zorv-textbox
                [labelText]="texts.Lbl_Search"
                [value]="visit.keyword"
                (onChangeEmitter)="visit.keyword = $event"
              />
              @if (orders.value; as list) {
                @for (notice of noticesIn(texts); track notice) {
                  <notice-box [text]="notice" />
                }
                @for (group of shown; track group.day) {
                  <card-section [title]="group.day ? showBondDay(group.day) : texts.Hdr_NoDay">
                    @for (order of group.orders; track order.id) {
                      <button type="button" list-row (click)="goDetails(order)">
                        {{ order.securityCode }}
                        <small>{{ order.securityName }}</small>
                        <small>{{ couponOf(order, words, details, utils.format) }}</small>
                        <small>{{ wishOf(order, texts) }}</small>
                        <small>{{ statusOf(order, texts) }}</small>
                      </button>
                    }
                  </card-section>
                } @empty {
                  <div class="empty-list" role="status">
                    <p>{{ list.orderDetails.length ? texts.Txt_NoMatch : texts.Txt_OrderStatus_NoOrders }}</p>
                    <small
                      >{{ texts.Txt_OrderStatus_LastUpdated }} {{ getDateString(list.time, 'HH:mm') }}
                      {{ texts.Txt_OrderStatus_On }} {{ getDateString(list.time, 'DD MMM YYYY') }}</small
                    >
                  </div>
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
export class BondOrderStatusScreen {
  private readonly animation = inject(AnimationService);
  private readonly bonds = inject(BondsApi);
  private readonly investors = inject(BondInvestorsApi);
  private readonly ordersApi = inject(BondOrdersApi);
  private readonly investor = inject(ChosenInvestor);
  /**
   * These rules may be missing, which is why they are read with "?." further down; the names of
   * the bonds then stay as the bank sends them.
   */
  private readonly rules = inject(AppStore).getGlobalConfig().functionsEligible.ebonds;
  private readonly storage = inject(StorageService);
  private readonly userId = inject(AppStore).getCustomerProfile()?.activeUserId;
  private readonly tags = orderTags();
  protected readonly utils = inject(AppUtils);
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('eBondsOrderStatus_100');
  protected readonly words$ = loadTexts('eBondsOrderFacts');
  protected readonly accountTexts$ = loadTexts('eBondsAccountSelect');
  protected readonly details$ = loadTexts('eBondsOrderDetails_100');
  protected readonly couponOf = couponOf;
  protected readonly getDateString = getDateString;
  protected readonly showBondDay = showBondDay;
  protected readonly statusOf = statusOf;
  /**
   * The order counts: statusNames() gives the chip labels in the same order, and the template
   * turns a tapped label back into a status by its index. The third label, index 2, means
   * EXECUTED. Two statuses with the same text would both lead to the first of them.
   */
  protected readonly statuses: readonly BondOrderStatus[] = [
    'NEW',
    'PENDING_MODIFICATION',
    'EXECUTED',
    'CANCELLED',
    'EXPIRED',
    'REJECTED',
  ];
  /**
   * Holds account, status, keyword and the chosen order between screens. The constructor clears
   * the order and its change and leaves the filters alone, so the list comes back as it was.
   */
  protected readonly visit = bondOrdersRoad.state;

  /**
   * The first argument names the field of the reply that holds the rows, so it must match what
   * getOrderLists() returns. The template offers more as long as the reply carries a
   * nextStartIndex.
   */
  protected readonly orders = new PagedLoading('orderDetails', (next?: string) => this.getOrderLists(next));
  /** Nobody has to wait for it. */
  protected readonly day = new Loading(() => this.bonds.getDealingDay());
  /**
   * Flattens the relationships into one list of accounts: one with two accounts and another with
   * one give three rows. Each row keeps the id of its relationship, since later screens need it
   * with the account. The tap() at the end is what first loads the orders, so without accounts
   * none are requested. The template shows the choice from two rows on.
   */
  protected readonly accounts = new Loading(() =>
    this.investors.selectAccount().pipe(
      map((all) =>
        all.flatMap(({ investmentAccount, relationshipId, relationshipTitle }) =>
          investmentAccount.map((account) => ({
            ...account,
            relationshipId,
            label: accountLabel(account),
            note: relationshipTitle,
          })),
        ),
      ),
      tap((all) => this.show(this.investor.accountIn(all))),
    ),
  );

  constructor() {
    // Whoever goes back past the list finds no order as it was before he has changed it.
    Object.assign(this.visit, { order: undefined, change: undefined });
    // Recorded once for each time the screen is created, not for every reload of the list.
    this.tags.open('orders');
  }

  /**
   * Worked out anew at each reading, so a typed keyword takes effect without a request. It
   * searches the loaded pages alone; a match on a later page appears after that page has been
   * loaded. If rows were loaded but none fits, the template says Txt_NoMatch, and with no rows at
   * all Txt_OrderStatus_NoOrders.
   */
  protected get shown(): readonly OrderDay[] {
    const orders = this.orders.value?.orderDetails ?? [];
    return byDay(orders.filter((order) => matches(order, this.visit.keyword)));
  }

  /** What the dealers want investors to know today, until he has read it elsewhere. */
  protected noticesIn({ Notices }: Texts['eBondsOrderStatus_100']): readonly string[] {
    // Asked at each drawing, so notices read elsewhere in the meantime disappear. The day is still
    // undefined while it loads.
    if (hasReadNotices(this.storage, this.userId, this.day.value?.day)) return [];
    // Before the dealing day has come there are no notices, and the list does not wait for them. A
    // code for which lookUp() finds no text becomes an empty array, which flatMap() drops: two
    // codes with one text between them give one box.
    return (this.day.value?.notices ?? []).flatMap((code) => lookUp(Notices, code, '') || []);
  }

  /**
   * Finds the chosen account by its id and returns the row out of the given list. The stored
   * account may be an object from an earlier load, which the selector could not find among its
   * options by identity.
   */
  protected accountIn<Row extends AccountRow>(all: readonly Row[]): Row | undefined {
    return all.find(({ accountId }) => accountId === this.visit.account?.accountId);
  }

  /**
   * Wraps each status in a bare order, so that the chips use the same words as the rows of the
   * list.
   */
  protected statusNames(texts: Texts['eBondsOrderStatus_100']): readonly string[] {
    return this.statuses.map((orderStatus) => statusOf({ orderStatus }, texts));
  }

  /**
   * Side and nominal amount on one line. A side that the texts don't list is passed on as
   * undefined, not as its raw code.
   */
  protected wishOf(
    { orderTransactionType, securityCurrencyCode, orderQuantity }: BondOrderRecord,
    { Sides }: Texts['eBondsOrderStatus_100'],
  ): string {
    const amount = showNominal(securityCurrencyCode, orderQuantity, this.utils);
    return joined(', ', lookUp(Sides, orderTransactionType, undefined), amount);
  }

  /**
   * Tells ChosenInvestor first, so that the choice is known beyond this list, and then reloads for
   * the account.
   */
  protected chooseAccount(account: AccountRow): void {
    this.investor.choose(account);
    this.show(account);
  }

  /**
   * The account must be stored before again(), because getOrderLists() reads it from the state and
   * takes no parameter for it. In the other order the old account's list would be fetched.
   */
  private show(account?: AccountRow): void {
    this.visit.account = account;
    this.orders.again();
  }

  /** A second tap on the same shows all again. */
  protected filterByStatus(status?: BondOrderStatus): void {
    // Records the chip that was tapped, even when the tap takes the filter away.
    this.tags.filter(status ?? '');
    // With EXECUTED chosen, a tap on EXECUTED gives undefined and so all orders, while a tap on
    // EXPIRED replaces it. This has to be settled before again(), which sends the new status to
    // the bank.
    this.visit.status = status === this.visit.status ? undefined : status;
    this.orders.again();
  }

  protected goDetails(order: BondOrderRecord): void {
    this.tags.select(order.securityName);
    // Set before routing: the detail screen reads the order from the state when it is created and
    // can load no facts without it.
    this.visit.order = order;
    this.animation.routingService('forward', '', steps.order);
  }

  /**
   * Fetches one page, from the start if no index is given. Account and status are read at the time
   * of the call, so each page follows the filter then in force.
   */
  private getOrderLists(nextStartIndex?: string): Observable<BondOrderList & { readonly time: Date }> {
    const { account, status } = this.visit;
    // Without an account there is nothing to ask for; the stream ends without a value and without
    // an error.
    if (!account) return EMPTY;
    // Each reply is stamped with the time it came, which the empty list shows as its last update.
    // The names are adapted by named() here, before grouping and search, so the search and the
    // detail screen see the same names as the list.
    return this.ordersApi.viewOrderList(account.accountId, status, nextStartIndex).pipe(
      map(({ orderDetails, ...more }) => ({
        ...more,
        orderDetails: this.rules?.ISSWAPISSUENAMESUPPORT ? orderDetails.map(named) : orderDetails,
        time: now(),
      })),
    );
  }
}
