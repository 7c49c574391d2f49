/*
 * Lets the customer type a new price and quantity for an open order and has the bank check them
 * before the review. What he types is kept as text in the change on ordersRoad, so it outlives
 * this screen, while the form of the order is loaded here. Out of both, draftOf makes the draft on
 * which the faults, the steps and the way forward all rest. The reply is stored beside its draft
 * in the change, where the screen of the review finds it. The order and the change must be on the
 * road already, or the page stays empty.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize, map, type Observable } from 'rxjs';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { StockOrdersApi } from '../../shared/stock-orders-api';
import { codeBeside, showCount } from '../../shared/stock-lines';
import type { StockOrderRecord } from '../../shared/stock-records';
import { type StockDraft, StockOrderForms, termsOf } from '../../stock-trade/public';
import {
  canReview,
  draftOf,
  faultsOf,
  type OrderBefore,
  orderBefore,
  stepped,
  wishOf,
} from '../order-change';
import { StockLastPrice } from '../parts/last-price';
import { hear, type OrderChange, ordersRoad, steps } from '../road';
import { loadTexts, type Texts } from '../texts';

/** What the customer changes of an order that waits. */
@Component({
  selector: 'stock-modify-input',
  imports: [AsyncPipe, controls, StockLastPrice],
  template: `
    @let texts = texts$ | async;
    @let order = visit.order;
    @let change = visit.change;
    @if (texts && order && change) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Change" />
        <main class="page-body" [attr.inert]="isAsking ? '' : null">
          @if (before.value; as before) {
            @let draft = draftOf(before, change.typed, utils.format);
            @let faults = faultsOf(draft, before, texts, utils.format);
            <div class="card">
              <div list-row>
                {{ order.stockName }}
                <small>{{ codeBeside(order) }}</small>
              </div>
              <stock-last-price [stock]="order" />
            </div>
            @if (termsOf[draft.orderType].isPriced) {
              <zorv-textbox
                valueType="amount"
                [digitLength]="order.typedDecimals"
                [labelText]="texts.Txt_ModifyTradeInput_Price"
                [currencySymbol]="order.currencyCode"
                [value]="change.typed.price"
                [errorText]="faults.price ?? ''"
                (onChangeEmitter)="change.typed = { price: $event, quantity: change.typed.quantity }"
              />
            }
            <div class="quantity">
              <zorv-textbox
                valueType="amount"
                [decimalFormat]="false"
                [labelText]="texts.Lbl_Quantity"
                [value]="change.typed.quantity"
                [errorText]="faults.quantity ?? ''"
                (onChangeEmitter)="change.typed = { price: change.typed.price, quantity: $event }"
              />
              <zorv-circlebtn [a11yAria]="texts.Btn_Less" (r47ActionClick)="step(change, before, draft, -1)">
                −
              </zorv-circlebtn>
              <zorv-circlebtn [a11yAria]="texts.Btn_More" (r47ActionClick)="step(change, before, draft, 1)">
                +
              </zorv-circlebtn>
            </div>
          } @else {
            <loading-state [of]="before" [failure]="texts.Err_Load" />
          }
        </main>
        @if (before.value; as before) {
          @let draft = draftOf(before, change.typed, utils.format);
          <div class="page-actions">
            <notice-box kind="bad" [text]="error" />
            <zorv-button
              [text]="texts.Txt_ModifyTradeInput_Proceed"
              [disabled]="!canReview(before, draft)"
              [spinnerBtn]="isAsking"
              (onTapEmitter)="gotoModifyTrade(order, change, draft, texts)"
            />
          </div>
        }
      </zorv-page>
    }
  `,
  styles: `
    .quantity {
      display: flex;
      align-items: flex-start;
      gap: var(--space-2);
    }

    .quantity zorv-textbox {
      flex: 1;
      min-width: 0;
    }
  `,
})
export class ModifyOrderInputComponent {
  private readonly animation = inject(AnimationService);
  private readonly destroyed = inject(DestroyRef);
  private readonly forms = inject(StockOrderForms);
  private readonly stocks = inject(StockOrdersApi);
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('ModifyTrade200');
  protected readonly canReview = canReview;
  protected readonly codeBeside = codeBeside;
  protected readonly draftOf = draftOf;
  protected readonly faultsOf = faultsOf;
  protected readonly termsOf = termsOf;
  protected readonly visit = ordersRoad.state;
  /**
   * Stands below forms and visit because load reads both, and fields are filled from top to
   * bottom.
   */
  protected readonly before = new Loading(() => this.load());
  /**
   * While true, the page's body is inert, so the draft can't change under a request that is on its
   * way.
   */
  protected isAsking = false;
  protected error = '';

  constructor() {
    // The way forward leads to no review of what he is about to change.
    if (this.visit.change) this.visit.change.reviewed = undefined;
  }

  /**
   * Counts from the draft, not from the text in the box. Where stepped gives no quantity, what he
   * has typed stays. The result is written back as formatted text, as if he had typed it, and the
   * price is carried over untouched.
   */
  protected step(change: OrderChange, { form }: OrderBefore, draft: StockDraft, direction: 1 | -1): void {
    const quantity = stepped(draft, form, direction);
    if (quantity) change.typed = { ...change.typed, quantity: showCount(quantity, this.utils) };
  }

  protected gotoModifyTrade(
    order: StockOrderRecord,
    change: OrderChange,
    draft: StockDraft,
    texts: Texts['ModifyTrade200'],
  ): void {
    // A second tap while the bank is still being asked does nothing.
    if (this.isAsking) return;
    this.isAsking = true;
    this.error = '';
    // Leaving the screen ends the subscription, so a late reply neither stores a review nor moves
    // the customer on. finalize runs after a reply, a failure and a departure alike, so isAsking
    // can't stay true once the request is over.
    this.stocks
      .brokerageEquityOrderPreprocessUpdate(order, wishOf(order, draft))
      .pipe(
        finalize(() => (this.isAsking = false)),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe({
        next: (reply) => {
          // Keeps the very draft that was sent, so that the review matches the reply even if the
          // typed text changes later. It has to be stored before the next screen opens.
          change.reviewed = { draft, reply };
          this.animation.routingService('forward', '', steps.review);
        },
        error: (why: unknown) => {
          // Comes before lookAgain: if the bank says that the order has ended, this replaces
          // visit.order, and load then reads the new record.
          hear(why);
          this.error = reasonIn(why, texts) ?? texts.Err_Review;
          // The refusal may mean that the form is out of date, so it is loaded again. The typed
          // text lives in the change and isn't lost by that.
          this.before.lookAgain();
        },
      });
  }

  private load(): Observable<OrderBefore> {
    // Read at each call and not kept in a field, since hear may have put another record there.
    const { order } = this.visit;
    if (!order) throw new Error('No order is open');
    // The form alone doesn't say what the order was, so orderBefore joins it with the record from
    // which it was asked.
    return this.forms.form(order, { isPlaced: true }).pipe(map((form) => orderBefore(order, form)));
  }
}
