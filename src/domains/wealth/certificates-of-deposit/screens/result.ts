import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { fillIn } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { home } from '#core/routing/home';
import { BondFacts } from '../../bond-detail/public';
import { orderFacts } from '../facts';
import type { PlacedCertificateOrder } from '../records';
import { certificateRoad, steps } from '../road';
import { loadTexts } from '../texts';

/** The bank has taken the order, or the issue was sold out first. */
@Component({
  selector: 'certificate-result',
  imports: [AsyncPipe, BondFacts, controls],
  template: `
    @let texts = texts$ | async;
    @let words = words$ | async;
    @if (placed && texts && words) {
      <zorv-page>
        <main class="page-body">
          @if (placed.orderStatus === 'PLACED') {
            <result-message
              [title]="fillIn(texts.Hdr_Success, { amount: amountOf(placed) })"
              [text]="texts.Txt_Success"
            />
            <section class="card">
              <h2>{{ placed.securityName }}</h2>
              <bond-facts [facts]="orderFacts(placed, words, utils)" />
            </section>
          } @else {
            <result-message
              [hasFailed]="true"
              [title]="texts.Hdr_TradeFail"
              [text]="fillIn(texts.Txt_IPOTradeFail, { certificate: placed.securityName })"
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
  protected readonly texts$ = loadTexts('result');
  protected readonly words$ = loadTexts('facts');
  protected readonly fillIn = fillIn;
  protected readonly home = home;
  protected readonly orderFacts = orderFacts;
  protected readonly placed = this.visit.order.purchase.reply;

  protected amountOf({ investmentAmountCurrencyCode, investmentAmount }: PlacedCertificateOrder): string {
    return this.utils.formatCurrencyHelper(investmentAmountCurrencyCode, investmentAmount);
  }

  /** His own, or those that he can still have. */
  protected showCertificates({ orderStatus }: PlacedCertificateOrder): void {
    this.visit.isAtHoldings = orderStatus === 'PLACED';
    this.visit.accountId = this.visit.order.account?.accountId;
    this.animation.returnTo(steps.list, { queryParams: { offerId: this.visit.offerId } });
  }
}
