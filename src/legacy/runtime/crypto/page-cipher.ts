/** The page's own encryption, for where the phone has made a key but cannot be called for the rest. */
import { bytesToHex } from '@noble/ciphers/utils.js';
import { openText, sealForm } from '#base/crypto/form-data';
import type { DecryptedValues, DecryptionRequest } from '#bridge/families/encryption';

/** The session key, and the IV that the bank has seen last: its values come under both. */
let session: { readonly key: string; readonly iv: string } | undefined;

export function keepKey(key: string | undefined, iv: string): void {
  session = key ? { key, iv } : undefined;
}

function known() {
  if (!session) throw new Error('The page has no session key');
  return session;
}

const random = () => bytesToHex(crypto.getRandomValues(new Uint8Array(16)));

export function sealInPage(form: string, serverRandom: string): string {
  if (!serverRandom) throw new Error('The bank has sent no random for this form');
  const { key } = known();
  session = { key, iv: random() };
  return sealForm(form, { ...session, clientRandom: random(), serverRandom });
}

export function openInPage(values: DecryptionRequest): DecryptedValues {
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
