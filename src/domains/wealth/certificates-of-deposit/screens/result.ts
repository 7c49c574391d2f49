/*
 * Tells the customer how his order ended, from the bank's reply that the purchase in the shared
 * state holds; it asks the bank for nothing itself. A rejected order gets a failure message, one
 * that was placed or has no status gets a success message, and any other status is shown as still
 * open. Except after a rejection, the order's facts follow. From here he goes home or back to the
 * list of certificates.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { joined } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { home } from '#core/routing/home';
import { BondFacts } from '../../bond-detail/public';
import { inCurrency, lackIn, orderFacts } from '../facts';
import type { ConfirmedCertificateOrder } from '../records';
import { certificateRoad, steps } from '../road';
import { loadTexts, type Texts } from '../texts';

/** The bank has taken the order, or nothing was ordered. The bank may have further words for its end. */
@Component({
  selector: 'certificate-result',
  imports: [AsyncPipe, BondFacts, controls],
  template: `
    @let texts = texts$ | async;
    @if (placed && texts) {
      <zorv-page>
        <main class="page-body">
          @if (placed.orderStatus !== 'REJECTED') {
            @if (isOrdered(placed)) {
              <result-message
                [title]="titleOf(placed, texts)"
                [text]="lackIn(placed, payer?.currencyCode, texts, utils) ?? texts.Txt_Ordered"
              />
            } @else {
              <result-message [isPending]="true" [title]="texts.Hdr_Unknown" [text]="texts.Txt_Unknown" />
            }
            <section class="card">
              <h2>{{ placed.securityName }}</h2>
              <bond-facts [facts]="orderFacts(placed, texts, utils)" />
            </section>
          } @else {
            <result-message
              [hasFailed]="true"
              [title]="texts.Txt_BuyCDConfirm_TradeFail"
              [text]="joined(' ', placed.securityName, texts.Txt_BuyCDConfirm_IPOTradeFail)"
            />
          }
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="wayBack.leave(home)" />
          <zorv-button quiet [text]="texts.Btn_Certificates" (onTapEmitter)="showCertificates(placed)" />
        </div>
      </zorv-page>
    }
  `,
  styles: `
    h2 {
      font-size: var(--text-l);
    }
  `,
})
export class CertificateResult {
  private readonly animation = inject(AnimationService);
  private readonly visit = certificateRoad.state;
  protected readonly utils = inject(AppUtils);
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts();
  protected readonly home = home;
  /**
   * This and the next two fields make imported functions available to the template.
   */
  protected readonly joined = joined;
  protected readonly lackIn = lackIn;
  protected readonly orderFacts = orderFacts;
  /**
   * Read once at creation, like the reply below. The review puts the confirmed order into the
   * state before it routes here, so both belong to the same purchase.
   */
  protected readonly payer = this.visit.order.settlementAccount;
  /**
   * Without a reply the template renders nothing.
   */
  protected readonly placed = this.visit.order.purchase.reply;

  /** The bank's yes is enough, also without a status. */
  protected isOrdered({ orderStatus }: ConfirmedCertificateOrder): boolean {
    // No status and 'PLACED' count as ordered; any other value gives false and leads to the
    // pending message. 'REJECTED' would give false too, but the template sorts it out before
    // asking.
    return !orderStatus || orderStatus === 'PLACED';
  }

  /**
   * Puts the amount from the bank's reply, not the one he typed, behind the words of success. Only
   * called once `isOrdered` has said yes.
   */
  protected titleOf(
    { investmentAmountCurrencyCode: currency, investmentAmount }: ConfirmedCertificateOrder,
    { Txt_BuyCDConfirm_Sucess: text }: Texts,
  ): string {
    return joined(' ', text, inCurrency(currency, investmentAmount, this.utils));
  }

  /** His own, or those that he can still have. */
  protected showCertificates({ orderStatus }: ConfirmedCertificateOrder): void {
    // Set before the way back, so the list can find it on arrival. An order that is still open
    // counts as his own here, since only a rejection leads to the offers.
    this.visit.isAtHoldings = orderStatus !== 'REJECTED';
    // The offer he came with goes back into the address of the list.
    this.animation.returnTo(steps.list, { queryParams: { offerId: this.visit.offerId } });
  }
}
