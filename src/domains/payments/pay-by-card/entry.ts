import { inject, Injectable } from '@angular/core';
import { WayBack } from '#core/app/way-back';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { home } from '#core/routing/home';
import { AppStore } from '#core/stores/app-store';

/** Where customers see what is paid by card, and where they begin with it. */
export const payByCardScreens = {
  list: 'tollway-manage/tollway-manage-100',
  start: 'tollway-setup/tollway-setup-050',
} as const;

/** On this phone somebody has set up such a payment. */
export const hasPaidByCard = (store: AppStore): boolean =>
  store.getLocalStorageCache('existingTollwayUser') !== null;

/** Leads from other features to paying by card, and back. */
@Injectable({ providedIn: 'root' })
export class PayByCardEntry {
  private readonly store = inject(AppStore);
  private readonly animation = inject(AnimationService);
  private readonly common = inject(CommonService);
  private readonly wayBack = inject(WayBack);

  /** @param origin route to which the customer returns. */
  open(origin: string): void {
    this.store.addCustStore('paymentOriginUrl', origin);
    this.animation.routingService(
      'upward',
      '',
      hasPaidByCard(this.store) ? payByCardScreens.list : payByCardScreens.start,
    );
  }

  /** From the road to the list. The way back from there is the road's. */
  showList(link: string | undefined): void {
    const queryParams = { isDeepLinkCode: link };
    this.animation.routingService('forward', '', payByCardScreens.list, { queryParams });
  }

  /** @param link by which the phone has opened the road, if one did: there it ends, too. */
  leave(link: string | undefined): void {
    if (link && !this.common.isLumoraFlow && !this.common.isKrqFlow) this.wayBack.backNative();
    else this.wayBack.leave(this.store.getCustStore('paymentOriginUrl') ?? home);
  }
}
