import { inject, Injectable } from '@angular/core';
import {
  catchError,
  defer,
  forkJoin,
  map,
  type Observable,
  of,
  Subject,
  switchMap,
  tap,
  throwError,
} from 'rxjs';
import { LoggerService } from '#core/analytics/loggers';
import { BridgeService } from '#core/bridge/bridge-service';
import { BankService } from '#core/calls/bank-service';
import { Lasts } from '#core/session/lasts';
import { LoginService } from '#core/sign-on/login-service';
import { Steps } from '#core/step-up/steps';
import { AppStore } from '#core/stores/app-store';
import { EnrolmentFlow } from './enrolment-flow';
import { BiometricAction, biometricsChanged, type FaceIdEvent } from './face-id-event';
import { IdentityPlatform } from './identity-platform';

declare module '#core/stores/values' {
  interface CustomerValues {
    /** The phone gives out a token for the customer's face. */
    'faceId.isDeviceRegisterd': 'Y';
  }
}

const popupContent = 'Allow permission for face id authentication';
const modality = 'face_id';
/** Milliseconds before a phone that can't reach the identity platform is reported. */
const pause = 1000;
const nothing = (): Observable<void> => of(undefined);

/** Lets the customer sign on with the face, or no longer. How each change has ended comes on `faceIdNotify$`. */
@Injectable({ providedIn: 'root' })
export class FaceIdService {
  private readonly bank = inject(BankService);
  private readonly phone = inject(BridgeService);
  private readonly platform = inject(IdentityPlatform);
  private readonly flow = inject(EnrolmentFlow);
  private readonly login = inject(LoginService);
  private readonly store = inject(AppStore);
  private readonly logger = inject(LoggerService).prettyLogger('FaceIdService');
  private readonly steps = inject(Steps);
  private readonly events = new Subject<FaceIdEvent>();

  readonly faceIdNotify$ = this.events.asObservable();
  /** The phone's code for what is wrong with an enrolled face; empty while all is well. */
  @Lasts('session') faceIdstate = '';

  /** The origin says where the customer was asked, such as "setting". */
  enableFaceId(origin: string): void {
    this.enrol(origin);
  }

  deenrollFaceID(): void {
    this.remove();
  }

  /** Turns the sign-on with the face on where the identity platform is in use. */
  transmitEnableFaceId(origin: string): void {
    this.enrol(origin, () => this.platform.register(modality));
  }

  transmitDenrollFaceID(): void {
    this.remove(() => this.platform.deRegister(modality));
  }

  enablePassword(): void {
    this.platform
      .turnPassword(true, pause)
      .subscribe((isDone) => this.tell(BiometricAction.PASSWORD_REGISTER, isDone));
  }

  disablePassword(): void {
    this.platform
      .turnPassword(false, pause)
      .subscribe((isDone) => this.tell(BiometricAction.PASSWORD_DE_REGISTER, isDone));
  }

  /** Notes in the store whether the phone gives out a token for the customer's face. */
  setFaceIdDeviceDetails(): Observable<'success' | 'error'> {
    return defer(() => {
      const { activeUserId } = this.store.getCustomerProfile() ?? {};
      if (!activeUserId) throw new Error('Nobody is signed on');
      return this.phone.retrieveFaceIDData(activeUserId);
    }).pipe(
      map(({ faceIDToken }) => {
        this.faceIdstate = '';
        if (faceIDToken) this.store.addCustStore('faceId.isDeviceRegisterd', 'Y');
        return 'success' as const;
      }),
      catchError((error: unknown) => {
        this.logger.error('setFaceIdDeviceDetails()', error);
        this.faceIdstate = error === biometricsChanged ? biometricsChanged : '';
        return of('error' as const);
      }),
    );
  }

  /** The settings go by the phone, so a key stays there only if the bank has said yes to it. */
  private enrol(origin: string, first = nothing): void {
    let hasKey = false;
    const vouched = () =>
      this.setFaceIdDeviceDetails().pipe(
        tap((end) => {
          if (end === 'error') throw new Error('The phone does not vouch for the face');
        }),
      );
    const enrolment = this.steps
      .given()
      .ask(() => forkJoin({ onPlatform: first() }))
      .ask(() => this.bank.step('faceid/registerFaceID', '', { origin }))
      .ask(() => forkJoin({ publicKey: this.keyOfFace(() => (hasKey = true)) }))
      .form(
        ({ publicKey, ...key }) =>
          this.flow.complete(this.bank.step('faceid/registerFaceID', 'complete', { publicKey }, key)),
        { whereToLook: 'settings', afterwards: vouched },
      );
    this.flow.change(enrolment).subscribe((isDone) => {
      const tell = () => this.tell(BiometricAction.REGISTER, isDone);
      if (isDone || !hasKey) tell();
      else this.forget().subscribe({ next: tell, error: tell });
    });
  }

  /** From then on the key signs the customer on, so it travels like a password. */
  private keyOfFace(onMade: () => void): Observable<string> {
    return this.phone.evaluateFaceID(popupContent, { action: 'faceidauthcall' }, 'false').pipe(
      tap(() => this.tell(BiometricAction.ENROLLMENT_STARTED, true)),
      switchMap(({ publicKey, authStatus }) => {
        if (!publicKey) return throwError(() => authStatus);
        onMade();
        return this.login.thinClientEncrypt(publicKey);
      }),
    );
  }

  /** The bank first. Without the phone's key the face signs nobody on, whatever the bank has heard. */
  private remove(first = nothing): void {
    const forgotten = () => this.forget();
    const removal = this.steps
      .given()
      .ask(() => forkJoin({ onPlatform: first() }))
      .form(() => this.bank.step('faceid/deenrollFaceID', '', {}), {
        whereToLook: 'settings',
        afterwards: forgotten,
        inDoubt: forgotten,
      });
    this.flow.change(removal).subscribe((isDone) => this.tell(BiometricAction.DEREGISTER, isDone));
  }

  private forget(): Observable<unknown> {
    return this.phone.deleteTouchID().pipe(
      tap(() => {
        this.faceIdstate = '';
        this.store.addCustStore('faceId.isDeviceRegisterd');
      }),
    );
  }

  private tell(action: BiometricAction, isDone: boolean): void {
    this.events.next(
      isDone ? { action, status: 'success' } : { action, status: 'error', errorMsg: 'Something Went Wrong' },
    );
  }
}
