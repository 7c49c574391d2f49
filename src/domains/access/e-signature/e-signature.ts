import { inject, Injectable } from '@angular/core';
import {
  catchError,
  concatMap,
  defer,
  EMPTY,
  forkJoin,
  ignoreElements,
  type Observable,
  of,
  type OperatorFunction,
  switchMap,
  throwError,
} from 'rxjs';
import type { FlowKey } from '#base/flow';
import type { Decimal } from '#base/money';
import { ApiBase, keyOf } from '#business/api/api-base';
import { BridgeService } from '#core/bridge/bridge-service';
import { CallFailure } from '#core/calls/failure';
import type { FormReply } from '#core/calls/reply';
import type { Fields } from '#core/calls/request';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { CustomerProfile } from '#core/stores/customer-profile';

type Flag = 'Y' | 'N';

interface CertificateState {
  readonly certificateStatus?: string;
  readonly registeredUser?: string;
  readonly deviceIDMatch?: string;
  readonly serialNoMatch?: string;
}

/** What the bank knows of the customer's certificate, compared with the phone that asks. */
export interface Registration extends FormReply, FlowKey {
  readonly certificateStatus: 'NONE' | 'ACTIVE' | 'EXPIRED' | 'BLOCKED';
  readonly registeredUser: Flag;
  readonly deviceIDMatch: Flag;
  readonly serialNoMatch: Flag;
  /** The phone that holds it. */
  readonly manufacturer?: string;
  readonly model?: string;
  readonly daysLeft?: number;
}

/** Entered in online banking, where it waits for the signature. */
export interface OnlineTransaction extends FormReply, FlowKey {
  readonly payeeName: string;
  readonly accountName: string;
  readonly accountNumber: string;
  readonly amount: Decimal;
  readonly currencyCode: string;
  readonly toSign: string;
}

const group = 'eSignatureEnroll';
const pinScreen = 'ktro_eSignPIN';
const commonScreen = 'ktro_common_noForm';

/** The phone's words for a PIN that it has not accepted. */
const pinFailures: readonly string[] = ['WRONG_PIN', 'PIN_LOCKED', 'PIN_EXPIRED'];
export const isPinFailure = (code: string): boolean => pinFailures.includes(code);

/** The phone's word when it can't ask the bank whether the PIN may still be used. */
export const noConnection = 'NO_CONNECTION';

/** What the phone lacks, as codes of a refusal. */
export const noCamera = 'NO_CAMERA';
export const noCertificates = 'NO_CERTIFICATES';

/** The certificate lives on the phone, which asks for its PIN. The bank hears who holds it, and what it has signed. */
@Injectable({ providedIn: 'root' })
export class ESignatures extends ApiBase {
  private readonly bridge = inject(BridgeService);
  private readonly steps = inject(Steps);

  /** Begins the flow. All further steps go on from what it has brought. */
  look(): Observable<Registration | null> {
    return forkJoin([this.bridge.isCFCAenabled(), this.bridge.getDeviceIdInfo()]).pipe(
      catchError(() => throwError(() => failure(noCertificates))),
      switchMap(([{ isCFCAEnabled, CFCASerial }, { deviceId, manufacturer, deviceModel }]) => {
        if (isCFCAEnabled !== 'true') throw failure(noCertificates);
        const phone = { deviceID: deviceId, manufacturer, model: deviceModel };
        return this.getFlowData<Registration>({ CFCASerial, ...phone });
      }),
    );
  }

  /** Makes a certificate on the phone, under a PIN of the customer's choice, and has the bank accept it. */
  enrol(flow: FlowKey): Plan<FormReply> {
    return this.steps
      .given()
      .stepUp(pinScreen, { group })
      .prepare(() => this.bridge.CFCAEnrollmentScrn({}).pipe(this.unlessFailed()))
      .form(
        ({ CFCASerial, publicKey }) => this.getCFCAesignPin(flow, 'enrollCMR', { CFCASerial, publicKey }),
        { whereToLook: 'settings' },
      );
  }

  disable(flow: FlowKey): Plan<FormReply> {
    return this.steps
      .given()
      .prepare(() => this.bridge.CFCADisableCall({}).pipe(this.unlessFailed()))
      .stepUp(pinScreen, { group })
      .form(() => this.disableCMRUpdateCall(flow), { whereToLook: 'settings' });
  }

  /** With the phone's failure code it disables nothing: the bank hears why the step has ended. */
  disableCMRUpdateCall(flow: FlowKey, failureCode?: string): Observable<FormReply | null> {
    return this.getCFCAesignPin(flow, 'disablePINCMR', {
      ...(failureCode && isPinFailure(failureCode) && { pinAuthFailure: 'true' }),
      flowType: failureCode ? 'wrongEsignPIN' : 'disablePINUpdate',
    });
  }

  /** Ends without an answer when the customer closes the camera. */
  scan(flow: FlowKey): Observable<OnlineTransaction | null> {
    return this.bridge.CFCAQRScan({}).pipe(
      catchError(() => throwError(() => failure(noCamera))),
      concatMap((qrCode) =>
        qrCode ? this.getFlowData<OnlineTransaction>({ ...eventOf(flow, 'QRScan'), qrCode }) : EMPTY,
      ),
    );
  }

  authorise(transaction: OnlineTransaction): Plan<FormReply> {
    return this.steps
      .given(transaction)
      .prepare(({ toSign }) => this.bridge.CFCATxnSigningNative(toSign, '').pipe(this.unlessFailed()))
      .form(({ signature }) => this.getFlowData({ ...eventOf(transaction, 'QRVerifyConfirm'), signature }), {
        whereToLook: 'accounts',
      });
  }

  /** The phone says in its answer what it could not do. A screen that the customer has closed brings nothing. */
  private unlessFailed<Answer extends { readonly err: string }>(): OperatorFunction<Answer, Answer> {
    return concatMap((answer) => {
      if (!answer.err) return of(answer);
      return answer.err === 'CANCELLED' ? this.CFCACancelFlow() : throwError(() => failure(answer.err));
    });
  }

  /** The phone's own screens give way to the page from which the customer has come. */
  private CFCACancelFlow(): Observable<never> {
    return defer(() => this.bridge.CFCALumoraLinkout('LUMORA_CFCA_eSignSettingPage')).pipe(
      ignoreElements(),
      catchError(() => EMPTY),
    );
  }

  private getFlowData<Reply extends FormReply>(form: Fields): Observable<Reply | null> {
    return this.stepWithoutRow<Reply>(group, commonScreen, form);
  }

  private getCFCAesignPin(flow: FlowKey, event: string, fields: Fields): Observable<FormReply | null> {
    return this.stepWithoutRow(group, pinScreen, { ...eventOf(flow, event), ...fields });
  }
}

const eventOf = (flow: FlowKey, event: string): Fields => ({
  ...keyOf(flow),
  [flow.eiName ?? '_eventId']: event,
});

const failure = (code: string) => new CallFailure(200, JSON.stringify({ code }));

/** How the customer stands, and so which page he comes to. */
export function standingOf({
  certificateStatus,
  registeredUser,
  deviceIDMatch,
  serialNoMatch,
}: Registration) {
  if (certificateStatus === 'BLOCKED') return 'blocked';
  if (registeredUser === 'N') return 'none';
  // It is on another phone, or went with an earlier installation of the app.
  if (deviceIDMatch === 'N' || serialNoMatch === 'N') return 'elsewhere';
  return certificateStatus === 'EXPIRED' ? 'expired' : 'here';
}

export const asProfile = (state: CertificateState): Partial<CustomerProfile> => ({
  esign_certStatus: state.certificateStatus,
  esign_activeReg: state.registeredUser,
  esign_deviceIDMatch: state.deviceIDMatch,
  esign_serialNoMatch: state.serialNoMatch,
});
