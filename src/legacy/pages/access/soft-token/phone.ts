/** What the phone's token engines are asked, and the receivers that their answers come to. */
import type { StepFields } from '#bank/calls';
import { perSession } from '#base/session';
import { local } from '#base/storage';
import { bridge } from '#bridge/bridge';
import type { DigipassDetails, LicenceActivation } from '#bridge/families/digipass';
import { question } from '#legacy/runtime/device/question';
import { commonLogger } from '#legacy/runtime/log/log';
import { Sandbox } from '#legacy/runtime/page/hub';
import { forgetVasco, takeDetails, takeSerial } from './facts';
import { Refusal } from './refusal';

type Text = string | null;

/** While a DIGIPASS is set up, the bank gets the phone's answers as they are. */
type Answer<Event extends 'licenseActivation' | 'instanceActivation' | 'tokenVerify'> = StepFields<
  'callDigiPass/ktro_digipassConfirm',
  Event
>;

const clientKey = question<Answer<'licenseActivation'>>();
const sessionKey = question<Answer<'instanceActivation'>>();
const signature = question<Answer<'tokenVerify'>>();
const completion = question<true>();
const strength = question<string>();
const code = question<string>();
const signedCode = question<string>();
const clock = question<true>();
const removal = question<true>(5_000);

const rsaBlock = question<string>();
const ownCode = question<string>();
/** The engine of the bank's own token may take its time. */
const codePair = question<{ readonly otp1: string; readonly otp2: string }>(15 * 60_000);

const unlockCode = question<string>();
const serial = question<true>(5_000);
const details = question<true>(5_000);

/** The DIGIPASS engine. */
export const digipass = {
  makeClientKey: (password: string, userId: string) =>
    clientKey.ask(bridge.callInitializeProtocalNativeCall, password, userId),
  makeSessionKey: (...licence: LicenceActivation) =>
    sessionKey.ask(bridge.callSessionKeyVascoCall, ...licence),
  signActivation: (message: string, unlockCode: string, serverVector: string) =>
    signature.ask(bridge.callParseSecureforActivation2, message, unlockCode, serverVector),
  complete: (uniqueId: string) => {
    local.removeItem(endedKey);
    return completion.ask(bridge.setVascoSuccessFlag, uniqueId);
  },
  isStrong: async (unlockCode: string) =>
    (await strength.ask(bridge.checkWeakPassword, unlockCode)) === 'strong',
  makeCode: (unlockCode: string) => code.ask(bridge.callVascoGenerateOtp, unlockCode),
  /** Signs without the unlock code, which the customer has just given. */
  sign: (challenge: string) => signedCode.ask(bridge.callVascoGenerateOtpForTransactionSignOn, challenge),
  setClock: (serverTime: string) => clock.ask(bridge.callResyncDigipass, serverTime),
  remove: () => removal.ask(bridge.removeVascoDetails, 'true'),
};

/** The engine of the bank's own token, which knows no unlock code. */
export const ownToken = {
  makeRsaBlock: (serverRandom: string, otpLength: string) =>
    rsaBlock.ask(bridge.getRSAToken, serverRandom, otpLength),
  keepSerial: (serial: string) => bridge.setSerialNumber?.(serial, ''),
  makeCode: (flag?: string) => ownCode.ask(bridge.callGenerateOtp, '', flag),
  makeCodePair: () => codePair.ask(bridge.callResync, ''),
  remove: () => bridge.removeDudivezoToken?.(),
};

/** The unlock code of the DudiVezo lies in the phone's secure store, and nowhere else. */
export const keepUnlockCode = (unlockCode: string): void =>
  bridge.nativePlugin?.setStoreValue?.('unlockCode', unlockCode);

/** Fails where there is none. */
export const readUnlockCode = (): Promise<string> =>
  unlockCode.ask(bridge.nativePlugin?.getUnlockCode, (error, code) => unlockCode.settle(code ?? null, error));

/** The bank has ended the DIGIPASS that this phone still holds. */
const endedKey = 'endedVasco';

/** After the bank's yes. Where the phone fails, it is asked again whenever its facts are read. */
export async function removeEnded(): Promise<void> {
  local.setItem(endedKey, 'true');
  try {
    await digipass.remove();
    local.removeItem(endedKey);
  } catch (error) {
    commonLogger(error);
  }
}

const facts = perSession((): { reading?: Promise<unknown> } => ({}));

/** Learns what the phone holds. A phone that doesn't say so holds nothing. */
export async function readFacts(): Promise<void> {
  const isEnded = local.getItem(endedKey) !== null;
  if (isEnded) void removeEnded();
  facts().reading ??= Promise.allSettled([
    serial.ask(bridge.getSerialNumber),
    details.ask(bridge.getVascoDetails),
  ]);
  await facts().reading;
  facts().reading = undefined;
  if (isEnded) forgetVasco();
}

/** A code, or else a message and the number of the error. */
const takeCode = (text: string, errorCode?: string) =>
  code.settle(errorCode === undefined && /^\d+$/.test(text) ? text : null, new Refusal(text));
const takeSignedCode = (text: string) => signedCode.settle(text);
const takeSignedCodeError = (errorCode: string) => signedCode.settle(null, errorCode);

/** Answers that only whoever asked knows what to do with: he listens for them on the page hub. */
const publish = (name: string) => (answer?: unknown) => void new Sandbox().publish(name, answer);

/** Members of `KT.digipass`. */
export const receivers = {
  activationNativeCallBack: (key: Text, clientInitialVector: Text, error?: unknown): void =>
    clientKey.settle(key && { clientKey: key, clientInitialVector: clientInitialVector ?? undefined }, error),
  licenseActivationNativeCallBack: (
    serverNonce: Text,
    clientInitialVector: Text,
    deviceCode: Text,
    error?: unknown,
  ): void =>
    sessionKey.settle(
      serverNonce && {
        serverNonce,
        clientInitialVector: clientInitialVector ?? undefined,
        deviceCode: deviceCode ?? undefined,
      },
      error,
    ),
  instanceActivationNativeCallBack: (clientSignature: Text, seqNumber: Text, error?: unknown): void =>
    signature.settle(clientSignature && { clientSignature, seqNumber: seqNumber ?? undefined }, error),
  regSuccessNativeCallBack: (): void => completion.settle(true),
  checkWeakPasswordCallback: (answer: string): void => strength.settle(answer),
  generatedOTPNativeCallback: takeCode,
  genOtpTransSignonCallback: takeSignedCode,
  genOtpTransSigonCallback: takeSignedCode,
  genOtpTransSignonErrCallback: takeSignedCodeError,
  genOtpTransSigonErrCallback: takeSignedCodeError,
  resyncNativeCallBack: (): void => clock.settle(true),
  removeVascoDetailsCallback: (): void => removal.settle(true),
  removeVascoDetailsReminderCB: publish('removeVascoDetailsReminderCB'),
  getFirstLaunchFlagCallback: publish('getFirstLaunchFlagCallback'),
};

function getSerialNumberCallback(number: Text): void {
  takeSerial(number);
  serial.settle(true);
}

/** Receivers on the page itself. */
export const pageReceivers = {
  setRSAToken: (block: string): void => rsaBlock.settle(block),
  setGeneratedOtp: (otp: string, _flag?: string): void => ownCode.settle(otp),
  setResyncOtp: (otp1: string, otp2: string): void => codePair.settle({ otp1, otp2 }),
  setResyncError: (error: unknown): void => codePair.settle(null, error),
  getSerialNumberCallback,
  getSrialNumberCallback: getSerialNumberCallback,
  getVascoDetailsCallback(answer: DigipassDetails): void {
    takeDetails(answer);
    details.settle(true);
  },
  /** A token that an earlier version of the app had. */
  getDPMigrationCallback: (_is: string, number: Text, _flag: unknown): void => takeSerial(number),
  getDigipassEnabledFlagCallback: publish('getDigipassEnabledFlagCallback'),
};
