import { sentOnce } from '#base/sent-once';
import { perSession } from '#base/session';
import { encryptedFormField } from '#base/wire';
import { KT } from '../../record/record';
import { asCallFailure, noAnswer } from '../calls/failure';
import { type Answer, type Fields, parameters, postForm, type PostOptions } from '../calls/post';
import { exchangeKeys } from './handshake';
import { sealInPage } from './page-cipher';
import { phone, withoutPhone } from './phone';
import {
  forgetServerRandom,
  hasServerRandom,
  openValues,
  type SealedValues,
  serverRandom,
} from './server-random';

/** What the end of a session has dropped keeps nobody waiting. */
const queue = perSession((): { last: Promise<unknown> } => ({ last: Promise.resolve() }));

/**
 * Encrypted forms go one after the other: the reply to each brings the random for the next. So the next one waits
 * for `after`, too; the caller doesn't. Whatever fails in here fails like a call to the bank.
 */
function inTurn<T>(work: () => Promise<T>, after: (result: T) => unknown = () => {}): Promise<T> {
  const done = queue()
    .last.then(work)
    .catch((error: unknown) => {
      throw asCallFailure(error);
    });
  queue().last = done.then(after).catch(() => {});
  return done;
}

/** The bank has one key for all tabs of a browser: a form under an older one is lost on it. */
const otherTabs = new BroadcastChannel('form-keys');
otherTabs.addEventListener('message', () => void inTurn(forgetServerRandom));

function agreeOnKey(isFirst = false): Promise<void> {
  otherTabs.postMessage('new key');
  return exchangeKeys(isFirst);
}

/** Encrypts a form, given as the text of its fields, so that only the bank can read it. */
export const encryptFormData = (payload: string): Promise<string> => inTurn(() => seal(payload));

/** Takes the random for the next form out of the reply to an encrypted one. */
export const validateResponse = (reply: object): Promise<void> => inTurn(() => renewRandom(reply));

/** Begins anew with the bank. The first exchange of a visit tells it of the device. */
export const renewKeys = (isFirst = false): Promise<void> => inTurn(() => agreeOnKey(isFirst));

export interface SealedPostOptions extends PostOptions {
  /** The form changes something: where the bank may have read it, it isn't sent again. */
  readonly isChange?: boolean;
}

/**
 * Posts a form so that only the bank can read it, unless the bank takes the screen's forms as they are. A form
 * without fields has nothing to hide.
 */
export async function postEncrypted(
  path: string,
  fields: Fields,
  screenName: string,
  { isChange = false, ...options }: SealedPostOptions = {},
): Promise<Answer> {
  const payload = parameters(fields).toString();
  if (!payload || (await isExempt(screenName))) return postForm(path, fields, options);
  const post = async () => postForm(path, { [encryptedFormField]: await seal(payload) }, options);
  return inTurn(
    async () => {
      const sent = { path, at: performance.now() };
      const answer = await post();
      if (answer.reply.errorCode !== 'UNREADABLE_FORM') return answer;
      // Where the browser has sent it twice, the bank has read the first, and that one spent the random.
      if (isChange && !(await sentOnce(sent))) throw noAnswer('repeated');
      return post();
    },
    ({ reply }) => renewRandom(reply),
  );
}

async function isExempt(screenName: string): Promise<boolean> {
  // The bank says so in the first exchange.
  await inTurn(async () => KT.isE2EEapplicable ?? agreeOnKey());
  if (KT.isE2EEapplicable === 'false') return true;
  try {
    const screens = JSON.parse(KT.screenwiseEligibilty ?? '{}') as Readonly<Record<string, unknown>>;
    return Object.hasOwn(screens, screenName) && screens[screenName] === 'false';
  } catch {
    return false;
  }
}

async function seal(payload: string): Promise<string> {
  if (!hasServerRandom()) await agreeOnKey();
  try {
    return await phone.encryptForm(payload).catch(withoutPhone(() => sealInPage(payload, serverRandom())));
  } finally {
    void forgetServerRandom();
  }
}

async function renewRandom(reply: object): Promise<void> {
  const { serverRandomNo, serverRandomExpiryTime }: SealedValues = reply;
  if (serverRandomNo && serverRandomExpiryTime) await openValues({ serverRandomNo, serverRandomExpiryTime });
  else await forgetServerRandom();
}
