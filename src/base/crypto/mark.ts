import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

/** What stays on the phone after the sign-off, and is true of one customer only, without naming him. */
export const markOf = (fact: string, userId = ''): string =>
  bytesToHex(sha256(utf8ToBytes(`${fact} ${userId}`)));
