/** Biometrics, and the identity service that signs transactions. */
import { plugin, record } from '../core/plugin';
import { asGiven, isTrue } from '../core/read';
import { to } from '../core/receivers';
import { reentered } from '../core/zone';

const biometrics = plugin('FingerPrintPlugin');
const r47Biometrics = plugin('R47FingerPrintPlugin');
const identity = plugin('IdentityServicePlugin');

/** What the phone gives out once it has recognised the customer. */
export interface BiometricToken {
  readonly token: string;
}

interface FaceIdAnswer {
  /** Missing when the customer was not recognised: `authStatus` says why. */
  readonly publicKey?: string;
  readonly authStatus?: string;
}

export interface IdentityAnswer<Result = unknown> {
  /** "success", or why not. */
  readonly message: string;
  readonly result?: Result;
}

/** The operation, its fixed mark, and what the customer is to sign. */
export type SigningRequest = [
  functionCode: string,
  mark: 'transactionDetails',
  details: Readonly<Record<string, unknown>>,
];

type Verdict = IdentityAnswer<boolean>;
type Signature = IdentityAnswer<{ readonly token?: string; readonly errorCode?: string }>;

const readToken = biometrics('retrieveAndroidFPToken');
/** The request is the whole list of arguments. */
const whole = (request: SigningRequest) => request;
const sign = identity('transmitSigning', whole);

const ofUser = (userId?: string) => (userId ? [userId] : null);
const readUser = biometrics('retrieveAndroidFPUser', ofUser);

/** The signed token, or the code of what went wrong. The phone's own failures are texts. */
const takeToken = to('KT.mfa.transferTransmitTSJWTToken', (answer?: Signature | string | null) => {
  if (answer == null || typeof answer === 'string') return [null, answer ?? null];
  const { message, result } = answer;
  return message === 'success' && result?.token ? [result.token, null] : [null, result?.errorCode ?? null];
});

export const globals = {
  enableTouchID: biometrics('identifyAndroidFP').tell(),
  cancelFingerprint: biometrics('cancelFingerprint').tell(),
  storeTouchIDItem: biometrics('storeAndroidFPToken', (token?: string) => (token ? [token] : null)).tell(),
  retrieveTouchIDItem: readToken.legacy(to<BiometricToken>('KT.touchID.retrieveTouchIDItemCallback')),
  retrieveTouchIDItemT58: readToken.legacy(
    to('setQrpayTouchIdToken', ({ token }: BiometricToken) => [token]),
  ),
  deleteTouchIDItem: biometrics('deleteAndroidFPToken').tell(),
  storeTouchIDUser: biometrics('storeAndroidFPUser', (userId?: string, isEnabled?: boolean) =>
    userId && isEnabled != null ? [userId, String(isEnabled)] : null,
  ).tell(),
  retrieveTouchIDUser: readUser.legacy(
    to('KT.touchID.retrieveTouchIDUserCallback', (isEnabled: string) => [isTrue(isEnabled)]),
  ),
  deleteTouchIDUser: biometrics('deleteAndroidFPUser', ofUser).tell(),
  enrollForEnhancedTouchID: biometrics('enrollForEnhancedTouchID').legacy(
    to('KT.touchID.enrollForEnhancedTouchIDCallback'),
  ),
  enhancedTouchIdLogin: biometrics('enhancedTouchIdLogin').tell(),
  setTouchIDRule: biometrics('setTouchIDRule', (isEnhanced: unknown) => [isEnhanced]).tell(),
  getDeviceFPStatus: biometrics('deviceFPStatus').legacy(to('KT.touchID.deviceFPStatusCallback')),
  setFPStatusResetCallback: biometrics('resetFPStatus', (status: unknown) => [status]).tell(),

  r47IsDeviceSupportTouchID: reentered(r47Biometrics('r47IsDeviceSupportTouchID').r47<boolean>()),
  /** Whether the stored token lets this user in. */
  r47RetrieveTouchIDUser: reentered(readUser.r47(isTrue)),
  r47StoreTouchID: reentered(
    r47Biometrics('r47StoreTouchID', (userId: string, token?: string) =>
      token ? [userId, token] : null,
    ).r47(),
  ),
  r47DeleteTouchID: reentered(r47Biometrics('r47DeleteTouchID').r47()),
  /** Asks for the finger and answers with the stored token. The prompt has texts of its own. */
  r47EnableTouchID: reentered(
    r47Biometrics('r47EnableTouchID', (_texts: object, analytics: object) => [analytics]).r47<string>(),
  ),
  r47CancelFingerPrint: r47Biometrics('cancelFingerprint').tell(),
  r47EnrollForEnhancedTouchID: reentered(r47Biometrics('r47EnrollForEnhancedTouchID').r47()),
  r47EnhanchedBiometric: reentered(
    r47Biometrics('r47EnhancedBiometric', (fingerprint: unknown, faceId: unknown) => [
      fingerprint,
      faceId,
    ]).r47(),
  ),
  r47EnhancedTouchIdLogin: reentered(
    r47Biometrics('r47EnhancedTouchIdLogin', (_texts: object, analytics: object) => [
      analytics,
    ]).r47<string>(),
  ),
  evaluateFaceID: reentered(
    r47Biometrics(
      'evaluateFaceID',
      (prompt: string, request: { readonly action: 'faceidauthcall' }, flag: 'true' | 'false') => [
        prompt,
        request,
        flag,
      ],
    ).r47<FaceIdAnswer>(),
  ),
  /** No token: the face is not registered on this phone. */
  retrieveFaceIDData: reentered(
    r47Biometrics('retrieveFaceIDData', (userId: string) => [userId]).r47<{
      readonly faceIDToken?: string;
    }>(),
  ),
};

export const members = {
  /** Whether the customer signed on in the phone's own screens. */
  isZVQLogin: identity('isZVQLogin').member<Verdict>(),
  /** Whether this was the first time on a new device. */
  getFirstLoginUsingNewDeviceflagValue: identity('getFirstLoginUsingNewDeviceflagValue').member<Verdict>(),
  isPostloginPullAllowed: identity('isPostloginPullAllowed').member<Verdict>(asGiven, 'success only'),
  /** Whether the customer has passed a step-up already. */
  identityServiceIsSessionElevated: identity('isSessionElevated').member<Verdict>(),
  identityServiceIsEmbargoEnabled: identity('embargoEnabled').member<Verdict>(),
  identityServiceIsEmbargoMfaRequired: identity('embargoMfaRequired').member<Verdict>(),
  /** Whether the identity platform is in use, and for this customer. */
  identityServiceIsTransmitEnabled: identity('isTransmitEnabled').member<Verdict>(),
  identityServiceIsTransmitEnabledAndMigrated: identity('isTransmitEnabledAndMigrated').member<Verdict>(),
  identityServiceGetUserDetail: identity('getUserDetail').member<IdentityAnswer>(),

  identityServiceGetEnrolledModality: identity('getEnrolledModality').member<IdentityAnswer>(),
  identityServiceGetModalityStatus: identity('getModalityStatus').member<IdentityAnswer>(),
  identityServiceEnrollWithFingerprint: identity('register', record).member<IdentityAnswer>(),
  identityServiceDeEnrollWithFingerprint: identity('deRegister', record).member<IdentityAnswer>(),
  /** Signing on by password, beside biometrics. */
  identityServiceEnableUserId: identity('enableUserId').member<IdentityAnswer>(),
  identityServiceDisableUserId: identity('disableUserId').member<IdentityAnswer>(),
  /** Whether to show the customer the state of signing on without a password. */
  identityServiceIsTransmitPNSShowPLD: identity('isTransmitPNSShowPLD').member<Verdict>(),
  identityServiceManagePLDTapped: identity('managePLDTapped').member<IdentityAnswer>(),
  launchSecureAppBrowserWithPKCE: identity('launchSecureAppBrowserWithPKCE', record).member(),

  identityServiceTransmitSigning: sign.member<IdentityAnswer>(),
  identityServiceKTC3TransmitSigning: sign.legacy(
    to<IdentityAnswer>('KT.mfa.proceedKTC3TransmitSigning'),
    // The payment waits for an answer, whatever happened.
    to('KT.mfa.proceedKTC3TransmitSigning', () => [{ message: 'failure' }]),
  ),
  identityServiceKTTransmitSigning: identity('ktTransmitSigning', whole).legacy(takeToken, takeToken),
};
