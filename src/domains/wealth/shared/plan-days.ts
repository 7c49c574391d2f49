import { inject, Injectable } from '@angular/core';
import type { Day } from '#base/days';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import { firstDayOn, usualFirstDay } from './cash-plan';

/** When a savings plan buys for the first time, by the market's rules. */
@Injectable({ providedIn: 'root' })
export class PlanDays {
  private readonly common = inject(CommonService);
  private readonly store = inject(AppStore);

  /** If the customer chooses no day. */
  usual(from?: Day): Day {
    return usualFirstDay(this.beginning, from);
  }

  /** On the day of the month that he has chosen. */
  on(day: number, from?: Day): Day {
    return firstDayOn(day, this.beginning, from);
  }

  private get beginning() {
    return {
      isSoon: this.store.getGlobalConfig().functionsEligible.mutualFund?.rspDateEnhancement !== undefined,
      needsTime: this.common.getFeatureRuleByKey('isRSPT2EnhancementEnabled'),
    };
  }
}
