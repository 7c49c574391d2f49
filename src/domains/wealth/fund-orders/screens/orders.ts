/*
 * Lists fund orders for one account, split into one-time and monthly, and opens a single order in
 * a sheet. Loading the accounts sets off the rest: the rows are built, turnTo picks an account,
 * and showDates asks for the orders. The request is put together from the fields account, when,
 * kind, dates and investmentType at the moment it is made. Whoever changes one of them must do so
 * before calling orders.again(). The keyword is different: it filters what has been loaded and
 * causes no request.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { EMPTY, map, type Observable } from 'rxjs';
import { showDay, today } from '#base/days';
import { fillIn, holdsWords } from '#base/text';
import { foremost } from '#base/told';
import { lookUp } from '#base/words';
import { FeatureLinks } from '#business/feature-links';
import { WayBack } from '#core/app/way-back';
import { ChoiceChips } from '#core/controls/choice-chips';
import { controls } from '#core/controls/controls';
import { loadingByAddress, PagedLoading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AppStore } from '#core/stores/app-store';
import { isSameAccount } from '#core/stores/customer-profile';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import { ChosenInvestor } from '../../shared/chosen-investor';
import { DateRangePicker, type DateSpan } from '../../shared/date-range-picker';
import { fundAccountsOf, orderAccountFor } from '../../shared/fund-accounts';
import { FundInvestorsApi } from '../../shared/fund-investors-api';
import { FundOrdersApi } from '../../shared/fund-orders-api';
import type {
  FundAccount,
  FundOrderWish,
  FundRelationship,
  PlacedFundOrder,
  PlacedFundOrders,
} from '../../shared/fund-records';
import { LastFundOrder } from '../../shared/last-fund-order';
import { OrderFacts } from '../parts/order-facts';
import { loadTexts, type Texts } from '../texts';

type Words = Texts['mfOrderDetails200'];

/**
 * `when` goes into the request as it is, and `label` is the key of the tab's text.
 */
const tabs = [
  { when: 'ONE_TIME', label: 'Link_mfOrderDetails_OneTime' },
  { when: 'MONTHLY', label: 'Link_mfOrderDetails_Monthly' },
] as const;

/**
 * The places must match kindNames in the template, which lists all, buy and sell in this order. A
 * tap on the third chip gives index 2, and kinds[2] is 'SELL'. The first place is undefined, so
 * that no group is sent. As the index is found by the text of the chip, the three texts have to
 * differ.
 */
const kinds = [undefined, 'BUY', 'SELL'] as const;

/**
 * Brings an account into the shape that the choice row takes. The accountId stays with it for the
 * requests and for finding the row again.
 */
const rowOf = ({ accountId, accountName, displayAccountNumber }: FundAccount) => ({
  accountId,
  label: accountName,
  note: displayAccountNumber,
});

type AccountRow = ReturnType<typeof rowOf>;

/** What the customer has ordered of funds, at once and month by month. */
@Component({
  selector: 'fund-order-list',
  imports: [AsyncPipe, ChoiceChips, controls, DateRangePicker, OrderFacts, TabList],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Orders" (back)="wayBack.leave()" />
        <main class="page-body">
          @if (accounts.value; as all) {
            @if (account) {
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
                @for (tab of tabs; track tab.when) {
                  <button
                    type="button"
                    role="tab"
                    [attr.aria-selected]="tab.when === when"
                    (click)="turnTo(tab.when)"
                  >
                    {{ texts[tab.label] }}
                  </button>
                }
              </lumora-uiux-tab-list>
              @let kindNames = [texts.Txt_Kinds.ALL, texts.Txt_Kinds.BUY, texts.Txt_Kinds.SELL];
              <choice-chips
                [label]="texts.Lbl_Kinds"
                [values]="kindNames"
                [chosen]="[kindNames[kind]]"
                (choose)="kind = kindNames.indexOf($event); orders.again()"
              />
              <div class="card">
                <button type="button" list-row icon="calendar" (click)="chooseDates()">
                  {{ datesIn(texts) }}
                </button>
              </div>
              <zorv-textbox
                [labelText]="texts.Lbl_Search"
                [value]="keyword"
                (onChangeEmitter)="keyword = $event"
              />
              @if (orders.value; as list) {
                @if (shown.length) {
                  <div class="card">
                    @for (order of shown; track order.orderReferenceNumber) {
                      <button type="button" list-row (click)="gotoMfOrderDetail(order)">
                        {{ order.fundName }}
                        <small>{{ lineOf(order, texts) }}</small>
                        <span end>
                          {{ utils.formatCurrencyHelper(order.fundCurrencyCode, order.transactionAmount) }}
                        </span>
                      </button>
                    }
                  </div>
                } @else {
                  <p class="empty-list" role="status">
                    {{ list.orderDetails.length ? texts.Txt_NoMatch : texts.Txt_None }}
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
              <div class="card">
                @if (when === 'MONTHLY' && shown.length) {
                  <button type="button" list-row icon="calendar" (click)="openPlans()">
                    {{ texts.Btn_Plans }}
                  </button>
                }
                <button type="button" list-row icon="account" (click)="openAccount()">
                  {{ texts.Btn_Account }}
                </button>
              </div>
            } @else {
              <p class="empty-list">{{ texts.Txt_NoAccount }}</p>
            }
          } @else {
            <loading-state [of]="accounts" [failure]="texts.Err_Load" />
          }
        </main>
        <zorv-bottomsheet [status]="isChoosingDates" (resetContent)="isChoosingDates = false">
          <h2>{{ texts.Btn_Dates }}</h2>
          <date-range-picker
            #span
            [title]="texts.Btn_Dates"
            [startDatePlaceholder]="texts.Lbl_From"
            [endDatePlaceholder]="texts.Lbl_To"
            [options]="when === 'ONE_TIME' ? untilToday : anyDay"
            [value]="typed"
          />
          <zorv-button [text]="texts.Btn_Show" (onTapEmitter)="showDates(span.value)" />
          <zorv-button quiet [text]="texts.Btn_AllDates" (onTapEmitter)="showDates({})" />
        </zorv-bottomsheet>
        <zorv-bottomsheet [status]="showMfOrderDetailsBS" (resetContent)="showMfOrderDetailsBS = false">
          @if (opened) {
            <order-facts [order]="opened" />
          }
        </zorv-bottomsheet>
      </zorv-page>
    }
  `,
  styles: `
    span {
      font-variant-numeric: tabular-nums;
      font-weight: 600;
    }
  `,
})
export class MfOrderDetailsListComponent {
  private readonly investors = inject(FundInvestorsApi);
  private readonly ordersApi = inject(FundOrdersApi);
  private readonly features = inject(FeatureLinks);
  private readonly investor = inject(ChosenInvestor);
  private readonly lastOrder = inject(LastFundOrder);
  private readonly profile = inject(AppStore).getCustomerProfile();
  protected readonly utils = inject(AppUtils);
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('mfOrderDetails200');
  /**
   * Bounds the picker for one-time orders. The day is taken once, when the screen is made.
   */
  protected readonly untilToday = { rangeMaxDate: today() };
  /** Plans go by the day on which they buy next. */
  protected readonly anyDay = {};
  protected readonly tabs = tabs;

  /** Such as "MONEY_MARKET", for whoever wants to see the orders of these alone. */
  private investmentType?: string;
  /**
   * The chosen investor's relationships stand first and then again among all, so a search from the
   * front meets them before the others.
   */
  private relationships: readonly FundRelationship[] = [];
  protected account?: AccountRow;
  /**
   * Read once, when the screen is made, so that a customer who left through openPlans begins with
   * the monthly tab again. It needs lastOrder, which therefore has to be declared further up.
   */
  protected when: FundOrderWish['searchByOneTimeOrMonthly'] = this.lastOrder.takeIsPlan()
    ? 'MONTHLY'
    : 'ONE_TIME';
  /** Its place among `kinds`. */
  protected kind = 0;
  /** Empty: all. */
  protected dates: DateSpan = {};
  /** From where he begins to choose others. */
  protected typed = this.dates;
  protected keyword = '';
  protected isChoosingDates = false;
  protected showMfOrderDetailsBS = false;
  /**
   * Stays set when the sheet closes; the next order tapped replaces it.
   */
  protected opened?: PlacedFundOrder;

  /**
   * Fetches page by page. The first request goes without `next`; the later ones take it from the
   * reply, and the button for more shows as long as the list has a nextStartIndex.
   */
  protected readonly orders = new PagedLoading('orderDetails', (next?: string) =>
    this.mfOrderDetailAPI(next),
  );
  /**
   * Runs with the query of the address, which can change while the page shows. The steps in the
   * inner map depend on their order: turnTo reads the relationships and, through showDates, starts
   * a request that reads investmentType, so both are set before it.
   */
  protected readonly accounts = loadingByAddress((address) =>
    this.investors.getRelationships().pipe(
      map((reply) => reply.relationships),
      map((all) => {
        const rows = fundAccountsOf(all).map(rowOf);
        this.relationships = [...all.filter(this.investor.isChosen), ...all];
        // A query without the parameter gives null, which becomes undefined here to fit the
        // optional field.
        this.investmentType = address.get('investmentType') ?? undefined;
        // Without this, turnTo would prefer the row of the earlier load to the investor chosen
        // since.
        this.account = undefined;
        // The rows are handed over because accounts.value cannot hold them before this map has
        // returned.
        this.turnTo(this.when, rows);
        return rows;
      }),
    ),
  );

  /**
   * Worked out anew at each reading, from the pages loaded so far. A match on a later page shows
   * up once that page has been fetched. Name and code are joined, so the customer can type either.
   * When nothing is left, the template looks at the unfiltered list to tell "no match" from "no
   * orders".
   */
  protected get shown(): readonly PlacedFundOrder[] {
    return (this.orders.value?.orderDetails ?? []).filter(({ fundName, fundCode }) =>
      holdsWords(`${fundName} ${fundCode}`, this.keyword),
    );
  }

  /**
   * Names the span only when both ends are set; otherwise the button carries its general label.
   */
  protected datesIn({ Btn_Dates, Txt_Dates }: Words): string {
    const { start, end } = this.dates;
    return start && end ? fillIn(Txt_Dates, { from: showDay(start), to: showDay(end) }) : Btn_Dates;
  }

  /**
   * The status picks the sentence and OTHER serves for a status without one. Group and day are
   * then filled in. An order without a group is named by the text for OTHER.
   */
  protected lineOf(order: PlacedFundOrder, { Txt_Groups, Txt_Lines }: Words): string {
    const { transactionGroup, orderStatus, orderDate } = order;
    return fillIn(lookUp(Txt_Lines, orderStatus, Txt_Lines.OTHER), {
      group: Txt_Groups[transactionGroup ?? 'OTHER'],
      date: showDay(orderDate),
    });
  }

  /**
   * Keeps tab, kind and dates, and lets the shared investor follow. The account must be set first,
   * since the new request reads it.
   */
  protected chooseAccount(account: AccountRow): void {
    this.account = account;
    this.investor.choose(account);
    this.orders.again();
  }

  /** The dates of orders say nothing of plans, and both can have accounts of their own. */
  protected turnTo(when: typeof this.when, accounts = this.accounts.value): void {
    const half = when === 'MONTHLY' ? 'monthly' : 'once';
    // Starts from the account on show, or else from the investor's. The ids may be of different
    // sorts, so the profile helps to compare them.
    const shown =
      this.account ??
      accounts?.find(({ accountId }) => isSameAccount(this.profile, accountId, this.investor.accountId));
    // Asks which account suits this half, given the one on show. There may be none, and the empty
    // object keeps the destructuring from failing then.
    const { accountId: best } = orderAccountFor(this.relationships, half, shown?.accountId) ?? {};
    // Takes the suitable account if it has a row, then the one on show, then the foremost. Say "a"
    // is on show and the customer turns to monthly: if "b" is found for plans, its row is taken;
    // if nothing is found, "a" stays. Without rows the account ends up undefined, and the template
    // says that there is none.
    this.account = accounts?.find(({ accountId }) => accountId === best) ?? shown ?? foremost(accounts);
    this.when = when;
    // Has to come last: it clears the dates and starts the request, which reads the account and
    // the half set above.
    this.showDates({});
  }

  protected chooseDates(): void {
    // A copy, so that the picker starts from the dates in force without sharing their object. They
    // change in showDates alone.
    this.typed = { ...this.dates };
    this.isChoosingDates = true;
  }

  /**
   * Serves both buttons of the sheet as well as turnTo. An empty span lifts the limits, and the
   * list is asked for again even if the dates are the same.
   */
  protected showDates(dates: DateSpan): void {
    this.dates = dates;
    this.isChoosingDates = false;
    this.orders.again();
  }

  protected gotoMfOrderDetail(order: PlacedFundOrder): void {
    // Set before the sheet opens, as order-facts requires an order and is drawn only when there is
    // one.
    this.opened = order;
    this.showMfOrderDetailsBS = true;
  }

  /** There he can change them, and stop them. Back here, he finds them again. */
  protected openPlans(): void {
    // Noted before leaving, because the next instance of this screen reads it while it is being
    // made.
    this.lastOrder.beginWithPlans();
    void this.features.open('VIEWRSP');
  }

  protected openAccount(): void {
    this.wayBack.leadOn('fund-orders/account');
  }

  private mfOrderDetailAPI(nextStartIndex?: string): Observable<PlacedFundOrders> {
    // Without an account there is nobody to ask for. EMPTY completes without a value, and no
    // request goes out.
    if (!this.account) return EMPTY;
    // Fields left undefined do not narrow the search. With the second chip, the monthly tab and no
    // dates, the group is 'BUY', the half 'MONTHLY', and both dates are undefined.
    const wish: FundOrderWish = {
      searchByMutualFundAccountId: this.account.accountId,
      searchByOneTimeOrMonthly: this.when,
      searchByAssetType: this.investmentType,
      nextStartIndex,
      searchByTransactionGroup: kinds[this.kind],
      searchByOrderStartDate: this.dates.start,
      searchByOrderEndDate: this.dates.end,
    };
    return this.ordersApi.mfListOfOrders(wish);
  }
}
