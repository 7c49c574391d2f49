/** The page's own encryption, for where no phone can be called, as in a browser. Its libraries load only then. */
import type { DecryptedValues, DecryptionRequest, SecretKind } from '#bridge/families/encryption';
import { bankCall } from '../calls/post';
import { type BankKey, bankKey, keepBankKey, keyOfPage } from './bank-key';
import type { WrappedKey } from './phone';

/** The session key, and the IV that the bank has seen last: its values come under both. */
let session: { readonly key: string; readonly iv: string } | undefined;

export function keepKey(key: string | undefined, iv: string): void {
  session = key ? { key, iv } : undefined;
}

function known() {
  if (!session) throw new Error('The page has no session key');
  return session;
}

const random = (bytes = 16) =>
  Array.from(crypto.getRandomValues(new Uint8Array(bytes)), (byte) =>
    byte.toString(16).padStart(2, '0'),
  ).join('');

/** A phone has the bank's public key built in. A page that has come without one asks the bank for it, each time. */
async function findBankKey(): Promise<BankKey> {
  const own = keyOfPage();
  if (own) return own;
  await bankCall('signon/begin', {}).then(
    ({ reply }) => keepBankKey(reply),
    (error: unknown) => {
      if (!bankKey()) throw error;
    },
  );
  const key = bankKey();
  if (!key) throw new Error('The bank has sent no public key');
  return key;
}

const withRsa = () => Promise.all([import('#base/crypto/rsa'), findBankKey()]);

export async function makeKeyInPage(): Promise<WrappedKey> {
  const [{ encryptBytes, publicKey }, { publicKeyMod, publicKeyExp }] = await withRsa();
  const key = random(32);
  return { key, iv: random(), wrapped: encryptBytes(key, publicKey(publicKeyMod, publicKeyExp)) };
}

export async function encryptSecretInPage(kind: SecretKind, secret: string): Promise<string> {
  const [{ encryptData }, { eid, publicKeyMod, publicKeyExp }] = await withRsa();
  return eid + kind + encryptData(secret, publicKeyMod, publicKeyExp);
}

export async function sealInPage(form: string, serverRandom: string): Promise<string> {
  const { sealForm } = await import('#base/crypto/form-data');
  if (!serverRandom) throw new Error('The bank has sent no random for this form');
  const { key } = known();
  session = { key, iv: random() };
  return sealForm(form, { ...session, clientRandom: random(), serverRandom });
}

export async function openInPage(values: DecryptionRequest): Promise<DecryptedValues> {
  const { openText } = await import('#base/crypto/form-data');
  const { key, iv } = known();
  const open = (value: string) => (value ? openText(value, key, iv) : undefined);
  return {
    decrypt_srv_ran: open(values.srv_ran),
    decrypt_srv_exptime: open(values.srv_exptime),
    decrypt_screenwise_eli: open(values.screenwise_eli),
    decrypt_isE2EApplicable: open(values.isE2EApplicable),
    decrypt_whitelist: open(values.whitelist),
  };
}
