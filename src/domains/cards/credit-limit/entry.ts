import { inject, Injectable } from '@angular/core';
import { AppService } from '#core/app/app-service';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers apply for a higher limit in design-system pages. Elsewhere there are screens for it. */
    lvqPCLI: boolean;
    /** The pages ask first which limit he wants. */
    lvqPCLI110: boolean;
  }
}

const action = 'Credit limit increase|Link|Middle';

/** The way in below what can be spent with a card. */
export const increaseClick = (dashboardName: string) => ({
  action,
  overwriteData: {
    pageName: `MobileApp|Lumora|${dashboardName}|Available Credit`,
    site_name: 'Credit Card',
    cta_name: 'Credit limit increase',
    cta_type: 'Link',
    cta_position: 'Middle',
    cta_clicks: 'click',
    page_inter: action,
  },
});

/** Leads to a higher limit for good, in the generation that the market has for it. */
@Injectable({ providedIn: 'root' })
export class LimitIncreaseEntry {
  private readonly app = inject(AppService);
  private readonly common = inject(CommonService);
  private readonly store = inject(AppStore);
  private readonly animation = inject(AnimationService);

  get hasPages(): boolean {
    return this.common.getFeatureRuleByKey('lvqPCLI') === true;
  }

  open(cardId: string): void {
    if (this.hasPages) return this.app.navigateWithDeeplink('LUMORA_CREDITLIMIT', { cardId });
    this.store.addCustStore('pcliCardId', cardId);
    this.animation.routingService('forward', '', 'lvq-pcli/pcli-200');
  }
}
