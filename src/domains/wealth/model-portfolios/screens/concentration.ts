/*
 * Shows the concentration findings of a reviewed order and lets the customer go back, or go on to
 * the review. The lists are grouped by half first and by fund within it, so a fund comes up once
 * under each half. Findings come from the reviewed order, while fund names come from the portfolio
 * in the shared state, matched by fund code. The component provides its own order words, which
 * hold for the lists inside it.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { home } from '#core/routing/home';
import { ConcentrationList } from '#domains/wealth/fund-buy/public';
import { orderWords } from '../../shared/fund-texts';
import { halvesOf } from '../../shared/investment-methods';
import { portfolioOrderTags } from '../order-tags';
import { concentrationWords } from '../order-words';
import { portfolioRoad, steps } from '../road';
import { loadTexts } from '../texts';

/** Fund by fund, where the customer would have put much into one place. */
@Component({
  selector: 'portfolio-concentration',
  providers: [{ provide: orderWords, useFactory: concentrationWords }],
  imports: [AsyncPipe, ConcentrationList, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          <p>{{ texts.Txt_ConcCheck_Disclaimer }}</p>
          @for (half of halves; track half) {
            @for (fund of funds; track fund.fundCode) {
              <concentration-list
                [half]="half"
                [fundName]="nameOf(fund.fundCode)"
                [items]="fund.concentrationCheckResult[half]"
              />
            }
          }
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_ConcCheck_LowerBuyAmt" (onTapEmitter)="goBack()" />
          <zorv-button quiet [text]="texts.Btn_ConcCheck_Proceed" (onTapEmitter)="openProceed()" />
          @if (state.isKrq) {
            <button type="button" class="link" (click)="backToDashboard()">
              {{ texts.Btn_ConcCheck_BacktoDB }}
            </button>
          }
        </div>
      </zorv-page>
    }
  `,
})
export class PortfolioConcentration {
  private readonly animation = inject(AnimationService);
  private readonly wayBack = inject(WayBack);
  private readonly tags = portfolioOrderTags();
  protected readonly texts$ = loadTexts('eMFPortfolioTrade_500');
  protected readonly halves = halvesOf('both');
  protected readonly state = portfolioRoad.state;
  /**
   * Taken once, when the screen is built. Without a reviewed order the list is empty, and the page
   * shows its introduction and buttons alone.
   */
  protected readonly funds = this.state.order.reviewed?.mutualFundOrderDetails ?? [];

  /** In capitals, but for digital wealth. */
  protected nameOf(fundCode: string): string {
    // These funds are those of the portfolio, not the field of the same name, which holds order
    // details. A code found in no portfolio fund gives an empty name. "Global Bond" stays so where
    // isKrq is set and otherwise becomes "GLOBAL BOND".
    const { isKrq, funds } = this.state;
    const { fundName = '' } = funds.find((one) => one.fundCode === fundCode) ?? {};
    return isKrq ? fundName : fundName.toUpperCase();
  }

  /**
   * Passing the findings is reported first, then the review opens. The order itself isn't touched
   * here.
   */
  protected openProceed(): void {
    this.tags.passConcentration();
    this.animation.routingService('forward', '', steps.review);
  }

  protected goBack(): void {
    this.animation.routingService('backward', '', '');
  }

  /**
   * Offered just where isKrq is set. It leaves for home by way of WayBack and not by a step of the
   * road.
   */
  protected backToDashboard(): void {
    this.wayBack.leave(home);
  }
}
