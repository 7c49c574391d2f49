import { inject, Injectable } from '@angular/core';
import { map, type Observable, tap } from 'rxjs';
import type { Reply, Request, ServiceName } from '#bank/calls';
import { isSet, numberIn, unlessTold } from '#base/told';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppController } from '#core/calls/app-controller';
import { BankService } from '#core/calls/bank-service';
import { CallFailure, refusal } from '#core/calls/failure';
import { judged } from '#core/calls/judged';
import { needed } from '#core/calls/reply';
import { StorageService } from '#core/device/storage-service';
import { Lasts } from '#core/session/lasts';
import { AppStore } from '#core/stores/app-store';
import { offerIn } from './code-offer';

type Answer = Reply<'mfaSignOn/submit'>;
type StepBody = NonNullable<Answer['body']>;
type Told<Body> = Pick<Answer, 'statusCodeValue'> & { readonly body?: Body };

/** Every step of the server says which page comes next. */
export interface Step {
  readonly screenId?: ScreenId;
}

export type ScreenId = NonNullable<NonNullable<StepBody['flow']>['screenId']>;

/** Who has sent for the code: a sign-on, or a road that begins without one. */
export type CodeGroup = 'mfaSignOn' | 'mfaSmsHst';

const headers = { 'Content-Type': 'application/json;charset=UTF-8' } as const;
const keyField = '_flowExecutionKey';
const pinBlockFlag = 'isPINBlockSupport';

/** What a page gives to a step. */
type Given<Name extends ServiceName> =
  Request<Name> extends { readonly body: infer Body } ? Omit<Body, '_eventId' | typeof keyField> : never;

/**
 * The sign-on server's JSON calls, for visitors who prove who they are. They walk the same flow as the forms of
 * `LoginService`. Secrets come encrypted. Each answer is that of a service: a refusal has its code, and the words for
 * the customer.
 */
@Injectable({ providedIn: 'root' })
export class SignOnServer {
  private readonly bank = inject(AppController);
  private readonly services = inject(BankService);
  private readonly storage = inject(StorageService);
  private readonly store = inject(AppStore);
  private readonly bridge = inject(BridgeService);
  /** The last session that the phone has heard of: the steps of one flow share it. */
  @Lasts('session') private profiledAs = '';

  resetInit() {
    return this.begin(this.bank.call('resetpwd/init', { headers, body: pinBlocks() }).pipe(map(goodIfNamed)));
  }

  processCinPin(proof: Given<'resetpwd/processcinpin'>) {
    const body = { ...proof, ...this.next('submit') };
    return this.goOn(
      this.bank.call('resetpwd/processcinpin', { headers, body }).pipe(map(goodIfNamed)),
      offerIn,
    );
  }

  submitReset(password: Given<'resetpwd/changepwdcinpinacctfromfuidpwd'>) {
    const body = { ...password, ...this.next('submit') };
    return this.goOn(
      this.bank.call('resetpwd/changepwdcinpinacctfromfuidpwd', { headers, body }).pipe(map(goodIfNamed)),
    );
  }

  /** An answer that names no further page says that the customer is in. */
  logiNowClicked() {
    return this.goOn(
      this.bank.call('resetpwd/logiNowClicked', { headers, body: this.next('login') }).pipe(map(goodIfNamed)),
      ({ flow }) => ({ screenId: unlessTold(needed(flow).screenId, 'Dashboard') }),
    );
  }

  submitCardNumber() {
    return this.begin(this.bank.call('registration/submitCardNumber', { headers, body: pinBlocks() }));
  }

  submitCardNumberVerification(proof: Given<'registration/submitCardNumberVerification'>) {
    const body = { ...proof, ...this.next('submit') };
    return this.goOn(
      this.bank.call('registration/submitCardNumberVerification', { headers, body }),
      provedIn,
    );
  }

  submitCardCvvDob(proof: Given<'registration/submitcardcvvdob'>) {
    const body = { ...proof, ...this.next('submit') };
    return this.goOn(this.bank.call('registration/submitcardcvvdob', { headers, body }), provedIn);
  }

  submitATMPin(pins: Given<'registration/submitATMPin'>) {
    const body = { ...pins, ...this.next('submit') };
    return this.goOn(this.bank.call('registration/submitATMPin', { headers, body }));
  }

  cardActivationFailed(cin: string) {
    const body = { cin, ...this.next('submit') };
    return this.goOn(this.bank.call('registration/cardactivationfailed', { headers, body }));
  }

  submitCredentials(credentials: Given<'registration/submitcredentials'>) {
    const body = { ...credentials, ...this.next('submit') };
    return this.goOn(
      this.bank.call('registration/submitcredentials', { headers, body }).pipe(map(goodIfNamed)),
      ({ firstname }) => ({
        firstname,
      }),
    );
  }

  submitLoginViaRegistration(username: string) {
    const body = { username, ...this.next('registrationPreSignonRS') };
    return this.goOn(this.bank.call('registration/submitLoginviaregistration', { headers, body }));
  }

  /** Asks beside the flow, which stays where it is. */
  getUserIdavailabilityapi(username: string) {
    const body = { username, txnType: 769 };
    return this.services.call('registration/getUserIdavailabilityapi', { headers, body });
  }

  /** Whoever has sent for it. */
  mfaSubmit(code: Given<'mfaSignOn/submit'>) {
    const body = { ...code, ...this.next('submit') };
    return this.goOn(this.bank.call('mfaSignOn/submit', { headers, body }));
  }

  mfaResendOtp(group: CodeGroup) {
    return this.goOn(
      this.bank.call(`${group}/resendOTP`, { headers, body: this.key }).pipe(map(goodIfNamed)),
    );
  }

  displaySms(group: CodeGroup) {
    return this.goOn(
      this.bank.call(`${group}/disSmsOtp`, { headers, body: this.key }).pipe(map(goodIfNamed)),
    );
  }

  /** The page for the code of the customer's own device. */
  displayHst() {
    return this.goOn(this.bank.call('mfaSmsHst/disHst', { headers, body: this.key }).pipe(map(goodIfNamed)));
  }

  /** After a new password the flow is another one. */
  submitDisagreeTC(origin?: 'reset' | 'code') {
    const body = {
      agree: 'N',
      ...this.next(origin === 'reset' ? 'submit' : 'authOTPPreProcessAgree'),
    } as const;
    return this.goOn(
      this.bank.call('signon/submitDisagreeTC', { headers, body }).pipe(map(goodIfNamed)),
      endIn,
    );
  }

  loginReturnAgree() {
    const body = this.next('submit');
    return this.goOn(
      this.bank.call('signon/loginReturnAgree', { headers, body }).pipe(map(goodIfNamed)),
      endIn,
    );
  }

  private get key() {
    return { [keyField]: this.store.getCustStore('fek') ?? '' };
  }

  private next(event: string) {
    return { _eventId: event, ...this.key };
  }

  private begin(answer: Observable<Reply<'resetpwd/init'> | null>): Observable<Step> {
    const first = answer.pipe(
      tap((found) => {
        const config = found?.body?.e2e?.pinBlockSupportConfig;
        if (config) this.storage.setItemLocalStorage('pinBlockSupportConfig', config);
      }),
    );
    return this.goOn(first);
  }

  /** Keeps the key for the next step, which a refusal brings, too. `read` gives what the page needs beside it. */
  private goOn<Body extends StepBody, More extends object = object>(
    answer: Observable<Told<Body> | null>,
    read = (_: Body) => ({}) as More,
  ): Observable<Step & More> {
    return answer.pipe(
      tap((found) => {
        if (!found?.body) return;
        const key = found.body.flow?.[keyField];
        // An answer without one leaves the flow where it is.
        if (key) this.store.addCustStore('fek', key);
        this.store.addCustStore('fekName', keyField);
        this.profile(found.body);
      }),
      judged('/', (found) => stepIn(found, read)),
    );
  }

  /** Where no phone profiles the device, the bank does without. */
  private profile({ profilingOrgId, profilingHostname, tmxSessionId }: StepBody): void {
    if (!profilingOrgId || !profilingHostname || !tmxSessionId || tmxSessionId === this.profiledAs) return;
    this.profiledAs = tmxSessionId;
    this.bridge
      .doTMXConfigAndProfile(profilingOrgId, profilingHostname, tmxSessionId, null)
      .subscribe({ error: () => {} });
  }
}

/** Told where the page's address says so. */
const pinBlocks = () =>
  new URLSearchParams(location.search).get(pinBlockFlag) === 'true'
    ? ({ [pinBlockFlag]: 'true' } as const)
    : {};

/** Some steps needn't tell their status: the page that they name says enough. */
const goodIfNamed = <Body extends StepBody>(answer: Told<Body> | null): Told<Body> | null =>
  answer?.body?.flow ? { ...answer, statusCodeValue: unlessTold(answer.statusCodeValue, 200) } : answer;

function stepIn<Body extends StepBody, More extends object>(
  answer: Told<Body> | null,
  read: (body: Body) => More,
): Step & More {
  if (!answer?.body) throw new CallFailure(200, JSON.stringify(answer));
  const { statusCodeValue, body } = answer;
  const { flow, errorCode, ErrorMsg: errorMsg } = body;
  const status = numberIn(statusCodeValue);
  // The server may word a refusal within a good answer.
  if (status === 200 && !errorMsg) return { screenId: flow?.screenId, ...read(body) };
  const no = { rs: { errorData: { code: errorCode ?? '', errorMsg, details: flow } } };
  // The status within the answer says as much as one of the line: a fault, or a step that is taken no more.
  throw status && status !== 200 ? new CallFailure(status, JSON.stringify(no)) : refusal(no);
}

/** The flow may name no further page. The bank has one of its own on which the sign-on ends. */
function endIn({ flow, signoffLink }: StepBody) {
  needed(flow);
  return { signoffLink };
}

const provedIn = (body: NonNullable<Reply<'registration/submitcardcvvdob'>['body']>) => ({
  ...offerIn(body),
  enrollEStatementSupport: isSet(body.enrollEStatementSupport),
});
