import { inject, Injectable } from '@angular/core';
import { type Observable, tap } from 'rxjs';
import { BridgeService } from '#core/bridge/bridge-service';
import { CommonService } from '#core/platform/common-service';
import { LoggerService } from '#core/platform/loggers';
import { AppStore } from '#core/stores/app-store';

/** What the phone does for the app as a whole. */
@Injectable({ providedIn: 'root' })
export class PhoneTasks {
  private readonly bridge = inject(BridgeService);
  private readonly common = inject(CommonService);
  private readonly store = inject(AppStore);
  private readonly logger = inject(LoggerService).prettyLogger('PhoneTasks');

  getdeviceID(): Observable<{ readonly deviceId: string }> {
    return this.bridge.getDeviceIdInfo().pipe(
      tap({
        next: ({ deviceId }) => this.store.addCustStore('deviceID', deviceId),
        error: (error: unknown) => this.logger.error('getdeviceID()', error),
      }),
    );
  }

  invokeAppRating(subApp: string): void {
    const { isappRatingEnabledModule = {} } = this.store.getGlobalConfig().functionsEligible;
    if (isappRatingEnabledModule[subApp] !== true) return;
    if (this.common.appSource.endsWith('_NATIVE')) this.bridge.invokeAppRating(subApp);
    else this.logger.error('invokeAppRating()', 'Only the native app can be rated');
  }

  updateCustForPN(): void {
    const isKnown = this.store.getCustStore('PN.DeviceToken') && this.store.getCustStore('PN.settingStatus');
    if (isKnown || !this.store.getGlobalConfig().getIsPNEnable()) return;
    for (const repair of [this.common.registerPushNotification(), this.common.initPNInbox()])
      repair.subscribe({ error: (error: unknown) => this.logger.error('updateCustForPN()', error) });
  }
}
