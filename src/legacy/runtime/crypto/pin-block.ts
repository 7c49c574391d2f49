import { pinBlock, pinBlockLength } from '#base/crypto/pin-block';
import { bankKey } from './bank-key';

/**
 * Encrypts a PIN without the phone. The message of a failure is its code: "-1" the PIN is too long, "-101" the
 * bank's key is missing, "-102" it is no key, "-202" the encryption failed.
 */
export async function rsaEncryptPIN(pin: string): Promise<string> {
  if (pin.length > pinBlockLength) throw new Error('-1');
  const known = bankKey();
  if (!known) throw new Error('-101');
  const { encryptBytes, publicKey } = await import('#base/crypto/rsa');
  const key = orFail('-102', () => publicKey(known.publicKeyMod, known.publicKeyExp));
  const block = pinBlock(pin);
  if (!/^[\dA-F]+$/i.test(block)) throw new Error('-202');
  return orFail('-202', () => encryptBytes(block, key)).replace(/^(00)+/, '');
}

function orFail<Result>(code: string, work: () => Result): Result {
  try {
    return work();
  } catch (cause) {
    throw new Error(code, { cause });
  }
}
