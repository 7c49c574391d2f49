import { session } from '#base/session';
import { KT } from '../../record/record';
import { commonLogger } from '../log/log';
import { type BankKey, bankKey } from './bank-key';
import { encryptFormData, renewKeys, validateResponse } from './encrypt';
import { e2eErrorDeferResolve, type HandshakeReply, validateInitResponse } from './handshake';
import { callEncryptionAPI, encryptData, encryptFormFields } from './long-text';
import { sealInPage } from './page-cipher';
import { rsaEncryptPIN } from './pin-block';
import { encryptSecret } from './secret';
import { clearServerRandomValue, forgetServerRandom, hasServerRandom, serverRandom } from './server-random';
import { trace } from './trace';
import type { Waiter } from './waiter';
import { setRsaEncryption } from './windows-wrapper';

declare module '../../record/added-later' {
  interface AddedLater {
    encrypt: typeof encrypt;
    /** What the container encrypts passwords with. */
    getE2EData: () => BankKey | undefined;
    /** Set before `encryptForm`, which settles it with the encrypted form; empty: that failed. */
    encDefer?: Waiter<string> | null;
    /** Set one before `doubleEncryption`, which settles and clears it; `deDeferred` of the page will do, too. */
    cvvDeferred?: Waiter<string> | null;
    pinDeferred?: Waiter<string> | null;
  }
  interface Common {
    callEncryptionAPI: typeof callEncryptionAPI;
  }
}

declare global {
  interface Window {
    deDeferred?: Waiter<string> | null;
  }
}

/** A waiter that stayed would take the next secret, too. */
function release(waiter: Waiter<string> | null | undefined): void {
  if (window.deDeferred === waiter) window.deDeferred = null;
  if (KT.cvvDeferred === waiter) KT.cvvDeferred = null;
  if (KT.pinDeferred === waiter) KT.pinDeferred = null;
}

/** For callers that go by these names, and for the phone; whoever can imports `encrypt.ts` and `secret.ts`. */
const encrypt = {
  setRsaEncryption,
  clearServerRandomValue,
  validateInitResponse: (reply: HandshakeReply): void => void validateInitResponse(reply).catch(commonLogger),
  validateResponse: (reply: object): void => void validateResponse(reply).catch(commonLogger),
  e2eErrorDeferResolve,
  encryptFormFields,

  encryptForm(form: string): void {
    const waiter = KT.encDefer;
    encryptFormData(form).then(
      (encrypted) => waiter?.resolve(encrypted),
      () => waiter?.resolve(''),
    );
  },

  doubleEncryption(value: string, kind: string): void {
    const waiter = window.deDeferred ?? KT.cvvDeferred ?? KT.pinDeferred;
    encryptSecret(value, kind)
      .finally(() => release(waiter))
      .then(
        (encrypted) => waiter?.resolve(encrypted),
        (error: unknown) => waiter?.reject(error),
      );
  },

  /** Makes sure that the next form can be encrypted at once; with `force`, begins a visit. */
  checkEncryptValues(force = false): void {
    if (force || !hasServerRandom()) void encrypt.e2eLoad(force);
    else KT.e2eErrorTransID = false;
  },

  encryptCheck: (): void => void encrypt.e2eLoad(),

  /** At the beginning of a visit the launch page goes on after the exchange, or at once where the market says so. */
  async e2eLoad(isFirst = false): Promise<void> {
    // Whoever needs the keys tries again, and tells the customer if that fails too.
    const exchange = renewKeys(isFirst).catch((error: unknown) => trace('catch RSA', error));
    if (!isFirst) return;
    if (KT.getIsSequentialCallForBrisquelReq() === 'false') await exchange;
    KT.presignon.launchPageCallback();
  },

  /** Encrypts without the phone. */
  _encryptFormDataGenerate(form: string): Promise<string> {
    const encrypted = sealInPage(form, serverRandom());
    void forgetServerRandom();
    return encrypted;
  },
};

// A form that was dropped on its way may have spent it.
session.onEveryEnd(clearServerRandomValue);

export const record = { encrypt, getE2EData: bankKey, common: { callEncryptionAPI } };

export const globals = { zorve2e: { encryptData }, rsaEncryptPIN, deDeferred: null };
