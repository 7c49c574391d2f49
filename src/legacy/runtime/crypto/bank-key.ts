/** The bank's public key, for what the page encrypts by itself. The page has it from its start, or from the bank. */
declare global {
  interface Window {
    /** Modulus and exponent of the bank's public key, hexadecimal. */
    PublicKeyMo?: string;
    PublicKeyEx?: string;
  }
}

export interface BankKey {
  readonly eid: string;
  readonly publicKeyMod: string;
  readonly publicKeyExp: string;
}

/** What the bank has sent last. */
let sent: Partial<BankKey> = {};

/** Most replies bring none, and change nothing. */
export function keepBankKey({ eid, publicKeyMod, publicKeyExp }: Partial<BankKey>): void {
  if (!publicKeyMod || !publicKeyExp) return;
  sent = { eid, publicKeyMod, publicKeyExp };
  window.PublicKeyMo = publicKeyMod;
  window.PublicKeyEx = publicKeyExp;
}

/** Nothing in markets that have no key, nor before the bank has sent it where the page comes without one. */
export const bankKey = (): BankKey | undefined =>
  window.PublicKeyMo && window.PublicKeyEx
    ? { eid: sent.eid ?? '', publicKeyMod: window.PublicKeyMo, publicKeyExp: window.PublicKeyEx }
    : undefined;

/** The one that the page has come with. The bank changes its own now and then. */
export const keyOfPage = (): BankKey | undefined =>
  window.PublicKeyMo === sent.publicKeyMod ? undefined : bankKey();
