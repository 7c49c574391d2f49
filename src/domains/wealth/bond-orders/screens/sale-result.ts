/*
 * Tells the customer how his confirmed sale ended, and offers the ways out to the home screen and
 * to his orders. It draws on the shared sale and on the reply kept in its submission, and shows
 * nothing while there is no reply. The sale must be complete before this screen is created,
 * because part of it is evaluated only once.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { accountLabel, fillIn } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { home } from '#core/routing/home';
import { isForNextDay } from '../../bond-buy/public';
import { showBondDay } from '../../shared/bond-days';
import { BondOrderEnd } from '../../shared/bond-order-end';
import { bondSaleRoad, steps } from '../road';
import { loadTexts } from '../texts';

/** The bonds are sold, or wait for a buyer. */
@Component({
  selector: 'bond-sale-result',
  imports: [AsyncPipe, BondOrderEnd, controls],
  template: `
    @let placed = sale.submission.reply;
    @if (placed && (texts$ | async); as texts) {
      <zorv-page>
        <main class="page-body">
          <bond-order-end
            [placed]="placed"
            [isForLater]="isForNextDay"
            [done]="{
              title: texts.Hdr_Sold,
              text: fillIn(texts.Txt_Sold, { account: sale.settlementAccount?.accountName || undefined }),
            }"
            [waits]="{
              title: texts.Hdr_Waits,
              text: isForNextDay
                ? texts.Txt_NextDay
                : fillIn(texts.Txt_Waits, { date: showBondDay(sale.terms.goodTillDate) }),
            }"
          />
          <div class="card">
            <div list-row>{{ sale.holding?.bondsDetails?.securityName }}</div>
            <zorv-label-value
              [labelValue]="texts.Lbl_From"
              [contentValue]="accountLabel(sale.holding?.account)"
            />
            <zorv-label-value [labelValue]="texts.Lbl_Reference" [contentValue]="placed.orderReferenceId" />
          </div>
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="wayBack.leave(home)" />
          <zorv-button quiet [text]="texts.Btn_Orders" (onTapEmitter)="animation.returnTo(steps.orders)" />
        </div>
      </zorv-page>
    }
  `,
})
export class BondSaleResult {
  protected readonly animation = inject(AnimationService);
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('eBondsSaleSuccess');
  /**
   * Imported functions and constants are repeated as members because an Angular template can reach
   * only what its component has.
   */
  protected readonly accountLabel = accountLabel;
  protected readonly fillIn = fillIn;
  protected readonly showBondDay = showBondDay;
  protected readonly home = home;
  protected readonly steps = steps;
  protected readonly sale = bondSaleRoad.state;
  /**
   * Evaluated once, after sale above it, since fields are set in the order they are written. A
   * later change of the terms would not show. If true, the waiting text is Txt_NextDay, without a
   * date; otherwise Txt_Waits is filled with goodTillDate.
   */
  protected readonly isForNextDay = isForNextDay(this.sale.terms.goodTillDate, this.sale.reviewed);
}
