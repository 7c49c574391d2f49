import { bridge } from '#bridge/bridge';
import type { DecryptedValues, DecryptionRequest, SecretKind } from '#bridge/families/encryption';
import { KT } from '../../record/record';

/** Milliseconds that the phone may take for an answer. */
const timeLimit = 10_000;

/** What the phone hands to each receiver. */
interface Answers {
  /** The answer to two questions: a new session key, or a secret. Older phones send the secret alone. */
  setRsaEncryption: [iv?: string, encrypted?: string, sessionKey?: string];
  decryptAesNativeCallBack: [values: DecryptedValues | string];
  encryptFormdataNativeCallBack: [form: string];
  clearServerRandomValue: [];
}

type Receiver = keyof Answers;

interface Question {
  readonly receiver: Receiver;
  readonly put: () => void;
  readonly resolve: (answer: never) => void;
  readonly reject: (reason: Error) => void;
}

/** The phone cannot be called at all. */
export class NoPhone extends Error {}

/** The first one is out; answers don't say what they answer, so the others wait. */
let questions: Question[] = [];
let limit: ReturnType<typeof setTimeout>;

const ask = <Name extends Receiver>(receiver: Name, put: () => void): Promise<Answers[Name]> =>
  new Promise((resolve, reject) => {
    questions.push({ receiver, put, resolve, reject });
    if (questions.length === 1) putFirst();
  });

function putFirst(): void {
  clearTimeout(limit);
  const [question] = questions;
  if (!question) return;
  limit = setTimeout(giveUp, timeLimit);
  try {
    question.put();
  } catch (cause) {
    questions.shift();
    question.reject(new NoPhone('The phone cannot be called', { cause }));
    putFirst();
  }
}

/** A late answer would pass for that to the next question of its kind, so all of this kind fail. */
function giveUp(): void {
  const receiver = questions[0]?.receiver;
  const failed = questions.filter((question) => question.receiver === receiver);
  questions = questions.filter((question) => question.receiver !== receiver);
  for (const { reject } of failed) reject(new Error('The phone does not answer'));
  putFirst();
}

/** What nobody waits for any more is dropped. */
const hear =
  <Name extends Receiver>(receiver: Name) =>
  (...answer: Answers[Name]): void => {
    if (questions[0]?.receiver !== receiver) return;
    questions.shift()?.resolve(answer as never);
    putFirst();
  };

export const receivers = {
  setRsaEncryption: hear('setRsaEncryption'),
  decryptAesNativeCallBack: hear('decryptAesNativeCallBack'),
  encryptFormdataNativeCallBack: hear('encryptFormdataNativeCallBack'),
  clearServerRandomValue: hear('clearServerRandomValue'),
};

const noPhone = (): never => {
  throw new Error('No phone encrypts here');
};

/** An older wrapper for Windows takes its questions as texts, and answers to the same receivers. */
const wrapper = globalThis as { readonly external?: { notify?(question: string): void } };
const askWrapper = (question: object) =>
  wrapper.external?.notify ? wrapper.external.notify(JSON.stringify(question)) : noPhone();

/** The phone's encryption. Each answer fails after a while if the phone stays silent. */
export const phone = {
  /** Makes a session key. The key itself comes along for pages that have to encrypt without the phone. */
  async makeKey(): Promise<{ readonly iv: string; readonly wrapped: string; readonly key?: string }> {
    const unrestricted = KT.getIsUnrestrictedJCE();
    const [iv, wrapped, key] = await ask('setRsaEncryption', () =>
      KT.getIsWindowsWrapper()
        ? askWrapper({ method: 'singleEncryption', isUnrestrictedJCE: String(unrestricted) })
        : (bridge.getRsaEncryption ?? noPhone)(unrestricted),
    );
    if (!iv || !wrapped) throw new Error('The phone has made no key');
    return { iv, wrapped, key };
  },

  async encryptSecret(kind: SecretKind, secret: string): Promise<string> {
    const [first, second] = await ask('setRsaEncryption', () =>
      KT.getIsWindowsWrapper()
        ? askWrapper({ method: 'doubleEncryption', input: secret })
        : (bridge.getDoubleEncryption ?? noPhone)(kind, secret),
    );
    const encrypted = second ?? first;
    if (!encrypted) throw new Error('The phone has encrypted nothing');
    return encrypted;
  },

  /** Opens the bank's values, and keeps the random among them for the next form. */
  async openValues(values: DecryptionRequest): Promise<DecryptedValues> {
    const [answer] = await ask('decryptAesNativeCallBack', () =>
      (bridge.decryptAesNative ?? noPhone)(values),
    );
    return typeof answer === 'string' ? (JSON.parse(answer) as DecryptedValues) : answer;
  },

  async encryptForm(form: string): Promise<string> {
    const [encrypted] = await ask('encryptFormdataNativeCallBack', () =>
      (bridge.encryptFormdataNative ?? noPhone)(form),
    );
    if (!encrypted) throw new Error('The phone has encrypted nothing');
    return encrypted;
  },

  async forgetServerRandom(): Promise<void> {
    await ask('clearServerRandomValue', () => (bridge.clearServerRandomValueNative ?? noPhone)());
  },
};
