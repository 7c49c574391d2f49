/*
 * Maps each remedy for a refused order to one navigation, either to a step of the trading road or
 * to a deeplink. The order itself stays in purchaseRoad.state, from which the knowledge address is
 * built.
 */
import { inject, Injectable } from '@angular/core';
import { AppService } from '#core/app/app-service';
import { WayBack } from '#core/app/way-back';
import { AnimationService } from '#core/routing/animation-service';
import { type StockRemedy, unidentifiedMarket } from '../order';
import { addressOf, steps } from '../road';

/**
 * addressOf writes at least stockCode and side into the query, so a further parameter can follow
 * with "&". Called without a share, it describes the order in progress.
 */
export const knowledgeAddress = (code: string): string => `${addressOf(steps.knowledge)}&errorCode=${code}`;

/** Leads the customer from his order to where he puts right what keeps the bank from taking it. */
@Injectable({ providedIn: 'root' })
export class RemedyWays {
  private readonly app = inject(AppService);
  private readonly animation = inject(AnimationService);
  private readonly wayBack = inject(WayBack);

  /** `code`: of the bank's refusal. */
  lead(remedy: StockRemedy, code: string): void {
    // Each case returns at once, so one remedy starts exactly one navigation. Only knowledge and
    // identification need the code: one passes it on, the other derives the market from it.
    switch (remedy) {
      case 'agreement':
        return this.wayBack.leadOn(steps.agreements);
      case 'knowledge':
        return this.animation.routingService('forward', '', knowledgeAddress(code));
      case 'funds':
        return this.app.navigateWithDeeplink('LUMORA_TRANSFER');
      case 'identification':
        return this.app.navigateWithDeeplink('LUMORA_INVESTORCONSENT', { market: unidentifiedMarket(code) });
    }
  }
}
