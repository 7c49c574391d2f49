import { inject, Injectable } from '@angular/core';
import type { ParamMap } from '@angular/router';
import { HandOver } from '#core/app/hand-over';
import { WayBack } from '#core/app/way-back';
import { BridgeService } from '#core/bridge/bridge-service';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { home } from '#core/routing/home';
import { AppStore } from '#core/stores/app-store';

/** Where customers see what is paid by card, and where they begin with it. */
export const payByCardScreens = {
  list: 'tollway-manage/tollway-manage-100',
  start: 'tollway-setup/tollway-setup-050',
} as const;

/** By which link the phone has led to an address, if one did. It may say no more than that. */
export const linkIn = (address: ParamMap): string | undefined =>
  address.get('isDeepLinkCode') ?? (address.get('isDeeplink') === 'true' ? 'TOLLWAY' : undefined);

/** How the phone has led the customer to paying by card, if it did. */
interface Arrival {
  /** The link. */
  readonly entryPoint?: string;
  /** He was about to pay on the phone's own screen, which has offered him his card for it. */
  readonly isCrossSell?: boolean;
}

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
  private readonly handOver = inject(HandOver);
  private readonly phone = inject(BridgeService);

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

  /** Where the phone has opened the road, it ends there, too. */
  leave({ entryPoint, isCrossSell }: Arrival): void {
    const { isLumoraFlow, isKrqFlow, hasPhoneScreens } = this.common;
    if (!entryPoint || isLumoraFlow || isKrqFlow)
      this.wayBack.leave(this.store.getCustStore('paymentOriginUrl') ?? home);
    else if (isCrossSell && hasPhoneScreens) this.backToNativeCrossSell();
    else this.wayBack.backNative();
  }

  private backToNativeCrossSell(): void {
    this.handOver.clearView();
    this.phone.openNativeScreenWithId('Payment', { crossSell: true });
  }
}
