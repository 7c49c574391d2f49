/*
 * Lets the customer fill in a stock order and asks the bank to review it. The draft lives in
 * purchaseRoad.state, which other screens share, so choices made here are written straight into
 * it. Loading the form comes first: a failure or a missing agreement replaces this screen with
 * another, otherwise the choices are listed and a resumed order goes on by itself. Each change of
 * side, type or day lists the choices again. A review that comes back leads on to the review
 * screen, either directly or after a notice that he has to accept.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { catchError, filter, finalize, NEVER, tap } from 'rxjs';
import { getDateString } from '#base/dates';
import { type Day, showDay } from '#base/days';
import { showAmount, withCurrency } from '#base/money';
import { fillIn } from '#base/text';
import { LumoraPages } from '#core/app/lumora-pages';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import type { SelectorRow } from '#core/controls/list-search-selector';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import { LumoraService } from '#lumora/stores/lumora-service';
import { calendarOf } from '../../shared/calendar-options';
import { DatePicker } from '../../shared/date-picker';
import { DateStrip } from '../../shared/date-strip';
import { showReturn } from '../../shared/percent';
import type { ReviewedStockOrder, StockOrderType, StockQuote, StockSide } from '../../shared/stock-records';
import { VcStatusSheet } from '../../shared/vc-status-sheet';
import { type VcNotice, vcValidationCheck } from '../../shared/vc-validation';
import {
  faultsIn,
  hasAgreed,
  isClosed,
  orderTypesFor,
  purchasingPower,
  type StockDraft,
  type StockOrderForm,
  termsOf,
  validityDays,
  worthOf,
} from '../order';
import { OrderAccounts } from '../parts/order-accounts';
import { OrderAmounts } from '../parts/order-amounts';
import { OrderStop } from '../parts/order-stop';
import { PriceQueue } from '../parts/price-queue';
import { WatchStock } from '../parts/watch-stock';
import { StockHolders } from '../holders';
import { StockPurchases } from '../purchases';
import { addressOf, detailsAddress, purchaseRoad, steps } from '../road';
import { tradeTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

type PageTexts = Texts['TradeNow300'];

/** How many shares the customer buys or sells, at what price, until when, and with which accounts. */
@Component({
  selector: 'stock-order',
  imports: [
    AsyncPipe,
    controls,
    DatePicker,
    DateStrip,
    OrderAccounts,
    OrderAmounts,
    OrderStop,
    PriceQueue,
    TabList,
    VcStatusSheet,
    WatchStock,
  ],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body" [attr.inert]="isAsking ? '' : null">
          @if (loading.value && order.form; as form) {
            @let quote = form.quote;
            <div class="card">
              <button type="button" list-row (click)="wayBack.leadOn(detailsAddress(order))">
                {{ quote.stockName }}
                <small>{{ quote.stockCode }}</small>
                <span end>
                  {{
                    withCurrency(
                      quote.currencyCode,
                      showAmount(quote.lastTradedPrice, utils.format, quote.priceDecimals)
                    )
                  }}
                  <small>{{ showReturn(quote.percentageChange, utils.format) }}</small>
                </span>
              </button>
              <div list-row>
                <small>{{
                  quote.lastUpdateTimeStamp ? fillIn(texts.Txt_Updated, { time: timeOf(quote) }) : ''
                }}</small>
                <button end type="button" class="link" [disabled]="isRefreshing" (click)="refreshQuotation()">
                  {{ texts.Btn_Refresh }}
                </button>
              </div>
              @if (quote.bidQueue.length) {
                <button type="button" list-row icon="transfer" (click)="isQueueOpen = true">
                  {{ texts.Btn_Queue }}
                </button>
              }
              <watch-stock [stock]="quote" />
            </div>
            <notice-box kind="bad" [text]="hasNoQuote ? texts.Err_Refresh : ''" />
            @if (accountTexts$ | async; as words) {
              <notice-box [text]="holders.whyOthers(order, words)" />
            }
            @if (order.account) {
              <lumora-uiux-tab-list class="equal">
                @for (side of sides; track side) {
                  <button
                    type="button"
                    role="tab"
                    [attr.aria-selected]="order.side === side"
                    (click)="turnTo(side)"
                  >
                    {{ texts.Sides[side] }}
                  </button>
                }
              </lumora-uiux-tab-list>
              <notice-box kind="warn" [text]="isClosed(order, form) ? texts.Txt_SalesOnly : ''" />
              <div class="card">
                <choice-row
                  [label]="texts.Lbl_Type"
                  [options]="types"
                  [chosen]="chosenType"
                  (chosenChange)="chooseType($event.orderType)"
                />
                @if (days.length > 1) {
                  <div class="validity">
                    <small>{{ texts.Lbl_GoodTill }}</small>
                    <date-picker-horizontal
                      [options]="calendar"
                      (selectedDate)="chooseDay($event)"
                      (calendarClick)="isCalendarOpen = true"
                    />
                  </div>
                } @else {
                  <div list-row>
                    <small>{{ texts.Lbl_GoodTill }}</small>
                    {{ showDay(order.orderValidityDate) }}
                  </div>
                }
              </div>
              <order-amounts [order]="order" [form]="form" [isTried]="isTried" (changed)="change($event)" />
              <div class="card">
                @if (showsAmount) {
                  <zorv-label-value
                    [class.wrong]="isTooMuch(form)"
                    [labelValue]="texts.Txt_TradeInput_TradeAmount"
                    [contentValue]="utils.formatCurrencyHelper(quote.currencyCode, worthOf(order, quote))"
                  />
                }
                <zorv-label-value
                  [labelValue]="texts.Txt_TradeInput_PurchasingPower"
                  [contentValue]="
                    utils.formatCurrencyHelper(
                      quote.currencyCode,
                      purchasingPower(order.settlementAccount, form.rates)
                    )
                  "
                />
              </div>
              <notice-box kind="warn" [text]="isTooMuch(form) ? texts.Txt_TooMuch : ''" />
              <order-accounts
                [side]="order.side"
                [accounts]="form.accounts"
                [account]="order.account"
                [settlementAccount]="order.settlementAccount"
                (accountChange)="purchases.choose({ account: $event })"
                (settlementAccountChange)="order.settlementAccount = $event"
              />
            } @else {
              <p class="empty-list">{{ form.isForSalesOnly ? texts.Txt_SalesOnly : texts.Txt_NoAccount }}</p>
            }
          } @else {
            <loading-state [of]="loading" failure="" />
          }
        </main>
        @if (loading.value && order.form; as form) {
          <div class="page-actions">
            <order-stop [of]="why" />
            @if (order.account) {
              <zorv-button
                [text]="texts.Btn_Review"
                [disabled]="isClosed(order, form) || !order.settlementAccount"
                [spinnerBtn]="isAsking"
                (onTapEmitter)="goToReview()"
              />
            } @else if (!form.isForSalesOnly) {
              <zorv-button [text]="texts.Btn_OpenAccount" (onTapEmitter)="openAccount()" />
            }
          </div>
          <zorv-bottomsheet [status]="isQueueOpen" (resetContent)="isQueueOpen = false">
            <price-queue
              [selectedStockDetail]="form.quote"
              [isBusy]="isRefreshing"
              (refresh)="refreshQuotation()"
            />
          </zorv-bottomsheet>
          <zorv-bottomsheet [status]="isCalendarOpen" (resetContent)="isCalendarOpen = false">
            <h2>{{ texts.Lbl_GoodTill }}</h2>
            <date-picker [options]="calendar" (selectedDate)="chooseDay($event)" />
          </zorv-bottomsheet>
        }
        <retail-vc-validation
          [showVcStatusDrawer]="notice"
          [isEbrokerage]="true"
          [isKrqScreen]="isKrq"
          (closeVcValidationPopUp)="notice = undefined"
          (proceedNextEmitter)="showReview()"
        />
      </zorv-page>
    }
  `,
  styles: `
    [end]:not(button) {
      display: grid;
      justify-items: end;
    }

    .wrong {
      color: var(--bad);
    }

    .validity {
      padding-block: var(--space-3);
      border-top: var(--hairline) solid var(--line);
    }
  `,
})
export class StockOrderScreen {
  private readonly animation = inject(AnimationService);
  private readonly destroyed = inject(DestroyRef);
  private readonly pages = inject(LumoraPages);
  private readonly shared = inject(LumoraService);
  private readonly tags = tradeTags();
  protected readonly purchases = inject(StockPurchases);
  protected readonly utils = inject(AppUtils);
  protected readonly wayBack = inject(WayBack);
  protected readonly isKrq = inject(CommonService).isKrqFlow;
  protected readonly holders = inject(StockHolders);
  protected readonly texts$ = loadTexts('TradeNow300');
  protected readonly accountTexts$ = loadTexts('accounts');
  /**
   * Imported functions are held as fields from here on because a template can reach only members
   * of its class.
   */
  protected readonly detailsAddress = detailsAddress;
  protected readonly fillIn = fillIn;
  protected readonly isClosed = isClosed;
  protected readonly purchasingPower = purchasingPower;
  protected readonly showAmount = showAmount;
  protected readonly withCurrency = withCurrency;
  protected readonly showDay = showDay;
  protected readonly showReturn = showReturn;
  protected readonly worthOf = worthOf;
  protected readonly sides: readonly StockSide[] = ['BUY', 'SELL'];
  protected readonly order = purchaseRoad.state;
  protected types: readonly (SelectorRow & { readonly orderType: StockOrderType })[] = [];
  protected days: readonly Day[] = [];
  /**
   * Starts from an empty list so that the template has a calendar to bind before the form and the
   * texts are there.
   */
  protected calendar = calendarOf([]);
  /**
   * Kept apart from texts$ because listChoices() runs at moments when no text is being emitted,
   * such as after a change of side.
   */
  private names?: PageTexts['Types'];
  /**
   * Set by the first attempt to go on and handed to the amounts part. A change of side or type
   * clears it.
   */
  protected isTried = false;
  protected isAsking = false;
  protected isRefreshing = false;
  protected hasNoQuote = false;
  protected isQueueOpen = false;
  protected isCalendarOpen = false;
  protected notice?: VcNotice;
  /** What the bank has made of the order last. It is reviewed once he has thought of the notice. */
  private reviewed?: ReviewedStockOrder;
  protected why?: unknown;
  /**
   * The order of the steps matters. Since catchError comes before the others, it catches only what
   * fails in fetching the form. The filter has a side effect, as isAgreed() may lead to another
   * screen, and a form it holds back reaches neither the choices nor the resumed order.
   */
  protected readonly loading = new Loading(() =>
    this.purchases.form().pipe(
      catchError(() => {
        // NEVER neither emits nor completes, so the page keeps its loading state while the other
        // screen takes its place, instead of showing a failure of its own.
        this.wayBack.replace(addressOf(steps.unavailable));
        return NEVER;
      }),
      filter((form) => this.isAgreed(form)),
      tap(() => this.listChoices()),
      tap(() => this.resume()),
    ),
  );

  constructor() {
    // The way forward leads to no review of what he is about to change.
    this.order.reviewed = undefined;
    this.tags.order(this.order.side);
    // Texts and form arrive in no fixed order. Both this subscription and the loading call
    // listChoices(), which does nothing until the two are there, so whichever comes last fills the
    // lists. If the texts are emitted again, the labels follow.
    this.texts$.pipe(takeUntilDestroyed()).subscribe(({ Types }) => {
      this.names = Types;
      this.listChoices();
    });
  }

  /** Who has not agreed to what the market asks does so first. The way back from there leads to where he was. */
  private isAgreed(form: StockOrderForm): boolean {
    // A closed order passes without the agreement; the page then shows its sales-only warning and
    // keeps the review button disabled. The test on the agreement depends on the market of the
    // quoted stock.
    const isAgreed = hasAgreed(form.agreement, form.quote.stockMarket) || isClosed(this.order, form);
    // The app may have proposed the account: in the address, it would count as his choice.
    if (!isAgreed) this.wayBack.replace(addressOf(steps.agreements, { ...this.order, account: undefined }));
    return isAgreed;
  }

  private resume(): void {
    // The flag is set by a screen that sent him back after settling what stood in the way, as the
    // knowledge screen does. It is cleared whether or not a review was sent, so that a later visit
    // waits for his tap.
    if (this.order.isResumed) this.goToReview(true);
    this.order.isResumed = false;
  }

  /** They depend on the market, the side and the type. */
  private listChoices(): void {
    const { form, side, orderType, orderValidityDate } = this.order;
    const { names } = this;
    // Not an error, but the usual state while either the form or the texts are still on their way.
    // The later arrival calls again.
    if (!form || !names) return;
    const rule = this.purchases.ruleOf(form.quote);
    // Rebuilt as new objects on each call, so a row must be recognised by its orderType and not by
    // identity.
    this.types = orderTypesFor(rule, side).map((type) => ({
      orderType: type,
      label: names[type].Name,
      note: names[type].About,
    }));
    // Follows the type that is in the order now, so the order has to be changed before this runs.
    // With a single day the template shows the order's validity date as a plain row; from two days
    // on it offers the strip and the calendar.
    this.days = validityDays(rule, orderType, form);
    this.calendar = calendarOf(this.days, orderValidityDate);
  }

  protected get chosenType() {
    // Looked up on each read rather than stored, because listChoices() replaces the rows. It is
    // undefined until the rows are listed, or when the order's type isn't among them.
    return this.types.find(({ orderType }) => orderType === this.order.orderType);
  }

  /** What the market's price comes to is known afterwards only. */
  protected get showsAmount(): boolean {
    // Either one is enough: a type with a price of its own or a stop-loss has a figure from which
    // the amount can be shown beforehand.
    const { isPriced, isStopLoss } = termsOf[this.order.orderType];
    return isPriced || isStopLoss;
  }

  protected timeOf({ lastUpdateTimeStamp }: StockQuote): string {
    return getDateString(lastUpdateTimeStamp, 'HH:mm');
  }

  protected isTooMuch(form: StockOrderForm): boolean {
    // Drives the red amount and the warning only. goToReview() doesn't stop for this fault.
    return faultsIn(this.order, form).amount !== undefined;
  }

  protected change(change: Partial<StockDraft>): void {
    // Writes into the shared object instead of replacing it, since purchaseRoad.state and this
    // screen must go on holding the same order. The choices aren't listed again, so a field they
    // depend on has to go through turnTo(), chooseType() or chooseDay().
    Object.assign(this.order, change);
  }

  protected turnTo(side: StockSide): void {
    // Goes through the purchases service rather than setting the side here, as the type and the
    // account do too. It has to come before beginAnew(), which lists the types for the side found
    // in the order.
    this.purchases.choose({ side });
    this.beginAnew();
  }

  protected chooseType(orderType: StockOrderType): void {
    this.purchases.choose({ orderType });
    this.beginAnew();
  }

  protected chooseDay(day: Day): void {
    // The strip on the page and the calendar in the sheet both end up here. Closing the sheet
    // changes nothing when the day came from the strip.
    this.isCalendarOpen = false;
    this.order.orderValidityDate = day;
    // Builds the calendar again around the new day, so that the strip and the sheet agree on which
    // one is chosen.
    this.listChoices();
  }

  /** What is missing now isn't wrong yet. */
  private beginAnew(): void {
    // Another side or type may ask for other fields. Without this reset, an earlier attempt would
    // have the new empty ones count as tried at once.
    this.isTried = false;
    this.listChoices();
  }

  protected refreshQuotation(): void {
    this.isRefreshing = true;
    // Takes down the message of the last failure, so that one shown afterwards belongs to this
    // attempt.
    this.hasNoQuote = false;
    // The emitted value isn't used here: the template reads the quote from the form in the shared
    // order. The busy flag falls in finalize, which runs on success, on failure and when the
    // screen is destroyed.
    this.purchases
      .renewQuote()
      .pipe(
        finalize(() => (this.isRefreshing = false)),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe({
        error: () => {
          // The message stands on the page, under the sheet from which he may have refreshed.
          // Closing the sheet brings it into view.
          this.isQueueOpen = false;
          this.hasNoQuote = true;
        },
      });
  }

  /** Who has an account already adds the market to it. */
  protected openAccount(): void {
    this.pages.navigateWithDeeplink('LUMORA_EBROKERAGEAOP');
  }

  /**
   * Whether his account can pay is for the bank to say, with the fees. Who goes on after a refusal reads of the next one on
   * a screen of its own.
   */
  protected goToReview(isResumed = false): void {
    const { order } = this;
    // Set before any check, so that an attempt stopped by a fault still makes the amounts part
    // treat its fields as tried.
    this.isTried = true;
    this.why = undefined;
    // A second tap while the bank is being asked sends nothing more. Without a form there is
    // nothing to check the order against.
    if (this.isAsking || !order.form) return;
    // The amount fault is left out on purpose, as the bank decides on that. So an order that shows
    // the warning of being too much is still sent, while one with a fault in its quantity stops
    // here without a request.
    const { side, price, stopLossPrice, quantity } = faultsIn(order, order.form);
    if (side || price || stopLossPrice || quantity) return;
    this.isAsking = true;
    this.purchases
      .review()
      .pipe(
        finalize(() => (this.isAsking = false)),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe({
        next: (reviewed) => {
          // Held on the screen first. While a notice is open the shared order has no review, and
          // showReview() puts this one there once he proceeds. An empty answer that raises no
          // notice leads nowhere, and he stays on the form.
          this.reviewed = reviewed;
          this.notice = this.noticeFor(reviewed);
          // He may close it and change the order: the way forward leads to no review until he goes on.
          if (this.notice) order.reviewed = undefined;
          else if (reviewed) this.showReview();
        },
        error: (why: unknown) => {
          if (isResumed) {
            // The shared order carries the refusal to the next screen, so it must be set before
            // the navigation. When he tapped the button himself, the reason is shown above it and
            // he can change the order at once.
            order.refusal = why;
            this.animation.routingService('forward', '', addressOf(steps.stopped));
          } else this.why = why;
        },
      });
  }

  /** He may have asked not to see it again. */
  private noticeFor(reviewed: ReviewedStockOrder | undefined): VcNotice | undefined {
    // Checked before the notice is worked out, so a customer who opted out goes straight on and no
    // tag is sent for him.
    if (this.shared.getValue('DoNotShowScaAgain')) return undefined;
    // The side counts as well as the status, so the same customer may get a notice for one side
    // and none for the other. The tag is sent only when there is one to show.
    const notice = vcValidationCheck('ebrokerage', this.order.side, reviewed?.vcStatus);
    if (notice) this.tags.careAsked();
    return notice;
  }

  protected showReview(): void {
    // Reached directly when there is no notice, or from the notice when he proceeds. In the second
    // case the shared review was emptied before, so it has to be put back before the review screen
    // opens.
    this.order.reviewed = this.reviewed;
    this.animation.routingService('forward', '', addressOf(steps.review));
  }
}
