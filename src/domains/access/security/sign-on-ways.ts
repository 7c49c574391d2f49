/*
 * Gives the screens one way to read and change how the customer signs on, whatever the phone.
 * look() loads the platform and then asks for biometrics and password side by side. turn() picks a
 * pair of start and outcome from the changes for a face or for a finger, starts it and delivers
 * the first report as true or false. The services report on shared streams and not as return
 * values, which is why the two halves are kept apart.
 */
import { inject, Injectable } from '@angular/core';
import {
  catchError,
  defer,
  EMPTY,
  filter,
  forkJoin,
  map,
  merge,
  type Observable,
  of,
  switchMap,
  take,
  tap,
} from 'rxjs';
import { EnrolmentFlow } from '#core/biometrics/enrolment-flow';
import { BiometricAction } from '#core/biometrics/face-id-event';
import { FaceIdService } from '#core/biometrics/face-id-service';
import { IdentityPlatform } from '#core/biometrics/identity-platform';
import { TidService, touchIdNews } from '#core/biometrics/tid-service';
import { BridgeService } from '#core/bridge/bridge-service';
import { DeviceService } from '#core/device/device-service';
import { type Notification, NotificationService } from '#core/step-up/notification-service';
import { is, notifications } from '#core/step-up/notifications';
import { AppStore } from '#core/stores/app-store';

/** What a phone knows its owner by. Its makers have two names for the finger. */
export type Biometrics = 'faceId' | 'touchId' | 'fingerprint';

export type Way = 'biometrics' | 'password';

/**
 * start() only sets things going and returns nothing; the result has to be picked up from outcome.
 */
interface Change {
  start(): void;
  readonly outcome: Observable<boolean>;
}

type Changes = Readonly<Record<Way, { readonly on: Change; readonly off: Change }>>;

/** How the customer can sign on, whichever phone it is. */
@Injectable({ providedIn: 'root' })
export class SignOnWays {
  private readonly face = inject(FaceIdService);
  private readonly touch = inject(TidService);
  private readonly platform = inject(IdentityPlatform);
  private readonly flow = inject(EnrolmentFlow);
  private readonly phone = inject(BridgeService);
  private readonly bus = inject(NotificationService);
  private readonly store = inject(AppStore);
  private readonly device = inject(DeviceService);

  /**
   * A face wins over the make of the phone, so an Android phone with a face gives faceId. Only
   * without one does the device decide between the two names for the finger.
   */
  get biometrics(): Biometrics {
    if (this.store.getGlobalConfig().getHasFaceId()) return 'faceId';
    return this.device.getDeviceInfo().device === 'android' ? 'fingerprint' : 'touchId';
  }

  /** Which ways are on. Biometrics are missing where the phone has none. Fails when the bank can't say. */
  look(): Observable<{ readonly biometrics?: boolean; readonly password: boolean }> {
    // The platform is loaded first and the state read after it. Doubt is forgotten only when both
    // answers are in; a failed look leaves it standing. Where there is no password choice, the
    // password counts as on.
    return this.platform.load().pipe(
      switchMap(() =>
        forkJoin({
          biometrics: this.biometrics === 'faceId' ? this.lookAtFace() : this.lookAtFinger(),
          password: this.store.getCustStore('isPasswordEnabled') ? this.platform.isPasswordOn() : of(true),
        }),
      ),
      tap(() => this.flow.forgetDoubt()),
    );
  }

  /** What was not reported as done may have been done all the same; the customer has been told so. */
  get isInDoubt(): boolean {
    return this.flow.isInDoubt;
  }

  /** Delivers whether it was done. */
  turn(way: Way, on: boolean): Observable<boolean> {
    const changes = this.biometrics === 'faceId' ? this.faceChanges() : this.touchChanges();
    // Taking start out of its object is fine because the entries are arrow functions and don't use
    // the object as this.
    const { start, outcome } = changes[way][on ? 'on' : 'off'];
    // Deferred, so nothing happens until someone subscribes. EMPTY adds no value of its own, and
    // its end does not end the merge, which goes on waiting for the outcome.
    const started = defer(() => {
      start();
      return EMPTY;
    });
    // The order matters: outcome is subscribed to before start() runs, so a report sent at once is
    // not missed. After the first report take(1) lets go of the stream, and later changes don't
    // reach this caller.
    return merge(outcome, started).pipe(take(1));
  }

  private lookAtFace(): Observable<boolean> {
    // A function, so that the store is read after the device details have arrived and not before.
    const isKnown = () => this.store.getCustStore('faceId.isDeviceRegisterd') === 'Y';
    // A state that is not empty counts as on too, so changed faces still show as a switch that is
    // on. The result is never undefined, so a phone with a face is not sent to enrol.
    return this.face.setFaceIdDeviceDetails().pipe(map(() => isKnown() || this.face.faceIdstate !== ''));
  }

  private lookAtFinger(): Observable<boolean | undefined> {
    // The order of the steps decides which errors are swallowed: a failing question about support
    // becomes undefined, while an error from isEnrolled() comes after the catch and reaches
    // whoever called look().
    return this.phone.isDeviceSupportedForTouchID().pipe(
      // A browser has no finger to ask for.
      catchError(() => of(false)),
      switchMap((isSupported) => (isSupported ? this.touch.isEnrolled() : of(undefined))),
    );
  }

  private faceChanges(): Changes {
    const { face } = this;
    // Read when the change is asked for. It chooses between two calls for biometrics; the password
    // has one call either way.
    const onPlatform = this.store.getCustStore('isTransmitEnabled');
    const origin = 'setting';
    // One stream carries the reports of all actions, so each change listens for its own. Any
    // status other than success becomes false.
    const outcomeOf = (wanted: BiometricAction) =>
      face.faceIdNotify$.pipe(
        filter(({ action }) => action === wanted),
        map(({ status }) => status === 'success'),
      );
    return {
      biometrics: {
        on: {
          start: () => (onPlatform ? face.transmitEnableFaceId(origin) : face.enableFaceId(origin)),
          outcome: outcomeOf(BiometricAction.REGISTER),
        },
        off: {
          start: () => (onPlatform ? face.transmitDenrollFaceID() : face.deenrollFaceID()),
          outcome: outcomeOf(BiometricAction.DEREGISTER),
        },
      },
      password: {
        on: { start: () => face.enablePassword(), outcome: outcomeOf(BiometricAction.PASSWORD_REGISTER) },
        off: {
          start: () => face.disablePassword(),
          outcome: outcomeOf(BiometricAction.PASSWORD_DE_REGISTER),
        },
      },
    };
  }

  private touchChanges(): Changes {
    const { touch } = this;
    // Success and failure come as two separate notifications; merged, they give one stream of true
    // and false like the one for the face.
    const either = (done: Notification, failed: Notification) => {
      const news = this.bus.notificationObservable;
      return merge(
        news.pipe(
          is(done),
          map(() => true),
        ),
        news.pipe(
          is(failed),
          map(() => false),
        ),
      );
    };
    return {
      biometrics: {
        on: { start: () => touch.goToEnableTouchID(), outcome: either(touchIdNews.set, touchIdNews.notSet) },
        off: {
          // The report of a failed removal is taken from the general notifications, unlike the
          // other three for the finger, which come from touchIdNews.
          start: () => touch.goToDisableTouchID(),
          outcome: either(touchIdNews.removed, notifications.touchIdNotRemoved),
        },
      },
      password: {
        on: {
          start: () => touch.transmitPasswordEnableService(),
          outcome: either(notifications.passwordEnabled, notifications.passwordNotEnabled),
        },
        off: {
          start: () => touch.transmitPasswordDisableService(),
          outcome: either(notifications.passwordDisabled, notifications.passwordNotDisabled),
        },
      },
    };
  }
}
