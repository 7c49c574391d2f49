/**
 * The DIGIPASS, a soft token that the customer's unlock code protects. It is set up by a row of calls whose
 * answers go to the bank, and whose arguments are the bank's answers to them: the pages keep the order.
 */
import { settings } from '#base/settings';
import { callPage } from '../core/page';
import { type Callback, plugin, record } from '../core/plugin';
import { guarded, orElse, to } from '../core/receivers';
import { reentered } from '../core/zone';

const vasco = plugin('VascoPlugin');

interface ClientKey {
  readonly encryptedClientPublicKeyAndNonce: string;
  readonly clientInitialVector: string;
}

/** The bank's answer to it, and whose token it is. */
export type LicenceActivation = [
  serverPublicKey: string,
  nonces: string,
  serverVector1: string,
  serverVector2: string,
  activationMessage1: string,
  userId: string,
];

interface DeviceCode {
  readonly encryptedservernone: string;
  readonly clentiIniVec: string;
  readonly deviceCode: string;
}

interface ActivationSignature {
  readonly respText: string;
  readonly seqNumber: string;
}

export interface DigipassDetails {
  readonly userId: string;
  /** What the bank calls the token; empty until its registration is complete. */
  readonly uniqueId: string;
}

/** A bare text where the failure is not the token's own. */
type Failure = { readonly msg: string; readonly errCode: string } | string;

type UnlockCode = string | null | undefined;

/** The deployment's own code stands in for a missing one. Without either the phone is not asked. */
function withUnlockCode<Sent extends unknown[] | []>(
  given: UnlockCode,
  send: (unlockCode: string) => Sent,
): Sent | null {
  const unlockCode = given && given !== 'null' ? given : settings.softToken.defaultUnlockCode;
  return unlockCode ? send(unlockCode) : null;
}

const decryptPassword = plugin('RSAPlugin')('decryptActPass', (password: string, userId: string) => [
  password,
  userId,
]).r47<{ readonly activationPassword: string; readonly userId: string }>();

/** The bank encrypts long activation passwords: those of 15 characters and more. */
function withClearPassword(
  password: string,
  userId: string,
  initialize: (password: string, userId: string) => void,
  fail?: Callback<unknown>,
): void {
  if (password.length < 15) initialize(password, userId);
  else decryptPassword(password, userId, (clear) => initialize(clear.activationPassword, clear.userId), fail);
}

const initialize = vasco('initializeProtocol', (password: string, userId: string) => [password, userId]);
const initializeDirectly = initialize.r47<ClientKey>();
const initializeForContainer: typeof initializeDirectly = (password, userId, succeed, fail) =>
  withClearPassword(password, userId, (...clear) => initializeDirectly(...clear, succeed, fail), fail);
const initializeForLegacy = initialize.legacy(
  to('KT.digipass.activationNativeCallBack', (key: ClientKey) => [
    key.encryptedClientPublicKeyAndNonce,
    key.clientInitialVector,
  ]),
  to('KT.digipass.activationNativeCallBack', (error) => [null, null, error]),
);

const makeSessionKey = vasco('generateSessionKey', (...licence: LicenceActivation) => licence, 6);
const signActivation = vasco(
  'parseActivationmsg2',
  (activationMessage2: string, unlockCode: UnlockCode, serverVector3: string) =>
    withUnlockCode(unlockCode, (code) => [activationMessage2, code, serverVector3]),
);
const completeRegistration = vasco('setVascoSuccessFlag', (uniqueId?: string | null) => [uniqueId ?? '']);

const checkStrength = vasco('checkWeakPassword', (unlockCode: string) => [unlockCode]);
const takeStrength = to<string>('KT.digipass.checkWeakPasswordCallback');

const generateOtp = vasco('generateVascoOTP', (unlockCode: UnlockCode, flag?: string | null) =>
  withUnlockCode(unlockCode, (code) => [code, flag ?? '']),
);
/** Stands for the unlock code when the customer was not asked for it. */
const notAsked = 'NA';
const signTransaction = vasco(
  'callVascoGenerateOtpTrans',
  (challenge: string, unlockCode?: string | null) => [challenge, unlockCode ?? notAsked],
);
const codeOf = (failure: Failure) => [typeof failure === 'string' ? failure : failure.errCode];
const signWithoutCode = signTransaction.legacy(
  orElse(
    to<string>('KT.digipass.genOtpTransSignonCallback'),
    to<string>('KT.digipass.genOtpTransSigonCallback'),
  ),
  orElse(
    to('KT.digipass.genOtpTransSignonErrCallback', codeOf),
    to('KT.digipass.genOtpTransSigonErrCallback', codeOf),
  ),
);
const signWithCode = signTransaction.legacy(
  to<string>('KT.mfa.otpGenerateSuccess'),
  to('KT.mfa.otpGenerateFailure', codeOf),
);

const setClock = vasco('resyncDP', (serverTime: string) => [serverTime]);
const readDetails = vasco('getVascoDetails');
const remove = vasco('deleteVascoDetails', (flag?: string | null) => [flag ?? 'true']);

export const digipass = {
  callInitializeProtocalNativeCall: (password: string, userId: string): void =>
    withClearPassword(
      password,
      userId,
      initializeForLegacy,
      to('KT.digipass.activationNativeCallBack', () => [null, null, 'NRT265']),
    ),
  callSessionKeyVascoCall: makeSessionKey.legacy(
    to('KT.digipass.licenseActivationNativeCallBack', (answer: DeviceCode) => [
      answer.encryptedservernone,
      answer.clentiIniVec,
      answer.deviceCode,
    ]),
    to('KT.digipass.licenseActivationNativeCallBack', (error) => [null, null, null, error]),
  ),
  callParseSecureforActivation2: signActivation.legacy(
    to('KT.digipass.instanceActivationNativeCallBack', (answer: ActivationSignature) => [
      answer.respText,
      answer.seqNumber,
    ]),
    to('KT.digipass.instanceActivationNativeCallBack', (error) => [null, null, error]),
  ),
  setVascoSuccessFlag: completeRegistration.legacy(to('KT.digipass.regSuccessNativeCallBack', () => [])),
  /** Takes a failure for an answer, too. */
  checkWeakPassword: checkStrength.legacy(takeStrength, takeStrength),
  callVascoGenerateOtp: generateOtp.legacy(
    guarded(to<string>('KT.digipass.generatedOTPNativeCallback')),
    guarded(
      to('KT.digipass.generatedOTPNativeCallback', (failure: Failure) => [
        typeof failure === 'string' ? failure : failure.msg,
        ...codeOf(failure),
      ]),
    ),
  ),
  callVascoGenerateOtpForTransactionSignOn(challenge: string, unlockCode?: string | null): void {
    ((unlockCode ?? notAsked) === notAsked ? signWithoutCode : signWithCode)(challenge, unlockCode);
  },
  callResyncDigipass: setClock.legacy(to('KT.digipass.resyncNativeCallBack', () => [])),
  clearStoredUnlockCode: vasco('clearStoredUnlockCode').tell(),
  getVascoDetails: readDetails.legacy(to<DigipassDetails>('getVascoDetailsCallback')),
  removeVascoDetails(flag?: string | null): void {
    const receiver =
      (flag ?? 'true') === 'true' ? 'removeVascoDetailsCallback' : 'removeVascoDetailsReminderCB';
    remove.legacy(to(`KT.digipass.${receiver}`, () => []))(flag);
  },
  /** Answers at once: every phone with this bridge has the token. */
  getDigipassEnabledFlag: (): void => callPage('getDigipassEnabledFlagCallback', 'yes'),

  r47CallInitializeProtocalNativeCall: reentered(initializeForContainer),
  r47CallSessionKeyVascoCall: reentered(makeSessionKey.r47<DeviceCode>()),
  r47CallParseSecureforActivation2: reentered(signActivation.r47<ActivationSignature>()),
  r47DigipassTokenVerification: vasco('digipassTokenVerify', record<unknown>).r47(),
  r47GetFederatedTokenEnrolledRelatedParams: vasco('mfaTokenVerify', record<unknown>).r47(),
  r47SetFederatedToken: vasco('mfaTokenSuccess', record<unknown>).r47(),
  r47CompleteDigipassEnrollment: vasco('digipassEnrollmentSuccess', record<unknown>).r47(),
  r47SetVascoSuccessFlag: reentered(completeRegistration.r47()),
  /** "strong" is the only answer that accepts the code. */
  r47CheckWeakPassword: reentered(checkStrength.r47<string>()),
  callR47VascoGenerateOtp: reentered(generateOtp.r47<string>()),
  callR47VascoGenerateOtpForTransactionSignOn: reentered(signTransaction.r47<string>()),
  r47CallResyncDigipass: reentered(setClock.r47()),
  r47GetVascoDetails: reentered(readDetails.r47<DigipassDetails>()),
  r47RemoveVascoDetails: reentered(remove.r47()),
};
