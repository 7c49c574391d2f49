/*
 * Passes tasks to the phone through the bridge and keeps what it answers in the store. `introduce`
 * and `updateCustForPN` start theirs through `run`, which subscribes and logs failures.
 * `getdeviceID` instead hands its observable to the caller, and the ID is stored only when that is
 * subscribed to.
 */
import { inject, Injectable } from '@angular/core';
import { type Observable, tap } from 'rxjs';
import { BridgeService } from '#core/bridge/bridge-service';
import { CommonService } from '#core/market/common-service';
import { LoggerService } from '#core/analytics/loggers';
import { AppStore } from '#core/stores/app-store';

/** What the phone does for the app as a whole. */
@Injectable({ providedIn: 'root' })
export class PhoneTasks {
  private readonly bridge = inject(BridgeService);
  private readonly common = inject(CommonService);
  private readonly store = inject(AppStore);
  private readonly logger = inject(LoggerService).prettyLogger('PhoneTasks');

  /** Notes which phone this is, and which of the bank's environments it belongs to. */
  introduce(): void {
    const environment = this.bridge
      .getEnvironmentName()
      .pipe(tap((name) => this.store.addCustStore('envName', name)));
    this.run('introduce()', this.getdeviceID(), environment);
  }

  getdeviceID(): Observable<{ readonly deviceId: string }> {
    return this.bridge
      .getDeviceIdInfo()
      .pipe(tap(({ deviceId }) => this.store.addCustStore('deviceID', deviceId)));
  }

  invokeAppRating(subApp: string): void {
    // Without a table of modules no sub-app is rated, and an entry must be exactly `true` to
    // count.
    const { isappRatingEnabledModule = {} } = this.store.getGlobalConfig().functionsEligible;
    if (isappRatingEnabledModule[subApp] !== true) return;
    if (this.common.hasPhoneScreens) this.bridge.invokeAppRating(subApp);
    else this.logger.info('invokeAppRating()', 'Only the native app can be rated');
  }

  updateCustForPN(): void {
    // Both values must be stored to skip the registration; if either is missing or empty, both
    // tasks run again.
    const isKnown = this.store.getCustStore('PN.DeviceToken') && this.store.getCustStore('PN.settingStatus');
    if (isKnown || !this.store.getGlobalConfig().getIsPNEnable()) return;
    this.run('updateCustForPN()', this.common.registerPushNotification(), this.common.initPNInbox());
  }

  /** Nobody waits for these: where one fails, only the log tells of it. */
  private run(place: string, ...tasks: readonly Observable<unknown>[]): void {
    // Each task has its own subscription, so one that fails doesn't stop the others.
    for (const task of tasks) task.subscribe({ error: (error: unknown) => this.logger.error(place, error) });
  }
}
