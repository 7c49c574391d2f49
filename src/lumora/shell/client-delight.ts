import { inject, Injectable } from '@angular/core';
import { filter, fromEvent, take, takeUntil } from 'rxjs';
import type { Scope } from '#base/scope';
import { BridgeService } from '#core/bridge/bridge-service';
import { CommonService } from '#core/market/common-service';
import { during } from '#core/session/during';
import { Lasts } from '#core/session/lasts';
import { NotificationService } from '#core/step-up/notification-service';
import { linkOutTo } from '#core/step-up/notifications';
import { Failures } from '../engine/failures';
import { FdmApiService } from '../providers/fdm-api-service';

const offer = 'Offers:navigateTor47SplashScreen';

/** The welcome offer for Hong Kong's customers who have nothing but a card. */
@Injectable({ providedIn: 'root' })
export class ClientDelight {
  private readonly common = inject(CommonService);
  private readonly providers = inject(FdmApiService);
  private readonly bridge = inject(BridgeService);
  private readonly bus = inject(NotificationService);
  private readonly failures = inject(Failures);
  @Lasts('session') private hasAsked = false;

  /** Once in a session, on the dashboard. Who has begun to use it by the time of the answer is left alone. */
  checkForClientDelight(scope: Scope): void {
    if (this.hasAsked || this.common.countryCode !== 'HK' || this.common.customerType !== 'CARDONLY') return;
    this.hasAsked = true;
    this.providers
      .getData(offer)
      .pipe(
        take(1),
        filter(Boolean),
        takeUntil(fromEvent(document, 'click', { capture: true })),
        during(scope),
      )
      .subscribe({
        next: (params) => {
          this.bridge.setWebViewAsFullScreen(false);
          this.bus.notify(linkOutTo('FCOINTRO', params));
        },
        error: (error: unknown) => this.failures.log(offer, error),
      });
  }
}
