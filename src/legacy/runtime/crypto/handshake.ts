import type { FormReply } from '#base/flow';
import type { StepReply } from '#bank/calls';
import { sendPageEvent } from '#base/page-events';
import { local } from '#base/storage';
import { deviceDetect } from '../../record/page-helpers';
import { KT } from '../../record/record';
import { CallFailure } from '../calls/failure';
import { bankCall } from '../calls/post';
import { commonLogger } from '../log/log';
import { takeModeOfBank } from '../session/mode';
import { keepBankKey } from './bank-key';
import { deviceAttributes } from './device-attributes';
import { keepKey, makeKeyInPage } from './page-cipher';
import { phone, withoutPhone } from './phone';
import { forgetServerRandom, openValues } from './server-random';
import type { Waiter } from './waiter';

declare module '../../record/added-later' {
  interface AddedLater {
    /** JSON: "false" for each screen whose forms the bank takes unencrypted. Null during an exchange. */
    screenwiseEligibilty?: string | null;
    /** "false": the market encrypts no forms. */
    isE2EEapplicable?: 'true' | 'false';
    whiteListUrls?: string;
    /** Names how the latest exchange failed. */
    e2eErrorTransID?: string | false | null;
    /** Hears of the next exchange: what the bank says of its failure, or nothing. */
    encErrorDefer?: Waiter<string | undefined> | null;
  }
}

declare global {
  interface Window {
    certName?: string;
    /** The biometric sign-on waits for the exchange under way. */
    deferObjectForTID?: Waiter<void> | null;
  }
}

/** Milliseconds. */
const replyLimit = 50_000;
const biometricLimit = 1_500;

const inUseElsewhere = 'MULTILOGINERROR';

export type HandshakeReply = FormReply & StepReply<'presignon/init', ''>;

/**
 * Agrees with the bank on a session key that the phone makes, or else the page, and gets the random for the next form. The first
 * exchange of a visit tells the bank of the device.
 */
export async function exchangeKeys(isFirst = false): Promise<void> {
  KT.screenwiseEligibilty = null;
  void forgetServerRandom();
  let failure = 'e2eHandShakeError';
  try {
    refuseOldCertificate();
    const reply = await greet(isFirst);
    // The bank may say yes, and all the same that it can't encrypt.
    if (reply.status === 'success' && reply.transID === 'e2eError') failure = reply.transID;
    await validateInitResponse(reply);
    KT.e2eErrorTransID = null;
    e2eErrorDeferResolve();
  } catch (error) {
    KT.e2eErrorTransID = failure;
    e2eErrorDeferResolve(error instanceof Error ? error.message : '');
    throw error;
  }
}

/** An app whose certificate has run out must be replaced. */
function refuseOldCertificate(): void {
  if (!(Date.parse(window.certExpiryDate ?? '') < Date.now())) return;
  const wasShown = KT.presignon.appUpgradeValue;
  KT.presignon.appMandatoryUpgrade();
  const isBeingShown = !wasShown && KT.presignon.appUpgradeValue;
  throw new CallFailure(isBeingShown ? '' : KT.getAppUpgradeMsg(), { statusText: 'certificate expired' });
}

async function greet(isFirst: boolean): Promise<HandshakeReply> {
  const { iv, wrapped, key } = await phone.makeKey().catch(withoutPhone(makeKeyInPage));
  keepKey(key, iv);
  const { reply, headers } = await bankCall(
    'presignon/init',
    {
      // First: the phone tells its app's version meanwhile.
      ...(isFirst ? await deviceAttributes() : { screenName: 'ktro_init_encryption' }),
      appVersion: window.appVersion,
      deviceType: deviceDetect(),
      encryptedAESKey: `${iv},c${wrapped}`,
      publicKeySerial: window.certSerialNumber,
      certName: window.certName,
      signoninit: isFirst,
    },
    { timeLimit: replyLimit },
  );
  const server = headers.get('srv_name');
  if (server) local.setItem('serverName', server);
  if (reply.errorCode === inUseElsewhere) KT.util.multiLoginError(reply);
  if (reply.appMode) takeModeOfBank(Number(reply.appMode));
  if (reply.appVersionToggle) KT.setAppVersionToggle(reply.appVersionToggle);
  return reply;
}

/** Takes what the bank grants. Without a random and its rules no form can be encrypted. */
export async function validateInitResponse(reply: HandshakeReply): Promise<void> {
  const { status, errorMsg, transID, serverRandomNo, screenwiseEligibilty, isE2EEapplicable } = reply;
  if (status !== 'success' || !serverRandomNo || !screenwiseEligibilty || !isE2EEapplicable) {
    // A popup has told whoever signed on somewhere else, and leads him on: no other may take its place.
    const message = reply.errorCode === inUseElsewhere ? '' : errorMsg || KT.getHttp500ErrorMsg() || '';
    throw new CallFailure(message, { statusText: transID });
  }
  keepBankKey(reply);
  hurryForBiometrics();
  const opened = await openValues(reply);
  KT.screenwiseEligibilty = opened.decrypt_screenwise_eli ?? opened.screenwiseEligibilty ?? null;
  KT.isE2EEapplicable = opened.decrypt_isE2EApplicable === 'false' ? 'false' : 'true';
  sendPageEvent(document, 'container:KTCommunication', { type: 'updateKTE2EDetails' });
  if (opened.decrypt_whitelist) KT.whiteListUrls = opened.decrypt_whitelist;
}

/** The biometric sign-on doesn't wait long for the phone. */
function hurryForBiometrics(): void {
  const waiter = window.deferObjectForTID;
  if (!waiter) return;
  setTimeout(() => {
    if (window.deferObjectForTID !== waiter) return;
    commonLogger('deferObjectForTID not resolved');
    window.deferObjectForTID = null;
    waiter.reject();
  }, biometricLimit);
}

/** Tells those who wait for the exchange itself that it is over. */
export function e2eErrorDeferResolve(errorMsg?: string): void {
  KT.encErrorDefer?.resolve(errorMsg);
  KT.encErrorDefer = null;
  window.deferObjectForTID?.resolve();
  window.deferObjectForTID = null;
}
