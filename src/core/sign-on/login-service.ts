import { inject, Injectable } from '@angular/core';
import { catchError, defer, map, type Observable, of, shareReplay, switchMap, tap, throwError } from 'rxjs';
import { legacyRecord } from '#base/legacy-record';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppController } from '#core/calls/app-controller';
import { CallFailure } from '#core/calls/failure';
import { CommonService } from '#core/market/common-service';
import { DeeplinkService } from '#core/routing/deeplink-service';
import { DeviceService } from '#core/device/device-service';
import { LoggerService } from '#core/analytics/loggers';
import { SessionService } from '#core/session/session-service';
import { AppStore } from '#core/stores/app-store';
import { isInUse, profileIn, type SignOnInputs, type SignOnReply } from './sign-on-reply';

declare module '#core/stores/values' {
  interface CustomerValues {
    /** Key of the sign-on flow's next step, and the field that carries it. */
    fek: string;
    fekName: string;
    /** False: the bank has sent the customer's accounts and cards. */
    isCardDataEmpty: boolean;
  }
}

/** Signs the customer on and off, and knows whether there is one. */
@Injectable({ providedIn: 'root' })
export class LoginService {
  private readonly controller = inject(AppController);
  private readonly store = inject(AppStore);
  private readonly common = inject(CommonService);
  private readonly session = inject(SessionService);
  private readonly bridge = inject(BridgeService);
  private readonly deeplink = inject(DeeplinkService);
  private readonly logger = inject(LoggerService).prettyLogger('LoginService');

  /** The customer wants the session at the other device ended: the next `login` does that and goes on. */
  concurrentSessionLogin = false;
  readonly deviceType = inject(DeviceService).getDeviceInfo().device;
  /** The last sign-off. Whoever waits for one that got lost sends it again. */
  private leaving: Observable<unknown> = of(undefined);

  /** A customer is signed on in the container. */
  get isLoggedIn(): boolean {
    return this.store.getCustomerProfile() !== undefined;
  }

  /**
   * Gets the key for secrets. The bank changes it from time to time: whoever is about to encrypt something before
   * the sign-on asks anew. Until the bank has heard of the last sign-off it would go on with that session, or end
   * the new one.
   */
  renewKey(): Observable<SignOnReply> {
    return defer(() => this.leaving).pipe(
      switchMap(() => this.postForm('begin', {})),
      tap(({ eid, publicKeyMod, publicKeyExp }) => {
        if (eid && publicKeyMod && publicKeyExp)
          this.common.configureE2E({ eid, publicKeyMod, publicKeyExp });
      }),
    );
  }

  /** Whether the bank still knows the customer, as it does after a reload and after a sign-on in the legacy pages. */
  resume(): Observable<boolean> {
    return this.renewKey().pipe(map((reply) => this.take(reply)));
  }

  /** A refusal arrives as a reply: its status is not "success". */
  login(inputs: SignOnInputs): Observable<SignOnReply> {
    const isTakingOver = this.concurrentSessionLogin;
    this.concurrentSessionLogin = false;
    return (isTakingOver ? this.takeOver(inputs) : this.authenticate(inputs)).pipe(
      tap((reply) => {
        this.session.isTouchIdCustomer = this.take(reply) && 'biometricToken' in inputs;
      }),
    );
  }

  /** Signs on the customer who had to accept new terms first. */
  acceptTerms(): Observable<SignOnReply> {
    return this.goOn('acceptTermsAndConditions').pipe(tap((reply) => this.take(reply)));
  }

  /** Encrypts a secret for the bank: key id, ",b" and the encrypted value. Fails at once when there is no key. */
  thinClientEncrypt(secret: string): Observable<string> {
    return defer(async () => {
      const { eid, publicKeyMod, publicKeyExp } = this.store.getE2EData() ?? {};
      if (!eid || !publicKeyMod || !publicKeyExp) throw new Error('The bank has sent no key for secrets');
      const { encryptData } = await import('#base/crypto/rsa');
      return `${eid.trim()},b${encryptData(secret.trim(), publicKeyMod.trim(), publicKeyExp.trim())}`;
    });
  }

  /** What the bank says of its maintenance: `maintenanceMode` reads it. */
  getMaintenancePopup(): Observable<Readonly<Record<string, unknown>>> {
    const now = { uriParam: [Date.now()] };
    return this.controller
      .post<Readonly<Record<string, unknown>>>('maintenance', 'maintenancePopup', {}, now)
      .pipe(
        map((document) => document ?? {}),
        catchError((cause: unknown) => {
          const message = 'blackoutJson Error';
          this.logger.error('getMaintenancePopup()', message, cause);
          return throwError(() => new Error(message, { cause }));
        }),
      );
  }

  /** Signs the customer off: at the bank, in the legacy pages and here. */
  clearSession(): void {
    this.leaving = this.postForm('signOff', {}).pipe(
      // Whatever the bank answers, it has heard.
      catchError((error: unknown) => (isUnheard(error) ? throwError(() => error) : of(undefined))),
      shareReplay(1),
    );
    this.leaving.subscribe({
      error: (error: unknown) => this.logger.error('clearSession()', error),
    });
    if (legacyRecord()) this.common.executeKTAndReturnVoid({ signature: 'KT.clearSessionInR47' });
    this.clearPostLogoff();
  }

  /** Forgets the customer here; at the bank nothing changes. */
  clearPostLogoff(): void {
    this.concurrentSessionLogin = false;
    this.session.isTouchIdCustomer = false;
    this.session.enhancedBiometric = false;
    // The next customer has not asked for it.
    this.deeplink.clearSelection();
    this.store.endSession();
  }

  /** The phone ends the session and shows its own first screen. `isWished`: the customer asked for it. */
  nativeLogoff(isWished: boolean, reason = ''): void {
    if (!isWished) this.logger.error('nativeLogoff()', reason);
    this.bridge.logoffUser();
    this.clearPostLogoff();
  }

  private authenticate(inputs: SignOnInputs): Observable<SignOnReply> {
    return this.postForm('authenticate', this.generateReqData(inputs));
  }

  private generateReqData({ userId, ...secret }: SignOnInputs) {
    return { userid: userId, deviceType: this.deviceType, ...secret };
  }

  /** When the flow has expired while the customer was thinking, it starts again by itself. */
  private takeOver(inputs: SignOnInputs): Observable<SignOnReply> {
    const endOther = () => this.goOn('terminatePrevSessionAndContinue');
    return endOther().pipe(
      catchError((error: unknown) =>
        isExpired(error)
          ? this.authenticate(inputs).pipe(switchMap((reply) => (isInUse(reply) ? endOther() : of(reply))))
          : throwError(() => error),
      ),
    );
  }

  /** Takes the flow's next step. */
  private goOn(event: string): Observable<SignOnReply> {
    return defer(() => {
      const key = { [this.store.getCustStore('fekName') ?? '']: this.store.getCustStore('fek') };
      return this.postForm('authenticate', { ...key, _eventId: event });
    });
  }

  private postForm(
    step: string,
    form: Readonly<Record<string, string | undefined>>,
  ): Observable<SignOnReply> {
    return this.controller.postFormData<SignOnReply>('signon', step, form).pipe(
      map((reply) => {
        if (!reply) throw new CallFailure(200, '');
        this.store.addCustStore('fek', reply.fek);
        this.store.addCustStore('fekName', reply.fekName);
        return reply;
      }),
    );
  }

  /** Whether the customer is signed on. */
  private take(reply: SignOnReply): boolean {
    const profile = profileIn(reply);
    if (!profile) return false;
    this.store._setCustomerProfile(profile);
    this.store.addCustStore('isCardDataEmpty', !profile.accountClusters?.length);
    return true;
  }
}

/** No answer came: the request may not have reached the bank. */
const isUnheard = (error: unknown): boolean => error instanceof CallFailure && error.status === null;

/** The bank no longer knows the flow: its key is spent, or too old. */
const isExpired = (error: unknown): boolean => error instanceof CallFailure && error.status === 410;
