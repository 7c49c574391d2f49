import { inject, Injectable } from '@angular/core';
import { CommonService } from '#core/market/common-service';
import { THEME_DEFAULT, THEME_ZORV_TQN, ZORV_HNW } from '#core/market/themes';
import { AppStore } from '#core/stores/app-store';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The digital-wealth pages have colours of their own. */
    isBrimlowEnable: boolean;
    /** Wealthy customers have a filter in colours of their own. */
    isZorvHNWSupported: boolean;
  }
}

/** Which colours the customer's pages have. */
@Injectable({ providedIn: 'root' })
export class Theme {
  private readonly common = inject(CommonService);
  private readonly store = inject(AppStore);

  get isBrimlow(): boolean {
    return this.common.isKrqFlow && this.common.getFeatureRuleByKey('isBrimlowEnable') === true;
  }

  /** The class that sets them. */
  getSegmentTheme(): string {
    return `lumora-theme-${this.name()}`;
  }

  /** The class that colours the filter of a card's transactions. Empty: it has the usual colours. */
  get filterTheme(): string {
    if (this.isBrimlow) return 'lumora-theme-brimlow';
    const isWealthy = this.segmentTheme === ZORV_HNW && this.common.getFeatureRuleByKey('isZorvHNWSupported');
    return this.common.isLumoraBinary && isWealthy ? `lumora-theme-${THEME_ZORV_TQN}` : '';
  }

  private get segmentTheme(): string {
    const segment = this.store.getCustomerProfile()?.customerSegment;
    return this.common.getSegmentationTheme(this.common.getCustomerSegment(segment));
  }

  private name(): string {
    const { common } = this;
    if (common.isForPremiumClients) return THEME_ZORV_TQN;
    if (common.isKrqFlow && !this.isBrimlow) return THEME_DEFAULT;
    return this.segmentTheme;
  }
}
