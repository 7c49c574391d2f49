import { inject, Injectable } from '@angular/core';
import { HandOver } from '#core/app/hand-over';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { home } from '#core/routing/home';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';

/** Leads from the corner to what the customer has. Whichever screen that is, it asks the bank anew by itself. */
@Injectable({ providedIn: 'root' })
export class AccountSummary {
  private readonly common = inject(CommonService);
  private readonly handOver = inject(HandOver);
  private readonly legacy = inject(KtHelperService);
  private readonly animation = inject(AnimationService);

  redirectAccountSumamry(): void {
    if (this.common.hasPhoneScreens) this.handOver.backNative();
    else if (this.legacy.hasLegacyPages) this.legacy.navigateToKT('ACCOUNTSUMMARY');
    else this.animation.routingService('backward', '', home);
  }
}
