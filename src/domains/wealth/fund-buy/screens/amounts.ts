/*
 * Takes the amounts for a fund order and hands over to the next step. The page works directly on
 * the draft that fundPurchaseRoad holds: the constructor first lets beginAmounts clear what was
 * entered for another fund, then the template shows an entry field for each half that the market
 * and the chosen relationship allow. What is entered goes back into the draft through changeOrder,
 * and canGoOn decides from draft and rules whether the button works. Without a fund in the order
 * the template stays empty.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, ViewChild } from '@angular/core';
import { showDay } from '#base/days';
import type { Decimal } from '#base/money';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { FundPurchases } from '../fund-purchases';
import { ClosedHalf } from '../parts/closed-half';
import { InvestAmount } from '../parts/invest-amount';
import { OfferTerms } from '../parts/offer-terms';
import { OrderHolders } from '../parts/order-holders';
import { OrderNext } from '../parts/order-next';
import { changeOrder } from '../../shared/fund-draft';
import { unitPriceOf } from '../../shared/fund-lines';
import { canGoOn } from '../../shared/fund-purchase';
import { type Half, halvesOf } from '../../shared/investment-methods';
import { beginAmounts, fundPurchaseRoad } from '../road';
import { tellPage, tellTap } from '../tags';
import { loadTexts } from '../texts';

/** How much is invested at once, and how much each month. */
@Component({
  selector: 'fund-amounts',
  imports: [AsyncPipe, ClosedHalf, controls, InvestAmount, OfferTerms, OrderHolders, OrderNext],
  template: `
    @if (order.fund; as fund) {
      @if (texts$ | async; as texts) {
        <zorv-page>
          <page-header [title]="texts.Hdr_Amounts" [backLabel]="texts.Txt_Aria_Back" />
          <main class="page-body">
            <div class="card">
              <div list-row>
                {{ fund.fundName }}
                <small>{{
                  fillIn(texts.Txt_Price, {
                    price: unitPriceOf(fund, utils),
                    date: showDay(fund.netAssetValueDate),
                  })
                }}</small>
                <order-holders [once]="order.once.account" [monthly]="order.monthly.account" />
              </div>
              <offer-terms [fund]="fund" />
            </div>
            @for (half of halves; track half) {
              <invest-amount
                [half]="half"
                [fund]="fund"
                [usesOffer]="order.promoStatusFlag"
                [amount]="order[half].amount"
                (amountChange)="enter(half, $event)"
              />
            }
            @if (order.relationship; as relationship) {
              <closed-half [relationship]="relationship" />
            }
          </main>
          <div class="page-actions">
            <order-next [disabled]="!canGoOn(order, rules)" (pressed)="goNext()" />
          </div>
        </zorv-page>
      }
    }
  `,
})
export class FundAmounts {
  private readonly analytics = inject(AnalyticsEngine);
  private readonly common = inject(CommonService);
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('amounts');
  protected readonly rules = inject(FundPurchases).rules;
  protected readonly fillIn = fillIn;
  protected readonly unitPriceOf = unitPriceOf;
  protected readonly showDay = showDay;
  protected readonly canGoOn = canGoOn;
  /**
   * This is the road's own draft and no copy, so what changes here is what the later steps read.
   */
  protected readonly order = fundPurchaseRoad.state;

  /**
   * Undefined until both the fund and the texts are there, because the template shows the button
   * only then. Hence the optional call in goNext.
   */
  @ViewChild(OrderNext) private readonly next?: OrderNext;

  constructor() {
    // Has to come before the page is told, so that the tag is given the order without amounts
    // meant for another fund. If he comes back with the same fund, enteredFor matches its code and
    // his amounts stay.
    beginAmounts(this.order);
    tellPage(this.analytics, 'macTrade300InvestNow', this.order);
  }

  /** What the market sells, and these people can order. */
  protected get halves(): readonly Half[] {
    // Without a relationship canOrder is undefined, so the filter leaves no half and no field
    // appears. Where savings plans are supported but canOrder.monthly is false, just the single
    // purchase remains.
    const { canOrder } = this.order.relationship ?? {};
    return halvesOf(this.rules.isRspAcctSupported ? 'both' : 'once').filter((half) => canOrder?.[half]);
  }

  protected enter(half: Half, amount?: Decimal): void {
    changeOrder(this.order, { [half]: { amount } });
  }

  protected goNext(): void {
    if (this.common.isKrqFlow) tellTap(this.analytics, 'amountsKrq');
    this.next?.goOn();
  }
}
