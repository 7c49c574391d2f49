/** Encryption by the phone, which holds the keys. */
import { map } from 'rxjs';
import { promptly, r47, via } from '../operation';

export const encryption = {
  /** Opens what the bank encrypted for this device. Without `decryptedData` the phone could not. */
  decryptAESDataFlash: promptly(r47('decryptAESData')),
  /** A PIN must be in its block already. */
  getR47DoubleEncryptionObservable: via(
    promptly(r47('getR47DoubleEncryption')),
    map((answer) => (typeof answer === 'string' ? answer : answer.encrytedvalue)),
  ),
  /** A PIN in the block that some markets want. */
  getStringWithThalesPINBlockFormat: promptly(r47('getStringWithThalesPINBlockFormat')),
  encryptR47FormdataNativeObservable: promptly(r47('encryptR47FormdataNative')),
  /** Under a key made for this text alone. */
  getDynamicAESEncryptionValue: promptly(r47('getDynamicAESEncryptionValue')),
};
