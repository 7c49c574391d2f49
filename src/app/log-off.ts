import { inject, Injectable } from '@angular/core';
import { legacyRecord } from '#base/legacy-record';
import { sendPageEvent } from '#base/page-events';
import { AppController } from '#core/calls/app-controller';
import { AnimationService } from '#core/routing/animation-service';
import { type AppSource, CommonService } from '#core/market/common-service';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';
import { callLegacy, type LegacyCall } from '#core/to-legacy/legacy-call';
import { LoginService } from '#core/sign-on/login-service';
import { AppStore } from '#core/stores/app-store';

/** Whose first page the customer sees afterwards, by what hosts the app. */
const hosts: Readonly<Record<AppSource, 'phone' | 'container' | 'legacy'>> = {
  CO_NATIVE: 'phone',
  QJV_NATIVE: 'phone',
  CO_HYBRID: 'container',
  CO_BROWSER: 'container',
  QJV_HYBRID: 'legacy',
  QJV_BROWSER: 'legacy',
};

/** Ends the session where it is the app that wants it ended. */
@Injectable({ providedIn: 'root' })
export class LogOff {
  private readonly controller = inject(AppController);
  private readonly login = inject(LoginService);
  private readonly common = inject(CommonService);
  private readonly ktHelper = inject(KtHelperService);
  private readonly animation = inject(AnimationService);
  private readonly store = inject(AppStore);

  /** From now on a session that the bank has ended ends here, too. */
  listen(): void {
    this.controller.signOnRequired.subscribe(({ customCode }) => {
      if (this.login.isLoggedIn) this.onErrorLogoff(customCode);
    });
  }

  /** The customer wants to go. */
  logoffUser(): void {
    const host = hosts[this.common.appSource];
    if (host === 'phone') this.login.nativeLogoff(true, '');
    if (host === 'legacy') this.leaveToLegacy();
    if (host === 'container') this.leaveToSignOn();
  }

  /** The session has ended without the customer, who learns why. */
  onErrorLogoff(reason: string): void {
    const host = hosts[this.common.appSource];
    if (host === 'phone') return this.login.nativeLogoff(false, reason);
    this.store.addVistStore('sessionExpired', true);
    this.logoffUser();
    if (host === 'legacy') this.ktHelper.r47ConcurrentPopup();
  }

  private leaveToSignOn(): void {
    if (legacyRecord()) this.clearSessionForCOToggle();
    this.login.clearSession();
    this.animation.routingService('backward', '', '/main', { replaceUrl: true });
  }

  private leaveToLegacy(): void {
    this.login.clearSession();
    if (!this.store.getValue('isWKbinary')) this.showBlankView();
    this.common.executeKTAndReturnVoid({ signature: 'KT.globalNav.goToSignonPage' });
  }

  private showBlankView(): void {
    try {
      callLegacy({ signature: 'KT.getR47Flow', chain: { signature: 'renderBlankView' } });
    } catch {
      sendPageEvent(document, 'r47:backToKT');
    }
  }

  /** The legacy pages would otherwise go on counting the time of a session that is no longer theirs. */
  private clearSessionForCOToggle(): void {
    const calls: readonly LegacyCall[] = [
      { signature: 'KT.sessionTimer.sessionTimeoutOpts', args: ['destroy'] },
      { signature: 'win.KT.clearSessionInR47' },
      { signature: 'KT.getR47Flow', chain: { signature: 'disableKTSessionTimeout' } },
    ];
    for (const call of calls) this.common.executeKTAndReturnVoid(call);
  }
}
