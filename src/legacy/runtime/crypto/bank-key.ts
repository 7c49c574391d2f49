/** The bank's public key, for what the page encrypts by itself. It comes with every key exchange. */
const page = globalThis as {
  /** Modulus and exponent, hexadecimal. */
  PublicKeyMo?: string;
  PublicKeyEx?: string;
};
let id = '';

export interface BankKey {
  readonly eid: string;
  readonly publicKeyMod: string;
  readonly publicKeyExp: string;
}

export function keepBankKey({ eid, publicKeyMod, publicKeyExp }: Partial<BankKey>): void {
  id = eid ?? '';
  page.PublicKeyMo = publicKeyMod;
  page.PublicKeyEx = publicKeyExp;
}

/** Nothing before the first exchange, and in markets that send no key. */
export const bankKey = (): BankKey | undefined =>
  page.PublicKeyMo && page.PublicKeyEx
    ? { eid: id, publicKeyMod: page.PublicKeyMo, publicKeyExp: page.PublicKeyEx }
    : undefined;
