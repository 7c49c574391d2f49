import { session } from '#base/session';
import { bridge } from '#bridge/bridge';
import type {
  DecryptedValues,
  DecryptionRequest,
  EncryptedSecret,
  SecretKind,
  SessionKey,
} from '#bridge/families/encryption';
import { KT } from '../../record/record';
import { askWrapper } from './windows-wrapper';

/** Milliseconds that the phone may take for an answer. */
const timeLimit = 10_000;

/** The phone cannot be called at all. */
class NoPhone extends Error {}

/** For a `catch`: where there is no phone to call, the page does the work. */
export const withoutPhone =
  <Result>(inPage: () => Result) =>
  (error: unknown): Result => {
    if (error instanceof NoPhone) return inPage();
    throw error;
  };

type Question<Answer> = (succeed: (answer: Answer) => void, fail: (reason: unknown) => void) => void;

/**
 * Each question has callbacks of its own, so that a late answer reaches nobody: it must never pass for that to
 * another question. Nor does one that comes after the end of the session.
 */
function ask<Answer>(question: Question<Answer>): Promise<Answer> {
  // The timer holds the question, and with it the secret: it must not outlast the answer.
  const wait = session.scope.child();
  const answer = new Promise<Answer>((resolve, reject) => {
    wait.after(timeLimit, () => reject(new Error('The phone does not answer')));
    try {
      question(resolve, (reason) => reject(new Error(`The phone refuses: ${String(reason)}`)));
    } catch (cause) {
      reject(new NoPhone('The phone cannot be called', { cause }));
    }
  });
  return session.scope.during(answer.finally(() => wait.end()));
}

const noPhone = (): never => {
  throw new Error('No phone encrypts here');
};

export interface WrappedKey {
  readonly iv: string;
  readonly wrapped: string;
  /** For pages that have to encrypt without the phone. */
  readonly key?: string;
}

/** The phone's encryption. Each answer fails after a while if the phone stays silent. */
export const phone = {
  async makeKey(): Promise<WrappedKey> {
    const unrestricted = KT.getIsUnrestrictedJCE();
    if (KT.getIsWindowsWrapper()) {
      const question = { method: 'singleEncryption', isUnrestrictedJCE: String(unrestricted) };
      const [iv, wrapped, key] = await askWrapper(question, timeLimit);
      return complete({ iv, wrapped, key });
    }
    const { ivNumber, input, aeskey } = await ask<SessionKey>((...then) =>
      (bridge.getR47RsaEncryption ?? noPhone)(unrestricted, ...then),
    );
    return complete({ iv: ivNumber, wrapped: input, key: aeskey });
  },

  async encryptSecret(kind: SecretKind, secret: string): Promise<string> {
    if (KT.getIsWindowsWrapper()) {
      const [first, second] = await askWrapper({ method: 'doubleEncryption', input: secret }, timeLimit);
      return notEmpty(second ?? first);
    }
    const answer = await ask<EncryptedSecret | string>((...then) =>
      (bridge.getDoubleEncryption ?? noPhone)(kind, secret, ...then),
    );
    return notEmpty(typeof answer === 'string' ? answer : answer.encrytedvalue);
  },

  /** Opens the bank's values, and keeps the random among them for the next form. */
  async openValues(values: DecryptionRequest): Promise<DecryptedValues> {
    const answer = await ask<DecryptedValues | string>((...then) =>
      (bridge.decryptR47AesNative ?? noPhone)(values, ...then),
    );
    return typeof answer === 'string' ? (JSON.parse(answer) as DecryptedValues) : answer;
  },

  encryptForm: async (form: string): Promise<string> =>
    notEmpty(await ask<string>((...then) => (bridge.encryptR47FormdataNative ?? noPhone)(form, ...then))),

  async forgetServerRandom(): Promise<void> {
    await ask((...then) => (bridge.clearR47ServerRandomValueNative ?? noPhone)(...then));
  },
};

function complete({ iv, wrapped, key }: Partial<WrappedKey>): WrappedKey {
  if (!iv || !wrapped) throw new Error('The phone has made no key');
  return { iv, wrapped, key };
}

function notEmpty(encrypted?: string): string {
  if (!encrypted) throw new Error('The phone has encrypted nothing');
  return encrypted;
}
