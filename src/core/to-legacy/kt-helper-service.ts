import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { defer, type Observable, of, ReplaySubject } from 'rxjs';
import { textAt } from '#base/member-at';
import { sendPageEvent } from '#base/page-events';
import { screenOwner } from '#base/screen-owner';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { Lasts } from '#core/session/lasts';
import { SessionService } from '#core/session/session-service';
import { AppStore, type E2EData } from '#core/stores/app-store';
import { callLegacy } from './legacy-call';

/** A key that the page has come with bears no id until the bank has sent its own. */
function e2eDataIn(record: unknown): E2EData {
  const part = (name: keyof E2EData) => textAt(record, name);
  const data = { eid: part('eid'), publicKeyMod: part('publicKeyMod'), publicKeyExp: part('publicKeyExp') };
  if (!data.publicKeyMod || !data.publicKeyExp) throw new Error('The legacy pages have no key data');
  return data;
}

/** The container's link to the legacy pages. */
@Injectable({ providedIn: 'root' })
export class KtHelperService {
  private readonly store = inject(AppStore);
  private readonly common = inject(CommonService);
  private readonly session = inject(SessionService);
  private readonly utils = inject(AppUtils);
  private readonly router = inject(Router);

  /** Screens that host the global menu push true when they open and false when they close. */
  @Lasts('page') readonly globalMenuLoaded = new ReplaySubject<boolean>(1);

  /** Address of the screen that has led to a legacy page last. */
  @Lasts('session') opener = '';

  /** A web view of the container's own has none, nor has a browser: nothing that leads there is offered. */
  get hasLegacyPages(): boolean {
    return !this.store.getValue('isWKbinary') && !this.store.getValue('isAlone');
  }

  /** The key data of the end-to-end encryption that the legacy pages set up. Fails when they have none. */
  getE2E(): Observable<E2EData> {
    return defer(() => of(e2eDataIn(callLegacy({ signature: 'KT.getE2EData' }))));
  }

  /**
   * Hands the screen to a legacy page: `key` is an entry of `coToggleConst` of the global configuration. From there
   * the customer goes to the legacy pages' home or, with `isFromLumora`, back to the screen that shows now.
   */
  navigateToKT(key: string, extras?: Readonly<Record<string, unknown>>, isFromLumora = false): void {
    if (!this.hasLegacyPages) return this.utils.notifyError({});
    this.opener = this.router.url;
    screenOwner.giveTo('legacy');
    void this.router.navigateByUrl('/none');
    sendPageEvent(document, 'kt:navigate', {
      isFromLumora,
      screen: key,
      loadE2E: true,
      sessionInterdictionDone: this.store.isSessionOTPAvailable(),
      isHRTLogin: this.session.isTouchIdCustomer,
      extra: extras,
    });
  }

  /** The legacy pages tell the customer why his session is over: for a sign-on elsewhere, unless the bank says otherwise. */
  r47ConcurrentPopup(errorMsg = ''): void {
    this.common.executeKTAndReturnVoid({
      signature: 'KT.util.multiLoginError',
      args: [errorMsg ? { errorMsg } : { errorCode: 'MULTILOGINERROR' }],
    });
  }

  /** Hides the loader of the legacy pages. */
  unblockUI(): void {
    window.unblockUI?.();
  }
}
