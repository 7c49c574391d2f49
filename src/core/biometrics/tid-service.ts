import { inject, Injectable } from '@angular/core';
import { catchError, delay, forkJoin, map, type Observable, of } from 'rxjs';
import { isNo } from '#base/told';
import { BridgeService } from '#core/bridge/bridge-service';
import { BankService } from '#core/calls/bank-service';
import { needed } from '#core/calls/reply';
import { StorageService } from '#core/device/storage-service';
import { CommonService } from '#core/market/common-service';
import { type Notification, NotificationService } from '#core/step-up/notification-service';
import { notifications } from '#core/step-up/notifications';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { EnrolmentFlow } from './enrolment-flow';
import { IdentityPlatform } from './identity-platform';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The phone decrypts remembered user ids by itself. */
    userIdDecryptBinary: boolean;
  }
}

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    userIdDecryptBinary?: boolean;
    /** The market is in Europe, the Middle East or Africa. */
    isEMEA?: boolean;
  }
}

/** Where the phone has to be asked: milliseconds before one that can't reach the identity platform is reported. */
const pause = 1500;
const modality = 'fingerprint';

/** How turning touch ID on or off has ended, beside `notifications.touchIdNotRemoved`. */
export const touchIdNews = {
  set: { code: 1, message: 'TID_ENROLLED', category: 'ENROLL_TID' },
  notSet: { code: 0, message: 'TID_ERROR', category: 'ENROLL_TID' },
  removed: { code: 1, message: 'TID_DEENROLLED', category: 'DE_ENROLL_TID' },
} as const satisfies Readonly<Record<string, Notification>>;

/** Lets the customer sign on with a finger, or no longer. How each change has ended comes as a notification. */
@Injectable({ providedIn: 'root' })
export class TidService {
  private readonly bank = inject(BankService);
  private readonly phone = inject(BridgeService);
  private readonly platform = inject(IdentityPlatform);
  private readonly flow = inject(EnrolmentFlow);
  private readonly bus = inject(NotificationService);
  private readonly store = inject(AppStore);
  private readonly common = inject(CommonService);
  private readonly storage = inject(StorageService);
  private readonly steps = inject(Steps);

  /** Whether the bank takes the customer's finger, on whichever phone, and this one holds his token. */
  isEnrolled(): Observable<boolean> {
    const { activeUserId = '' } = this.store.getCustomerProfile() ?? {};
    return forkJoin({
      atBank: this.bank.step('touchid/touchIDStatus', '', {}),
      // What the phone can't answer is not so.
      isHeld: this.phone.isTouchIDUser(activeUserId).pipe(catchError(() => of(false))),
      // Where the bank doesn't say, it is as the phone has it.
    }).pipe(map(({ atBank, isHeld }) => !isNo(atBank.isTouchIDEnrolled) && isHeld));
  }

  /** The bank's token counts once the phone holds it. */
  goToEnableTouchID(): void {
    const { activeUserId = '' } = this.store.getCustomerProfile() ?? {};
    const enrolled = this.onPlatform(() => this.platform.register(modality))
      // Whichever phone the customer has used before, from now on it is this one.
      .ask(() => this.bank.step('touchid/enroll_touchid', '', { TouchIDMode: '4' }))
      .ask(({ touchIDToken }) =>
        forkJoin({ kept: this.phone.r47StoreTouchID(activeUserId, needed(touchIDToken)) }),
      )
      .form((key) => this.flow.complete(this.bank.step('touchid/enroll_touchid', 'complete', {}, key)), {
        whereToLook: 'settings',
      });
    this.report(enrolled, touchIdNews.set, touchIdNews.notSet, () => {
      this.storage.setItemLocalStorage('tidTokenDisabledFlag', false, false);
      this.storage.removeItemLocalStorage('tidMaxAuthAttempt');
    });
  }

  goToDisableTouchID(): void {
    const { functionsEligible } = this.store.getGlobalConfig();
    const isDecryptedByPhone =
      this.common.getFeatureRuleByKey('userIdDecryptBinary') || functionsEligible.userIdDecryptBinary;
    const form = {
      TouchIDMode: '2',
      userIdDecryptBinary: isDecryptedByPhone ? 'true' : undefined,
    } as const;
    const removed = this.onPlatform(() => this.platform.deRegister(modality))
      // Whoever has called is through by then.
      .ask(() => of({}).pipe(delay(0)))
      .form(() => this.bank.step('touchid/deenroll_touchid', '', form), {
        whereToLook: 'settings',
        afterwards: () => this.phone.deleteTouchID(),
      });
    this.report(removed, touchIdNews.removed, notifications.touchIdNotRemoved, () =>
      this.clearLocalStorageOnDeEnrollTID(),
    );
  }

  /** Forgets on this phone what signing on with a finger has left there. */
  clearLocalStorageOnDeEnrollTID(): void {
    if (this.store.getGlobalConfig().functionsEligible.isEMEA !== true) {
      this.storage.removeItemLocalStorage('UIDstatusArray');
      this.storage.removeItemLocalStorage('userIdListArray');
    }
    this.storage.setItemLocalStorage('tidTokenDisabledFlag', true, false);
    this.storage.removeItemLocalStorage('tidMaxAuthAttempt');
  }

  transmitPasswordEnableService(): void {
    const { passwordEnabled, passwordNotEnabled } = notifications;
    this.platform
      .turnPassword(true, pause)
      .subscribe((isDone) => this.bus.notify(isDone ? passwordEnabled : passwordNotEnabled));
  }

  transmitPasswordDisableService(): void {
    const { passwordDisabled, passwordNotDisabled } = notifications;
    this.platform
      .turnPassword(false, pause)
      .subscribe((isDone) => this.bus.notify(isDone ? passwordDisabled : passwordNotDisabled));
  }

  private onPlatform(change: () => Observable<void>) {
    const draft = this.steps.given();
    return this.store.getCustStore('isTransmitEnabled')
      ? draft.ask(() => forkJoin({ onPlatform: change() }))
      : draft;
  }

  private report(change: Plan, done: Notification, failed: Notification, next: () => void): void {
    this.flow.change(change).subscribe((isDone) => {
      if (isDone) next();
      this.bus.notify(isDone ? done : failed);
    });
  }
}
