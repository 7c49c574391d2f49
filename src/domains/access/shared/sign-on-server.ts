import { inject, Injectable } from '@angular/core';
import { map, type Observable, tap } from 'rxjs';
import { BridgeService } from '#core/bridge/bridge-service';
import type { ServiceReply } from '#core/calls/reply';
import { StorageService } from '#core/device/storage-service';
import { Lasts } from '#core/session/lasts';
import { AppStore } from '#core/stores/app-store';
import { LumoraController } from '#lumora/providers/lumora-controller';

/** Every step of the server says which page comes next, and with which key. */
export interface Step {
  readonly flow: { readonly screenId: ScreenId; readonly _flowExecutionKey: string };
}

export type ScreenId =
  | 'CardDetails'
  | 'CardNotActivated'
  | 'CodeEntry'
  | 'Dashboard'
  | 'Disagree'
  | 'NewPassword'
  | 'NewPin'
  | 'SignOff'
  | 'Summary'
  | 'TermsAndConditions'
  | 'UserIdPassword';

/** Where the customer can get his one-time code. */
export interface CodeOffer {
  readonly maskedMobilePhone?: string;
  readonly hasSoftwareToken?: boolean;
  readonly hasHardwareToken?: boolean;
}

/** What the holder of a card is offered who registers with it. */
export interface RegistrationOffer extends CodeOffer {
  /** He can have his statements in the app, and none by post. */
  readonly enrollEStatementSupport?: boolean;
}

/** Who has sent for the code: a sign-on, or a road that begins without one. */
export type CodeGroup = 'mfaSignOn' | 'mfaSmsHst';

/** The session under which fraud detection wants the device to be profiled, and where. */
interface Profiling {
  readonly profilingOrgId?: string;
  readonly profilingHostname?: string;
  readonly tmxSessionId?: string;
}

interface Answer {
  readonly statusCodeValue: number;
  readonly body: Step &
    Profiling & {
      readonly errorCode?: string;
      readonly ErrorMsg?: string;
      readonly e2e?: { readonly pinBlockSupportConfig?: unknown };
    };
}

/** What the summary of a registration says. */
export interface Registered {
  readonly firstname?: string;
}

type Request = Readonly<Record<string, unknown>>;

const headers = { 'Content-Type': 'application/json;charset=UTF-8' };
const keyField = '_flowExecutionKey';
const pinBlockFlag = 'isPINBlockSupport';

/**
 * The sign-on server's JSON calls, for visitors who prove who they are. They walk the same flow as the forms of
 * `LoginService`. Secrets come encrypted. Each answer is that of a service: a refusal has its code, and the words for
 * the customer.
 */
@Injectable({ providedIn: 'root' })
export class SignOnServer {
  private readonly controller = inject(LumoraController);
  private readonly storage = inject(StorageService);
  private readonly store = inject(AppStore);
  private readonly bridge = inject(BridgeService);
  /** The last session that the phone has heard of: the steps of one flow share it. */
  @Lasts('session') private profiledAs = '';

  readonly resetInit = () => this.begin('resetpwd', 'init');
  readonly processCinPin = (proof: Request) =>
    this.goOn<CodeOffer>('resetpwd', 'processcinpin', { _eventId: 'submit', ...proof });
  readonly submitReset = (password: Request) =>
    this.goOn('resetpwd', 'changepwdcinpinacctfromfuidpwd', { _eventId: 'submit', ...password });
  readonly logiNowClicked = () => this.goOn('resetpwd', 'login', { _eventId: 'login' });

  readonly submitCardNumber = () => this.begin('registration', 'submitCardNumber');
  readonly submitCardNumberVerification = (proof: Request) =>
    this.goOn<RegistrationOffer>('registration', 'submitCardNumberVerification', {
      _eventId: 'submit',
      ...proof,
    });
  readonly submitCardCvvDob = (proof: Request) =>
    this.goOn<RegistrationOffer>('registration', 'submitcardcvvdob', { _eventId: 'submit', ...proof });
  readonly submitATMPin = (pins: Request) =>
    this.goOn('registration', 'submitATMPin', { _eventId: 'submit', ...pins });
  readonly cardActivationFailed = (cin: string) =>
    this.goOn('registration', 'cardactivationfailed', { _eventId: 'submit', cin });
  readonly submitCredentials = (credentials: Request) =>
    this.goOn<Registered>('registration', 'submitcredentials', { _eventId: 'submit', ...credentials });
  readonly submitLoginViaRegistration = (username: string) =>
    this.goOn('registration', 'submitLoginviaregistration', {
      _eventId: 'registrationPreSignonRS',
      username,
    });

  /** Asks beside the flow, which stays where it is. */
  getUserIdavailabilityapi(username: string): Observable<ServiceReply<{ unameAvailableCode?: string }>> {
    return this.controller
      .post<Answer>('registration', 'useridavailability', { username, txnType: 769 }, {}, { headers })
      .pipe(map((answer) => serviceReply(answer)));
  }

  readonly mfaSubmit = (group: CodeGroup, code: Request) => this.goOn(group, 'submit', code);
  readonly mfaResendOtp = (group: CodeGroup) => this.goOn(group, 'resendOTP', {});
  /** The page for the code of the customer's own device. */
  readonly displayHst = () => this.goOn('mfaSmsHst', 'disHst', {});
  readonly displaySms = (group: CodeGroup) => this.goOn(group, 'disSmsOtp', {});

  /** After a new password the flow is another one. */
  readonly submitDisagreeTC = (origin?: 'reset') =>
    this.goOn('terms', 'disagree', {
      _eventId: origin === 'reset' ? 'submit' : 'authOTPPreProcessAgree',
      agree: 'N',
    });
  readonly loginReturnAgree = () => this.goOn('terms', 'return', { _eventId: 'submit' });

  private begin(group: string, operation: string): Observable<ServiceReply<Step>> {
    const isSupported = new URLSearchParams(location.search).get(pinBlockFlag) === 'true';
    return this.post(group, operation, isSupported ? { [pinBlockFlag]: 'true' } : {}).pipe(
      tap((answer) => {
        const config = answer?.body?.e2e?.pinBlockSupportConfig;
        if (config) this.storage.setItemLocalStorage('pinBlockSupportConfig', config);
      }),
      map((answer) => serviceReply<Step>(answer)),
    );
  }

  private goOn<More = object>(group: string, operation: string, request: Request) {
    const body = { ...request, [keyField]: this.store.getCustStore('fek') };
    return this.post(group, operation, body).pipe(map((answer) => serviceReply<Step & More>(answer)));
  }

  private post(group: string, operation: string, body: Request): Observable<Answer | null> {
    return this.controller.post<Answer>(group, operation, body, {}, { headers }).pipe(
      tap((answer) => {
        if (!answer?.body) return;
        this.keep(answer.body.flow[keyField]);
        this.profile(answer.body);
      }),
    );
  }

  /** Where no phone profiles the device, the bank does without. */
  private profile({ profilingOrgId, profilingHostname, tmxSessionId }: Profiling): void {
    if (!profilingOrgId || !profilingHostname || !tmxSessionId || tmxSessionId === this.profiledAs) return;
    this.profiledAs = tmxSessionId;
    this.bridge
      .doTMXConfigAndProfile(profilingOrgId, profilingHostname, tmxSessionId, null)
      .subscribe({ error: () => {} });
  }

  private keep(key: string): void {
    this.store.addCustStore('fek', key);
    this.store.addCustStore('fekName', keyField);
  }
}

/** What stands before the server refuses in the usual envelope, and is handed on as it is. */
function serviceReply<Body>(answer: Answer | null): ServiceReply<Body> {
  if (!answer?.body) return { ...answer } as ServiceReply<Body>;
  const { statusCodeValue, body } = answer;
  if (statusCodeValue === 200) return { rs: { success: true, rsData: body as Body } };
  const { errorCode = '', ErrorMsg: errorMsg, flow } = body;
  const errorData = { code: errorCode, errorMsg, details: flow };
  return { rs: { success: false, errorData } };
}
