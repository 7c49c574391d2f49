import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import type { Reply } from '#bank/calls';
import type { Decimal } from '#base/money';
import { RewardsApi } from '#business/api/rewards-api';
import { needed } from '#core/calls/reply';
import { CommonService } from '#core/market/common-service';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { accountsIn, categories } from '#core/stores/customer-profile';
import { mostFor } from '../shared/exchange';
import type { RewardCard } from '../shared/reward-cards';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Elsewhere points bring whole amounts only. */
    isConvertToCashAmtInDecimal: boolean;
  }
}

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** Cards for which the amount is only typed, each as its organisation, "_" and its logo. */
    convertToCashNoSliderOrgLogoCode?: readonly string[];
  }
}

export interface Redemption {
  readonly cardId: string;
  /** What the customer gets, and what it takes. */
  readonly cashToRedeem: Decimal;
  readonly pointsToConvert: number;
}

export type Receipt = Reply<'rewardsRedeem/selectAndCreditRedemption'>;

/** On what terms the points of a card become cash, and the request for it. */
@Injectable({ providedIn: 'root' })
export class ConvertToCashService {
  private readonly bank = inject(BankService);
  private readonly rewards = inject(RewardsApi);
  private readonly steps = inject(Steps);
  private readonly store = inject(AppStore);
  private readonly common = inject(CommonService);

  /** Where it has a programme: what one point brings, and how many there are. */
  areTermsTold({ balance, programDetails }: RewardCard): boolean {
    return !programDetails || (balance !== undefined && programDetails.conversionRate !== undefined);
  }

  /** Nothing where the card has no such programme. */
  termsFor({ cardId, balance, currency, programDetails }: RewardCard) {
    if (!programDetails) return undefined;
    const { minimumRedemptionAmount } = programDetails;
    const conversionRate = needed(programDetails.conversionRate);
    const hasDecimals = this.common.getFeatureRuleByKey('isConvertToCashAmtInDecimal') === true;
    // Nobody converts less than a point, or nothing.
    const least = Math.max(
      Number(minimumRedemptionAmount),
      mostFor(1, conversionRate, hasDecimals ? 2 : 0),
      hasDecimals ? 0.01 : 1,
    );
    return {
      conversionRate,
      currency,
      hasDecimals,
      lowerLimit: hasDecimals ? least : Math.ceil(least),
      upperLimit: mostFor(needed(balance), conversionRate, hasDecimals ? 2 : 0),
      canSlide: this.canSlide(cardId),
    };
  }

  selectAndCreditRedemption(redemption: Redemption): Plan<Receipt> {
    return this.steps
      .given(redemption)
      .stepUp('ConvertToCashRedemption', { group: 'rewardsRedeem', hearsOfLoss: true })
      .request(
        (body) =>
          this.bank
            .call('rewardsRedeem/selectAndCreditRedemption', { body })
            .pipe(this.rewards.spendsPoints(redemption.cardId)),
        { whereToLook: 'accounts' },
      );
  }

  private canSlide(cardId: string): boolean {
    const { convertToCashNoSliderOrgLogoCode: typed = [] } = this.store.getGlobalConfig().functionsEligible;
    const cards = accountsIn(this.store.getCustomerProfile(), categories.cards);
    return !cards.some(
      ({ cloakedAccountNo, orgCode, cardlogo }) =>
        cloakedAccountNo === cardId && typed.includes(`${orgCode ?? ''}_${cardlogo ?? ''}`),
    );
  }
}
