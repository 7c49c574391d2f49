import { inject, Injectable } from '@angular/core';
import { WayBack } from '#core/app/way-back';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import type { PricedFund } from '../shared/fund-records';
import { withFundInstead } from './portfolio';
import type { PortfolioFund } from './records';
import { asides, portfolioRoad, steps } from './road';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers of digital wealth look for funds where all others do. */
    isMutualFundPortfolioEnabled: boolean;
  }
}

/** Another fund takes the place of one. The customer finds it with the search for all funds, which begins with limits. */
@Injectable({ providedIn: 'root' })
export class FundExchange {
  private readonly animation = inject(AnimationService);
  private readonly common = inject(CommonService);
  private readonly wayBack = inject(WayBack);

  begin(fund: PortfolioFund): void {
    const { state } = portfolioRoad;
    state.replaced = fund;
    const query = new URLSearchParams({
      entryType: 'PortfolioDetail',
      searchByCurrency: fund.fundCurrencyCode,
      searchByFundRiskLevel: state.recommended?.riskRating ?? '',
    });
    this.wayBack.leadOn(`${this.searchAddress}?${query}`);
  }

  /** For funds that he buys by themselves. */
  search(): void {
    this.wayBack.leadOn(this.searchAddress);
  }

  private get searchAddress(): string {
    const { common } = this;
    const isForAll = common.isKrqFlow && common.getFeatureRuleByKey('isMutualFundPortfolioEnabled');
    return portfolioRoad.state.isKrq && !isForAll ? asides.krqFundSearch : asides.fundSearch;
  }

  take(fund: PricedFund): void {
    const { state } = portfolioRoad;
    if (!state.replaced) return;
    Object.assign(state, { funds: withFundInstead(state.funds, state.replaced, fund), replaced: undefined });
    this.animation.returnTo(steps.portfolio);
  }
}
