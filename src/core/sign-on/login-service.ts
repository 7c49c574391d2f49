import { inject, Injectable } from '@angular/core';
import {
  catchError,
  defer,
  firstValueFrom,
  map,
  type Observable,
  of,
  type Subscription,
  switchMap,
  tap,
  throwError,
} from 'rxjs';
import type { Reply } from '#bank/calls';
import { type FlowKey, type FormReply, isRefused, isUsedElsewhere } from '#base/flow';
import { screenOwner } from '#base/screen-owner';
import { session, type SessionEnd } from '#base/session';
import { isSet, isYes } from '#base/told';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppController } from '#core/calls/app-controller';
import { CallFailure, isLapsed } from '#core/calls/failure';
import { judged } from '#core/calls/judged';
import { needed, stepIn } from '#core/calls/reply';
import { CommonService } from '#core/market/common-service';
import { RuleService } from '#core/market/rule-service';
import { DeviceService } from '#core/device/device-service';
import { LoggerService } from '#core/analytics/loggers';
import { Lasts } from '#core/session/lasts';
import { SessionService } from '#core/session/session-service';
import { AppStore } from '#core/stores/app-store';
import { customerIn, isBareYes, type SignOnInputs, type SignOnReply } from './sign-on-reply';

declare module '#core/stores/values' {
  interface CustomerValues {
    /** Key of the sign-on flow's next step, and the field that carries it. */
    fek: string;
    fekName: string;
    /** False: the bank has sent the customer's accounts and cards. */
    isCardDataEmpty: boolean;
  }
}

const isAnswered = (error: unknown): boolean => error instanceof CallFailure && error.status !== null;

/** Signs the customer on and off, and knows whether there is one. */
@Injectable({ providedIn: 'root' })
export class LoginService {
  private readonly controller = inject(AppController);
  private readonly store = inject(AppStore);
  private readonly common = inject(CommonService);
  private readonly rules = inject(RuleService);
  private readonly how = inject(SessionService);
  private readonly bridge = inject(BridgeService);
  private readonly logger = inject(LoggerService).prettyLogger('LoginService');

  /** The customer wants the session at the other device ended: the next `login` does that and goes on. */
  @Lasts('session') concurrentSessionLogin = false;
  readonly deviceType = inject(DeviceService).getDeviceInfo().device;
  /** The try to sign on that the bank has yet to answer. */
  @Lasts('session') attempt?: Subscription = undefined;

  /** A customer is signed on in the container. */
  get isLoggedIn(): boolean {
    return this.store.getCustomerProfile() !== undefined;
  }

  /** Somebody is at the door: the bank has yet to answer him, or wants more of him. */
  get isSigningOn(): boolean {
    return this.attempt?.closed === false || session.isSigningOn;
  }

  /**
   * Who leaves before the bank has answered changes his mind, but it may let him in all the same. Answers whether there was
   * anything to leave.
   */
  leaveAttempt(): boolean {
    if (!this.attempt || this.attempt.closed) return false;
    this.attempt.unsubscribe();
    session.doubtSignOn();
    return true;
  }

  /**
   * Gets the key for secrets. The bank changes it from time to time: whoever is about to encrypt something before
   * the sign-on asks anew. Until the bank has heard of the last sign-off it would go on with that session, or end
   * the new one. Nor does anybody come in without the market's rules.
   */
  renewKey() {
    return defer(() => session.scope.during(this.tellBank())).pipe(
      switchMap(() => this.rules.catchUp()),
      switchMap(() => this.keepFlowKey(this.controller.step('signon/begin', '', {}))),
      tap(({ eid, publicKeyMod, publicKeyExp }) => {
        if (eid && publicKeyMod && publicKeyExp)
          this.common.configureE2E({ eid, publicKeyMod, publicKeyExp });
      }),
    );
  }

  /**
   * Whether the bank still knows the customer, as it does after a reload, after the phone's own screens and after a
   * sign-on in the legacy pages. It also knows what he has proved since he signed on. Somebody else is not taken
   * into his session.
   */
  resume(): Observable<boolean> {
    return this.renewKey().pipe(
      map((reply) => {
        if (session.isOfAnother(reply.customerID) || !this.take(reply)) return false;
        if (isSet(reply.isHRTLogin)) this.how.resumeBiometric();
        if (isSet(reply.sessionInterdictionDone) && !this.store.isSessionOTPAvailable()) {
          this.store.addCustStore('isSessionOTPAvailable', true);
          this.bridge.sessionInterdictionDone();
        }
        return true;
      }),
    );
  }

  /**
   * A refusal arrives as a reply: its status is not "success". After a try without an answer the bank hears of a
   * sign-off first, which would otherwise end the new session.
   */
  login(inputs: SignOnInputs): Observable<SignOnReply> {
    const isTakingOver = this.concurrentSessionLogin;
    this.concurrentSessionLogin = false;
    return defer(() => session.scope.during(this.tellBank())).pipe(
      switchMap(() => (isTakingOver ? this.takeOver(inputs) : this.authenticate(inputs))),
      tap({
        next: (reply) => {
          if (this.take(reply) && 'biometricToken' in inputs) this.how.beginBiometric();
        },
        error: () => session.doubtSignOn(),
      }),
    );
  }

  /** Signs on the customer who had to accept new terms first. After a new password the flow is another one. */
  acceptTerms(isAfterReset = false): Observable<SignOnReply> {
    const event = isAfterReset ? 'submit' : 'authOTPPreProcessAgree';
    return this.goOn((key) => this.controller.step('signon/authenticate', event, { agree: 'Y' }, key)).pipe(
      judged('signon/', stepIn),
      tap((reply) => this.take(reply)),
    );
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
  getMaintenancePopup(): Observable<Reply<'maintenance/maintenancePopup'>> {
    return this.controller.call('maintenance/maintenancePopup', { uri: [Date.now()] }).pipe(
      map((document) => document ?? {}),
      catchError((cause: unknown) => {
        const message = 'blackoutJson Error';
        this.logger.error('getMaintenancePopup()', message, cause);
        return throwError(() => new Error(message, { cause }));
      }),
    );
  }

  /** Ends the session: in all generations, and at the bank. */
  clearSession(reason: SessionEnd['reason'] = 'signOff'): void {
    session.end({ reason, by: 'container' });
    void this.catchUpOnSignOff();
  }

  /** Forgets the customer; at the bank nothing changes. */
  clearPostLogoff(): void {
    session.end({ reason: 'takenOver', by: 'container' });
  }

  /** Sends the sign-off that the bank has not heard yet, if there is one. It ends with the try, heard or not. */
  catchUpOnSignOff(): Promise<void> {
    return this.tellBank().catch((error: unknown) => this.logger.error('catchUpOnSignOff()', error));
  }

  /** The phone ends the session and shows its own first screen. `isWished`: the customer asked for it. */
  nativeLogoff(isWished: boolean, reason = '', end: SessionEnd['reason'] = 'signOff'): void {
    if (!isWished) this.logger.error('nativeLogoff()', reason);
    this.clearSession(end);
    this.bridge.logoffUser();
    screenOwner.giveTo('phone');
  }

  private tellBank(): Promise<void> {
    return session.tellBank(async () => {
      const isHeard = this.controller.signOff().pipe(
        // Where he has signed on at another device, his session here is over.
        map((reply) => !reply || !isRefused(reply) || isUsedElsewhere(reply)),
        catchError((error: unknown) => (isAnswered(error) ? of(false) : throwError(() => error))),
      );
      if (await firstValueFrom(isHeard)) return;
      // A bank that has ended the session before may have any answer. It would for ever, and let nobody in again.
      const visitor = await firstValueFrom(this.controller.whoIsThere());
      if (!visitor || isRefused(visitor) || customerIn(visitor)) throw new Error('The bank signs nobody off');
    });
  }

  private authenticate(inputs: SignOnInputs): Observable<SignOnReply> {
    return this.keepFlowKey(
      this.controller.step('signon/authenticate', '', this.generateReqData(inputs)),
    ).pipe(switchMap((reply) => this.complete(reply)));
  }

  /** Who hears no more than a yes has to ask whom the bank has let in. */
  private complete(reply: SignOnReply): Observable<SignOnReply> {
    return isBareYes(reply) ? this.keepFlowKey(this.controller.step('signon/begin', '', {})) : of(reply);
  }

  private generateReqData({ userId: username, deviceprint, ...secret }: SignOnInputs) {
    const proof = 'password' in secret ? secret : { touchIDToken: secret.biometricToken };
    return { username, deviceType: this.deviceType, deviceprint, ...proof };
  }

  /** When the flow has expired while the customer was thinking, it starts again by itself. */
  private takeOver(inputs: SignOnInputs): Observable<SignOnReply> {
    const endOther = () =>
      this.goOn((key) =>
        this.controller.step('signon/authenticate', 'terminatePrevSessionAndContinue', {}, key),
      );
    return endOther().pipe(
      catchError((error: unknown) =>
        isLapsed(error)
          ? this.authenticate(inputs).pipe(
              switchMap((reply) => (isUsedElsewhere(reply) ? endOther() : of(reply))),
            )
          : throwError(() => error),
      ),
    );
  }

  /** Takes the flow's next step. */
  private goOn(step: (key: FlowKey) => Observable<SignOnReply | null>): Observable<SignOnReply> {
    return defer(() => {
      const key = { fek: this.store.getCustStore('fek'), fekName: this.store.getCustStore('fekName') };
      return this.keepFlowKey(step(key)).pipe(switchMap((reply) => this.complete(reply)));
    });
  }

  /** Keeps the key for the flow's next step. */
  private keepFlowKey<Answer extends FormReply>(step: Observable<Answer | null>): Observable<Answer> {
    return step.pipe(
      map(needed),
      tap(({ fek, fekName }) => {
        this.store.addCustStore('fek', fek);
        this.store.addCustStore('fekName', fekName);
      }),
    );
  }

  /** Whether the customer is signed on. */
  private take(reply: SignOnReply): boolean {
    const profile = customerIn(reply);
    if (!profile) {
      session.endVisit();
      return false;
    }
    session.signOn(profile.customerID);
    this.common.isHostDown = isYes(reply.isHostDown);
    this.store._setCustomerProfile(profile);
    this.store.addCustStore('isCardDataEmpty', !profile.accountClusters?.length);
    return true;
  }
}
