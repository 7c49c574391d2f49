import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { showDay, today } from '#base/days';
import type { Decimal } from '#base/money';
import { ManagerChat } from '#core/app/manager-chat';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { chat } from '#domains/information/help/public';
import { isLarge } from '../../shared/bond-limits';
import { costsOf, type Fact, fact, yieldsOf } from '../facts';
import { BondFacts } from '../parts/bond-facts';
import { BuyBond } from '../parts/buy-bond';
import { calculationRoad } from '../road';
import { bondTags } from '../tags';
import { loadTexts, loadWords, type Texts } from '../texts';
import type { Words } from '../words';

/** What an order would cost, and what it would bring. */
@Component({
  selector: 'bond-calculation',
  imports: [AsyncPipe, BondFacts, BuyBond, controls],
  template: `
    @let texts = texts$ | async;
    @let names = names$ | async;
    @let saleNames = saleNames$ | async;
    @let words = words$ | async;
    @if (last && texts && names && saleNames && words) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Result" (back)="goBack()" />
        <main class="page-body">
          <div class="card">
            <h2>{{ last.bond.securityName }}</h2>
            <bond-facts [facts]="costs(names, saleNames)" />
          </div>
          <div class="card">
            <bond-facts [facts]="earnings(texts, names, words)" />
          </div>
          @if (isLarge(last.bond, last.side, last.wish.quantity)) {
            <div class="notice notice-warn" role="status">
              <p>{{ texts.Txt_AmountExceed }}</p>
              @if (managerIsThere$ | async) {
                <button type="button" class="link" (click)="goTalvane()">{{ texts.Link_ContactRM }}</button>
              }
            </div>
          }
          <small>{{ texts.Txt_Estimate }}</small>
        </main>
        <div class="page-actions">
          @if (!last.isChange) {
            <buy-bond [bond]="last.bond" (pressed)="tags.tap('buyCalculated')" />
          }
          <zorv-button quiet [text]="texts.Btn_Recalculate" (onTapEmitter)="tags.tap('again'); goBack()" />
        </div>
      </zorv-page>
    }
  `,
  styles: `
    h2 {
      font-size: var(--text-m);
    }

    small {
      color: var(--ink-soft);
    }
  `,
})
export class BondCalculatorResultScreen {
  private readonly animation = inject(AnimationService);
  private readonly utils = inject(AppUtils);
  private readonly wayBack = inject(WayBack);
  protected readonly tags = bondTags();
  protected readonly texts$ = loadTexts('ebondsResultContent');
  protected readonly names$ = loadTexts('eBondsCosts');
  protected readonly saleNames$ = loadTexts('eBondsSaleCosts');
  protected readonly words$ = loadWords('facts');
  protected readonly isLarge = isLarge;
  protected readonly managerIsThere$ = inject(ManagerChat).isThere$;
  protected readonly last = calculationRoad.state.last;

  constructor() {
    this.tags.open('result');
  }

  protected costs(names: Texts['eBondsCosts'], saleNames: Texts['eBondsSaleCosts']): readonly Fact[] {
    if (!this.last) return [];
    const { wish, costs, side, bond } = this.last;
    const words = side === 'SELL' ? { ...names, ...saleNames } : names;
    return [
      ...costsOf(wish, costs, words, bond.securityCurrencyCode, this.utils),
      ...fact(words.Total, costs.totalAmount && this.money(costs.totalAmount)),
    ];
  }

  protected earnings(
    texts: Texts['ebondsResultContent'],
    names: Texts['eBondsCosts'],
    words: Words['facts'],
  ): readonly Fact[] {
    if (!this.last) return [];
    const { costs, side, orderDate } = this.last;
    // Once they are sold, the coupons are somebody else's.
    const coupon = side === 'BUY' ? costs.estimatedAnnualCouponAmount : undefined;
    return [
      yieldsOf(costs, words, this.utils),
      fact(names.EstdAnnCoupon, coupon && this.money(coupon)),
      fact(texts.OrderDate, showDay(orderDate ?? today())),
      fact(texts.TradeDate, costs.valueDate && showDay(costs.valueDate)),
    ].flat();
  }

  /** To the calculator, where his amounts still stand. */
  protected goBack(): void {
    calculationRoad.state.isAgain = true;
    this.animation.routingService('backward', '', '');
  }

  protected goTalvane(): void {
    this.wayBack.leadOn(chat);
  }

  private money(amount: Decimal): string {
    return this.utils.formatCurrencyHelper(this.last?.bond.securityCurrencyCode, amount);
  }
}
