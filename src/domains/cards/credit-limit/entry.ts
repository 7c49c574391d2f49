import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, of } from 'rxjs';
import { isYes } from '#base/told';
import { AppService } from '#core/app/app-service';
import { BridgeService } from '#core/bridge/bridge-service';
import { BankService } from '#core/calls/bank-service';
import { PHONE } from '#core/device/phone';
import { CommonService } from '#core/market/common-service';
import { SharedService } from '#core/market/shared-service';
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

declare module '#core/stores/values' {
  interface CustomerValues {
    /** The address on which the customer's consent has ended, with its code. It is good for one application. */
    pcliSuccessUrl: string;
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
  private readonly bank = inject(BankService);
  private readonly common = inject(CommonService);
  private readonly shared = inject(SharedService);
  private readonly store = inject(AppStore);
  private readonly animation = inject(AnimationService);
  private readonly phone = inject(BridgeService);
  private readonly hasPhone = inject(PHONE) !== undefined;

  /** Whether the customer may ask for a higher limit for good. */
  isPCLIEnabled(): Observable<boolean> {
    return this.bank.call('cards/pcliEligibility').pipe(map(({ eligibilityFlag }) => isYes(eligibilityFlag)));
  }

  get hasPages(): boolean {
    return this.common.getFeatureRuleByKey('lvqPCLI');
  }

  open(cardId: string): void {
    if (this.hasPages) return this.app.navigateWithDeeplink('LUMORA_CREDITLIMIT', { cardId });
    this.store.addCustStore('pcliCardId', cardId);
    this.animation.routingService('forward', '', 'lvq-pcli/pcli-200');
  }

  /** The government can tell what the customer earns. */
  get canAskMyInfo(): boolean {
    return this.hasPhone && Boolean(this.myInfoUrl);
  }

  /** Shows the customer the page of the consent. False: he has left it without giving his. */
  goPcliMyInfo(title: string): Observable<boolean> {
    return this.phone.openPCLIwebView({ url: this.myInfoUrl, title }).pipe(
      map(({ success, url }) => {
        const isGiven = success && url.includes('?code=');
        if (isGiven) this.store.addCustStore('pcliSuccessUrl', url);
        return isGiven;
      }),
      catchError(() => of(false)),
    );
  }

  private get myInfoUrl(): string {
    return this.shared.getFeatureRules('pcli').myInfoUrl ?? '';
  }
}
