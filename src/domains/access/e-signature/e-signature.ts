import { inject, Injectable } from '@angular/core';
import {
  catchError,
  concatMap,
  defer,
  EMPTY,
  filter,
  forkJoin,
  ignoreElements,
  map,
  type Observable,
  of,
  type OperatorFunction,
  switchMap,
  throwError,
} from 'rxjs';
import type { StepReply } from '#bank/calls';
import type { FlowKey, FormReply } from '#base/flow';
import { isNo } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { BridgeService } from '#core/bridge/bridge-service';
import { CallFailure } from '#core/calls/failure';
import { needed } from '#core/calls/reply';
import { NotificationService } from '#core/step-up/notification-service';
import { lumoraNotificationCodes } from '#core/step-up/notifications';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { CustomerProfile } from '#core/stores/customer-profile';

interface CertificateState {
  readonly certificateStatus?: string;
  readonly registeredUser?: string;
  readonly deviceIDMatch?: string;
  readonly serialNoMatch?: string;
}

/** What the bank knows of the customer's certificate, compared with the phone that asks. */
export type Registration = FormReply &
  StepReply<'eSignatureEnroll/ktro_common_noForm', ''> & { readonly phone?: Phone };

/** The one that asks. */
interface Phone {
  readonly model?: string;
  /** Of the certificate that it holds; empty where it has none. */
  readonly CFCASerial: string;
}

/** Entered in online banking, where it waits for the signature. */
export type OnlineTransaction = FormReply & StepReply<'eSignatureEnroll/ktro_common_noForm', 'QRScan'>;

/** What the customer has closed on the phone: the set-up of a PIN, or the question for the one that he has. */
type Cancelled = 'RegisterBack' | 'DisableOldPinback' | 'QRVerifyConfirm' | 'PntVerifyCancel';

const group = 'eSignatureEnroll';
const pinScreen = 'ktro_eSignPIN';

/** The phone's words for a PIN that it has not accepted. */
const pinFailures: readonly string[] = ['WRONG_PIN', 'PIN_LOCKED', 'PIN_EXPIRED'];
export const isPinFailure = (code: string): boolean => pinFailures.includes(code);

/** The phone's word when it can't ask the bank whether the PIN may still be used. */
export const noConnection = 'NO_CONNECTION';

/** What the phone lacks, as codes of a refusal. */
export const noCamera = 'NO_CAMERA';
export const noCertificates = 'NO_CERTIFICATES';

/** The phone could not do its part, and says so itself. */
export class PhoneFailure extends CallFailure {}

/** The certificate lives on the phone, which asks for its PIN. The bank hears who holds it, and what it has signed. */
@Injectable({ providedIn: 'root' })
export class ESignatures extends ApiBase {
  private readonly bridge = inject(BridgeService);
  private readonly steps = inject(Steps);
  private readonly bus = inject(NotificationService);

  /** Begins the flow. All further steps go on from what it has brought. */
  look(): Observable<Registration> {
    return forkJoin([this.bridge.isCFCAenabled(), this.bridge.getDeviceIdInfo()]).pipe(
      catchError(() => throwError(() => failure(noCertificates))),
      switchMap(([{ isCFCAEnabled, CFCASerial }, { deviceId, manufacturer, deviceModel }]) => {
        if (isNo(isCFCAEnabled)) throw failure(noCertificates);
        const phone = { deviceID: deviceId, manufacturer, model: deviceModel };
        return this.step('eSignatureEnroll/ktro_common_noForm', '', { CFCASerial, ...phone }).pipe(
          map((told) => ({ ...told, phone: { model: deviceModel, CFCASerial } })),
        );
      }),
    );
  }

  /**
   * Makes a certificate on the phone, under a PIN of the customer's choice, and has the bank accept it. Whoever thinks
   * better of it `isForPayment` goes back to that.
   *
   * @param before how he stood as he came.
   */
  enrol(flow: FlowKey, before: Registration, isForPayment: boolean): Plan<FormReply> {
    const closed = isForPayment ? 'PntVerifyCancel' : 'RegisterBack';
    return this.steps
      .given()
      .stepUp(pinScreen, { group })
      .ask(() =>
        this.bridge.CFCAEnrollmentScrn({}).pipe(
          this.unlessFailed(closed),
          switchMap((made) => (made.publicKey ? of(made) : this.madeByPhone(before))),
        ),
      )
      .form(
        ({ CFCASerial, publicKey }) =>
          publicKey
            ? this.step('eSignatureEnroll/ktro_eSignPIN', 'enrollCMR', { CFCASerial, publicKey }, flow)
            : of({ status: 'success' }),
        { whereToLook: 'settings' },
      );
  }

  /** A phone that hands out no certificate has seen to all with the bank, unless the customer has closed its screens. */
  private madeByPhone(before: Registration) {
    return this.look().pipe(
      concatMap((now) => {
        const isNew = standingOf(before) !== 'here' || now.phone?.CFCASerial !== before.phone?.CFCASerial;
        return isNew && standingOf(withKnown(now)) === 'here' ? of({ CFCASerial: '', publicKey: '' }) : EMPTY;
      }),
    );
  }

  disable(flow: FlowKey): Plan<FormReply> {
    return this.steps
      .given()
      .ask(() =>
        this.bridge.CFCADisableCall({}).pipe(
          this.unlessFailed('DisableOldPinback'),
          filter(({ successtext }) => Boolean(successtext)),
        ),
      )
      .stepUp(pinScreen, { group })
      .form(() => this.disableCMRUpdateCall(flow), { whereToLook: 'settings' });
  }

  /** With the phone's failure code it disables nothing: the bank hears why the step has ended. */
  disableCMRUpdateCall(flow: FlowKey, failureCode?: string): Observable<FormReply> {
    const fields = {
      ...(failureCode && isPinFailure(failureCode) && { pinAuthFailure: 'true' }),
      flowType: failureCode ? 'wrongEsignPIN' : 'disablePINUpdate',
    } as const;
    return this.step('eSignatureEnroll/ktro_eSignPIN', 'disablePINCMR', fields, flow);
  }

  /** Ends without an answer when the customer closes the camera. */
  scan(flow: FlowKey): Observable<OnlineTransaction> {
    return this.bridge.CFCAQRScan({}).pipe(
      catchError(() => throwError(() => failure(noCamera))),
      concatMap((qrCode) =>
        qrCode ? this.step('eSignatureEnroll/ktro_common_noForm', 'QRScan', { qrCode }, flow) : EMPTY,
      ),
    );
  }

  /** `verify` gets what the phone has signed. */
  authorise(
    transaction: OnlineTransaction,
    verify: (signature: string) => Observable<FormReply>,
  ): Plan<FormReply> {
    return this.steps
      .given(transaction)
      .ask(({ toSign }) =>
        this.bridge.CFCATxnSigningNative(needed(toSign), '').pipe(
          this.unlessFailed('QRVerifyConfirm'),
          filter(({ signature }) => Boolean(signature)),
        ),
      )
      .form(({ signature }) => verify(signature), { whereToLook: 'accounts' });
  }

  verify(signature: string, flow: FlowKey): Observable<FormReply> {
    return this.step('eSignatureEnroll/ktro_common_noForm', 'QRVerifyConfirm', { signature }, flow);
  }

  /** The phone says in its answer what it could not do. A screen that the customer has closed may bring none. */
  private unlessFailed<Answer extends { readonly err: string }>(
    closed: Cancelled,
  ): OperatorFunction<Answer | null, Answer> {
    return concatMap((answer) => {
      if (!answer?.err) return of(answer ?? ({} as Answer));
      return answer.err === 'CANCELLED' ? this.CFCACancelFlow(closed) : throwError(() => failure(answer.err));
    });
  }

  /** The phone's own screens give way to the settings, or the customer goes back to where he was about to pay. */
  private CFCACancelFlow(closed: Cancelled): Observable<never> {
    if (closed === 'QRVerifyConfirm' || closed === 'PntVerifyCancel') {
      const { LUMORA, BACKTONATIVE: code } = lumoraNotificationCodes;
      return defer(() => {
        this.bus.notify({ ...LUMORA, code, message: null });
        return EMPTY;
      });
    }
    return defer(() => this.bridge.CFCALumoraLinkout('LUMORA_CFCA_eSignSettingPage')).pipe(
      ignoreElements(),
      catchError(() => EMPTY),
    );
  }
}

const failure = (code: string) => new PhoneFailure(200, JSON.stringify({ code }));

/** How the customer stands, and so which page he comes to. */
export function standingOf({
  certificateStatus,
  registeredUser,
  deviceIDMatch,
  serialNoMatch,
}: CertificateState) {
  if (certificateStatus === 'BLOCKED') return 'blocked';
  if (!registeredUser || isNo(registeredUser)) return 'none';
  if (isNo(deviceIDMatch)) return 'elsewhere';
  if (certificateStatus === 'EXPIRED') return 'expired';
  // It went with an earlier installation of the app.
  return isNo(serialNoMatch) ? 'elsewhere' : 'here';
}

/** What the bank leaves out of its word on the certificate, the profile may know: if nothing else, which phone holds it. */
export function withKnown<Told extends CertificateState & Pick<Registration, 'phone'>>(
  told: Told,
  profile: Partial<CustomerProfile> = {},
) {
  const { phone } = told;
  const holder = profile.esign_model;
  const isOther = phone?.model && holder && holder.toLowerCase() !== phone.model.toLowerCase();
  return {
    ...told,
    certificateStatus: told.certificateStatus ?? profile.esign_certStatus,
    registeredUser: told.registeredUser ?? profile.esign_activeReg ?? (holder ? 'Y' : undefined),
    deviceIDMatch: told.deviceIDMatch ?? profile.esign_deviceIDMatch ?? (isOther ? 'N' : undefined),
    serialNoMatch:
      told.serialNoMatch ?? profile.esign_serialNoMatch ?? (phone?.CFCASerial === '' ? 'N' : undefined),
  };
}

export const asProfile = (state: CertificateState): Partial<CustomerProfile> => ({
  esign_certStatus: state.certificateStatus,
  esign_activeReg: state.registeredUser,
  esign_deviceIDMatch: state.deviceIDMatch,
  esign_serialNoMatch: state.serialNoMatch,
});
