/**
 * The bank's end of the end-to-end encryption. The device wraps a session key with the bank's public key;
 * under it the bank sends a random, which is good for one encrypted form. The reply to that form brings the
 * next one.
 */
import { randomBytes } from 'node:crypto';
import { openForm, openText, sealText } from '#base/crypto/form-data';
import { makeBankKeys } from '../keys';
import { Refusal } from './refusal';
import { isSignedOn, type Session } from './sessions';

interface Exchange {
  readonly key: string;
  /** The one that the device sent last. The bank's values go back under it. */
  iv: string;
  serverRandom: string;
  staleFrom: number;
}

const keys = makeBankKeys();
const exchanges = new WeakMap<Session, Exchange>();
const secondsToLive = 300;

export const { publicKey } = keys;

/** The public key as pages get it. */
export const pageKey = {
  eid: 'key-1',
  publicKeyMod: publicKey.modulus,
  publicKeyExp: publicKey.exponent,
};

/**
 * An RSA block. The id of the key or an IV, a comma and the kind of secret may precede it, and "#v2" follows a PIN that
 * the phone has laid out.
 */
const wrapped = /^(?:[^,]*,[abc])?([\w+/]{300,}={0,2})(?:#v2)?$/;
const fromPage = /^[\da-f]{512}$/;

export const isWrapped = (value: string): boolean => wrapped.test(value);

/** A PIN that was filled up to 16 digits. */
const pinBlock = /^(?=.{16}$)(\d+)F+$/;

/** Opens a PIN, a password or another secret that was encrypted with the bank's public key. */
export function openSecret(secret: string): string {
  try {
    return unwrap(secret).toString().replace(pinBlock, '$1');
  } catch {
    throw new Refusal('UNREADABLE_SECRET', 'The bank cannot read this secret.', { status: 400 });
  }
}

/** Opens a text that the phone has sealed under a key made for it alone. */
export function openEnvelope(sealed: unknown, wrappedKey: unknown, iv: unknown): string {
  try {
    return openText(String(sealed), unwrap(String(wrappedKey)).toString('hex'), String(iv));
  } catch {
    throw new Refusal('UNREADABLE_SECRET', 'The bank cannot read this secret.', { status: 400 });
  }
}

function unwrap(secret: string): Buffer {
  const block = wrapped.exec(secret)?.[1] ?? '';
  return fromPage.test(block) ? keys.unwrapFromPage(block) : keys.unwrap(block);
}

/**
 * Takes the device's session key: an IV, ",c" and the wrapped key. Gives the values and a random under it, and the
 * public key for pages.
 */
export function exchangeKeys(
  session: Session,
  encryptedKey: string,
  values: Readonly<Record<string, string>>,
): object {
  try {
    const [iv = ''] = encryptedKey.split(',');
    const key = unwrap(encryptedKey).toString('hex');
    const sealed = Object.entries(values).map(([name, value]) => [name, sealText(value, key, iv)] as const);
    exchanges.set(session, { key, iv, serverRandom: '', staleFrom: 0 });
    return { ...Object.fromEntries(sealed), ...freshRandom(session), ...pageKey };
  } catch {
    const details = { transID: 'e2eHandShakeError' };
    throw new Refusal('NO_KEY_EXCHANGE', 'A safe connection could not be made.', { details });
  }
}

/** A value that only the customer's phone can open. */
export function sealFor(session: Session, value: string): string {
  const exchange = exchanges.get(session);
  if (!exchange) throw new Refusal('NO_KEY_EXCHANGE', 'A safe connection could not be made.');
  return sealText(value, exchange.key, exchange.iv);
}

/** A random for the device's next form, as fields of a reply. */
export function freshRandom(session: Session): object {
  const exchange = exchanges.get(session);
  if (!exchange) return {};
  exchange.serverRandom = randomBytes(16).toString('hex');
  exchange.staleFrom = Date.now() + secondsToLive * 1000;
  return {
    serverRandomNo: sealText(exchange.serverRandom, exchange.key, exchange.iv),
    serverRandomExpiryTime: sealText(String(secondsToLive), exchange.key, exchange.iv),
  };
}

/** Opens an encrypted form and spends its random. Randoms go stale only before sign-on. */
export function openSealedForm(session: Session, sealed: string): string {
  const exchange = exchanges.get(session);
  try {
    if (!exchange || (!isSignedOn(session) && Date.now() >= exchange.staleFrom)) throw new Error('No random');
    const { form, iv } = openForm(sealed, exchange);
    exchange.iv = iv;
    exchange.serverRandom = '';
    return form;
  } catch {
    throw new Refusal('UNREADABLE_FORM', 'The bank cannot read this form.', { status: 400 });
  }
}
