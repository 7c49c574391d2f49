import { inject, Injectable } from '@angular/core';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';

/** Where customers see what is paid by card, and where they begin with it. */
export const payByCardScreens = {
  list: 'tollway-manage/tollway-manage-100',
  start: 'tollway-setup/tollway-setup-050',
} as const;

/** On this phone somebody has set up such a payment. */
export const hasPaidByCard = (store: AppStore): boolean =>
  store.getLocalStorageCache('existingTollwayUser') !== null;

/** Leads from other features to paying by card. */
@Injectable({ providedIn: 'root' })
export class PayByCardEntry {
  private readonly store = inject(AppStore);
  private readonly animation = inject(AnimationService);

  /** @param origin route to which the customer returns. */
  open(origin: string): void {
    this.store.addCustStore('paymentOriginUrl', origin);
    this.animation.routingService(
      'upward',
      '',
      hasPaidByCard(this.store) ? payByCardScreens.list : payByCardScreens.start,
    );
  }
}
