import { inject, Injectable } from '@angular/core';
import { type Day, showDay } from '#base/days';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Days on the pages of an order have the pattern `stockServiceDateFormatEnhance`. */
    isStockServicesDateFormatEnhancement: boolean;
  }
}

/** Until when an order waits, as the market writes it on pages. */
@Injectable({ providedIn: 'root' })
export class StockDays {
  private readonly common = inject(CommonService);
  private readonly store = inject(AppStore);

  readonly show = (day: Day | undefined): string => {
    const { eBrokerageLumoraRule: rules } =
      this.store.getGlobalConfig().getLumoraRules().functionsEligible ?? {};
    const isEnhanced = this.common.getFeatureRuleByKey('isStockServicesDateFormatEnhancement');
    return showDay(day, (isEnhanced && rules?.stockServiceDateFormatEnhance) || 'DD MMM YYYY');
  };
}
