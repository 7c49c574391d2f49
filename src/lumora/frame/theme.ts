import { inject, Injectable } from '@angular/core';
import { CommonService } from '#core/market/common-service';
import { THEME_DEFAULT, THEME_ZORV_TQN } from '#core/market/themes';
import { AppStore } from '#core/stores/app-store';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The digital-wealth pages have colours of their own. */
    isBrimlowEnable: boolean;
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

  private name(): string {
    const { common } = this;
    if (common.getLumoraProperty('isQXP', false) === true) return THEME_ZORV_TQN;
    if (common.isKrqFlow && !this.isBrimlow) return THEME_DEFAULT;
    return common.getSegmentationTheme(
      common.getCustomerSegment(this.store.getCustomerProfile()?.customerSegment),
    );
  }
}
