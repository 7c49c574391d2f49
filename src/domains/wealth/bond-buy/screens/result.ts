/*
 * Shows the end of a purchase from the shared order, which the review screen has filled with the
 * bank's reply before leading here. Without a reply and a bond the template stays empty. One date
 * check decides whether the waiting text speaks of the next day or of the last day of the order.
 * From here one button leaves for home and the other returns to the list of placed orders.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { accountLabel, fillIn, spellDigitsForScreenReader } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { home } from '#core/routing/home';
import { couponIn, loadBondWords } from '../../bond-detail/public';
import { showBondDay } from '../../shared/bond-days';
import { BondOrderEnd } from '../../shared/bond-order-end';
import { showNominal } from '../../shared/bond-prices';
import { bondPurchaseRoad, placedOrders } from '../road';
import { loadTexts } from '../texts';
import { isForNextDay } from '../warnings';

/** The bank has taken the order: it is carried out, or waits for its price. */
@Component({
  selector: 'bond-order-result',
  imports: [AsyncPipe, BondOrderEnd, controls],
  template: `
    @let placed = order.purchase.reply;
    @let bond = order.bond;
    @if (placed && bond && (texts$ | async); as texts) {
      <zorv-page>
        <main class="page-body">
          <bond-order-end
            [placed]="placed"
            [isForLater]="isForNextDay"
            [done]="{ title: texts.Hdr_Bought, text: texts.Txt_Bought }"
            [waits]="{
              title: texts.Hdr_Waits,
              text: isForNextDay
                ? texts.Txt_NextDay
                : fillIn(texts.Txt_Waits, { date: showBondDay(order.goodTillDate) }),
            }"
          />
          <div class="card">
            <div list-row>
              {{ bond.securityName }}
              <small>{{ bond.issuerName }}</small>
              @if (bond.securitySubtype !== 'ZERO_COUPON' && (words$ | async); as words) {
                <small>{{ couponIn(bond, words, utils.format) }}</small>
              }
            </div>
            <zorv-label-value
              [labelValue]="texts.Lbl_Amount"
              [contentValue]="showNominal(bond.securityCurrencyCode, order.amounts.quantity, utils)"
            />
            <zorv-label-value [labelValue]="texts.Lbl_Into" [contentValue]="accountLabel(order.account)" />
            <zorv-label-value
              [labelValue]="texts.Lbl_Reference"
              [contentValue]="placed.orderReferenceId"
              [a11yUIUXAria]="texts.Lbl_Reference + ' ' + spell(placed.orderReferenceId ?? '')"
            />
          </div>
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="wayBack.leave(home)" />
          <zorv-button quiet [text]="texts.Btn_Orders" (onTapEmitter)="animation.returnTo(placedOrders)" />
        </div>
      </zorv-page>
    }
  `,
})
export class BondOrderResult {
  /**
   * Returns to the placed orders, the same place to which the review screen sends him when the
   * outcome is unknown.
   */
  protected readonly animation = inject(AnimationService);
  protected readonly utils = inject(AppUtils);
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('eBondsBuySuccess');
  /**
   * The template reads these words only for a bond that is not a zero coupon one, as they serve
   * the coupon line alone.
   */
  protected readonly words$ = loadBondWords('facts');
  /**
   * This and the imported functions below are fields because a template reaches only what its
   * class holds.
   */
  protected readonly couponIn = couponIn;
  protected readonly accountLabel = accountLabel;
  protected readonly fillIn = fillIn;
  /**
   * Used for the spoken label alone: the visible reference stays as the bank gives it. A missing
   * reference is spelled as empty text.
   */
  protected readonly spell = spellDigitsForScreenReader;
  protected readonly showNominal = showNominal;
  protected readonly showBondDay = showBondDay;
  protected readonly home = home;
  protected readonly placedOrders = placedOrders;
  /**
   * Has to stand above isForNextDay, since fields are set from top to bottom and that one reads
   * the order at once.
   */
  protected readonly order = bondPurchaseRoad.state;
  /**
   * Worked out once when the screen is made, from the last day of the order and the review he
   * agreed to. It does not follow later changes of the order, so the title and text on show cannot
   * switch while he reads.
   */
  protected readonly isForNextDay = isForNextDay(this.order.goodTillDate, this.order.reviewed);
}
