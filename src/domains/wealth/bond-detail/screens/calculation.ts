/*
 * Lays out the result of the last calculation, read from the state of calculationRoad, as two
 * lists of facts: one of costs, one of yields, coupon and dates. The page appears only once that
 * calculation and all four sets of texts are there; until then the template draws nothing. The
 * template hands the loaded texts to costs and earnings, which join them with the figures and
 * format the amounts through money. The way back runs through the same shared state, where goBack
 * leaves a mark before it navigates.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import type { Decimal } from '#base/money';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { showBondDay } from '../../shared/bond-days';
import { isLarge } from '../../shared/bond-limits';
import { ContactManager } from '../../shared/contact-manager';
import { costsOf, type Fact, fact, yieldsFor, yieldsOf } from '../facts';
import { BondFacts } from '../parts/bond-facts';
import { BuyBond } from '../parts/buy-bond';
import { calculationRoad } from '../road';
import { bondTags } from '../tags';
import { loadTexts, loadWords, type Texts } from '../texts';
import type { Words } from '../words';

/** What an order would cost, and what it would bring. */
@Component({
  selector: 'bond-calculation',
  imports: [AsyncPipe, BondFacts, BuyBond, ContactManager, controls],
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
            <bond-facts [facts]="earnings(texts, words)" />
          </div>
          @if (isLarge(last.bond, last.side, last.wish.quantity)) {
            <div class="notice notice-warn" role="status">
              <p>{{ texts.Txt_AmountExceed }}</p>
              <contact-manager />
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
  /**
   * Must stay a field initializer or move into the constructor: bondTags calls inject, which works
   * only while the component is being made.
   */
  protected readonly tags = bondTags();
  protected readonly texts$ = loadTexts('ebondsCalculatorContent');
  protected readonly names$ = loadTexts('eBondsCosts');
  protected readonly saleNames$ = loadTexts('eBondsSaleCosts');
  protected readonly words$ = loadWords('facts');
  /**
   * A template reaches only members of its class, so the imported function needs a field of its
   * own.
   */
  protected readonly isLarge = isLarge;
  /**
   * Read once, when the screen is made; a later calculation put into the state does not change
   * this page. Without one, costs and earnings give empty lists.
   */
  protected readonly last = calculationRoad.state.last;

  constructor() {
    // Fields are set before the constructor body runs, so tags is ready here. The page counts as
    // opened once for each instance, even if there is no calculation to show.
    this.tags.open('result');
  }

  /**
   * Called from the template, so it runs again whenever the view is checked and has to stay free
   * of side effects.
   */
  protected costs(names: Texts['eBondsCosts'], saleNames: Texts['eBondsSaleCosts']): readonly Fact[] {
    if (!this.last) return [];
    const { wish, costs, side, bond } = this.last;
    // The sale names are spread last: for a SELL they win wherever both sets have the same key,
    // and the purchase names fill in the rest.
    const words = side === 'SELL' ? { ...names, ...saleNames } : names;
    // The total comes after the single costs. If it is missing, it goes to fact unformatted, so
    // money never gets an undefined amount.
    return [
      ...costsOf(wish, costs, words, bond.securityCurrencyCode, this.utils),
      ...fact(words.Total, costs.totalAmount && this.money(costs.totalAmount)),
    ];
  }

  protected earnings(texts: Texts['ebondsCalculatorContent'], words: Words['facts']): readonly Fact[] {
    if (!this.last) return [];
    // Without an order date the trade date stands in, and both date rows then show the same day.
    // The default covers undefined only, not null.
    const { bond, costs, side, wish, orderDate = costs.tradeDate } = this.last;
    // Once they are sold, the coupons are somebody else's.
    const hasCoupons = side === 'BUY' && bond.securitySubtype !== 'ZERO_COUPON';
    // Any SELL, and a BUY of a ZERO_COUPON bond, leaves this undefined even if the costs carry an
    // estimate, so no coupon amount is formatted below.
    const coupon = hasCoupons ? costs.estimatedAnnualCouponAmount : undefined;
    // Only the two labels are replaced by those of the calculator; their About texts and all other
    // words pass through as they came.
    const yields = {
      ...words,
      YieldToMat: { ...words.YieldToMat, Label: texts.Txt_eBondsResult_YieldToMat },
      YieldToCall: { ...words.YieldToCall, Label: texts.Txt_eBondsResult_YieldToCall },
    };
    // Each call gives a list of its own, and flat joins them in this order into the single list
    // that the template shows.
    return [
      yieldsOf(yieldsFor(costs, bond, side, wish), yields, this.utils),
      fact(
        { Label: texts.Txt_eBondsResult_EstdAnnCoupon, About: texts.Txt_EstdAnnCoupon_InfoDsc },
        coupon && this.money(coupon),
      ),
      fact({ Label: texts.Txt_eBondsResult_OrderDate }, orderDate && showBondDay(orderDate)),
      fact({ Label: texts.Txt_eBondsBondCalc_TradeDate }, costs.tradeDate && showBondDay(costs.tradeDate)),
    ].flat();
  }

  /** To the calculator, where his amounts still stand. */
  protected goBack(): void {
    // Set before the navigation, so that the mark already stands in the shared state when the next
    // screen opens.
    calculationRoad.state.isAgain = true;
    this.animation.routingService('backward', '', '');
  }

  /**
   * Formats in the currency of the bond. Both callers have already returned when there is no
   * calculation; the optional access is there for the type checker.
   */
  private money(amount: Decimal): string {
    return this.utils.formatCurrencyHelper(this.last?.bond.securityCurrencyCode, amount);
  }
}
