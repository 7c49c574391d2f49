import { pinBlock } from '#base/crypto/pin-block';
import type { SecretKind } from '#bridge/families/encryption';
import { KT } from '../../record/record';
import { unblockUI } from '../page/loader';
import { encryptSecretInPage } from './page-cipher';
import { phone, withoutPhone } from './phone';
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

/** The rule by which a market wants secrets of a kind encrypted on their own. */
const rules = {
  pwd: 'isPasswordSupportedDoubleEncryption',
  pin: 'isPinSupportedDoubleEncryption',
  cvv: 'isCvvSupportedDoubleEncryption',
} as const;

export type Secret = readonly [field: string, value: string, kind: keyof typeof rules];

const seal = async (value: string, kind: Secret[2]): Promise<string> =>
  KT.getfieldEligibleForEncryption()[rules[kind]] === 'true' ? encryptSecret(value, kind) : value;

/** A password as its form takes it. */
export const sealPassword = (password: string): Promise<string> => seal(password, 'pwd');

/** Several secrets as their form takes them, by field. */
export async function sealAll(secrets: readonly Secret[]): Promise<Record<string, string>> {
  const sealed = secrets.map(async ([field, value, kind]) => [field, await seal(value, kind)] as const);
  return Object.fromEntries(await Promise.all(sealed));
}
