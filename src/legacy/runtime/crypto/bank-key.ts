/** The bank's public key, for what the page encrypts by itself. It comes with every key exchange. */
declare global {
  interface Window {
    /** Modulus and exponent of the bank's public key, hexadecimal. */
    PublicKeyMo?: string;
    PublicKeyEx?: string;
  }
}
let id = '';

export interface BankKey {
  readonly eid: string;
  readonly publicKeyMod: string;
  readonly publicKeyExp: string;
}

export function keepBankKey({ eid, publicKeyMod, publicKeyExp }: Partial<BankKey>): void {
  id = eid ?? '';
  window.PublicKeyMo = publicKeyMod;
  window.PublicKeyEx = publicKeyExp;
}

/** Nothing before the first exchange, and in markets that send no key. */
export const bankKey = (): BankKey | undefined =>
  window.PublicKeyMo && window.PublicKeyEx
    ? { eid: id, publicKeyMod: window.PublicKeyMo, publicKeyExp: window.PublicKeyEx }
    : undefined;
