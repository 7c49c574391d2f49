import type { SecretKind } from '#bridge/families/encryption';
import { KT } from '../../record/record';
import { unblockUI } from '../page/loader';
import { encryptSecretInPage } from './page-cipher';
import { phone, withoutPhone } from './phone';
import { pinBlock } from './pin-block';
import { trace } from './trace';

/** What the bank is told of a secret. All that isn't listed is ",c". */
const kinds: ReadonlyMap<string, SecretKind> = new Map([
  ['pwd', ',b'],
  ['pin', ',a'],
  ['atmPin', ',a'],
  ['cvv', ',a'],
]);

/**
 * Encrypts one secret with the bank's public key, over and above the encryption of its form. The kind is "pwd",
 * "pin", "atmPin", "cvv" or any other text. A failure frees the page.
 */
export async function encryptSecret(value: string, kind: string): Promise<string> {
  const type = kinds.get(kind) ?? ',c';
  const secret = type === ',a' ? pinBlock(value.trim()) : value.trim();
  try {
    return await phone
      .encryptSecret(type, secret)
      .catch(withoutPhone(() => encryptSecretInPage(type, secret)));
  } catch (error) {
    trace('Error in deleting sptoken values', error);
    unblockUI();
    throw error;
  }
}

/** A password as its form takes it: markets may want it encrypted on its own, too. */
export async function sealPassword(password: string): Promise<string> {
  const { isPasswordSupportedDoubleEncryption } = KT.getfieldEligibleForEncryption();
  return isPasswordSupportedDoubleEncryption === 'true' ? encryptSecret(password, 'pwd') : password;
}
