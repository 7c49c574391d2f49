/**
 * What the stand-in phone and the stand-in bank both know of soft tokens. A token is its serial number:
 * whoever knows it makes the same codes. While a DIGIPASS is set up, the phone answers each part of the bank's
 * activation with a code over it, and the bank goes on if `isCode` takes the answer.
 */
import { hmac } from '@noble/hashes/hmac.js';
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, randomBytes, utf8ToBytes } from '@noble/hashes/utils.js';

/** Milliseconds for which a token shows the same code. */
const codeTime = 30_000;

/** The token's six digits at that time: plain ones, or those that sign a challenge. */
export function makeCode(serial: string, challenge = '', time = Date.now()): string {
  const shown = `${Math.floor(time / codeTime)} ${challenge}`;
  const [a = 0, b = 0, c = 0] = hmac(sha256, utf8ToBytes(serial), utf8ToBytes(shown));
  return String(((a << 16) | (b << 8) | c) % 1_000_000).padStart(6, '0');
}

/** Whether the code is the token's. It is good for two minutes, as the customer reads, and the next one will do, too. */
export const isCode = (code: string, serial: string, challenge = '', time = Date.now()): boolean =>
  [1, 0, -1, -2, -3, -4].some((later) => makeCode(serial, challenge, time + later * codeTime) === code);

/** The phone's answer to a resynchronisation: two codes in a row. `isCode` takes both. */
export const makeCodePair = (serial: string) => ({
  otp1: makeCode(serial),
  otp2: makeCode(serial, '', Date.now() + codeTime),
});

/** The phone's answer to the random with which the bank's own token is registered: `isCode(block, random)`. */
export const answerRandom = (serverRandom: string): string => makeCode(serverRandom);

/** All that the bank sends while it sets a DIGIPASS up, part by part in this order. */
export const makeActivation = (serial: string) => ({
  /** Short enough to travel in clear. */
  activationPwd: makeRandom(5),
  licence: {
    serverKey: makeRandom(),
    serverNonces: makeRandom(),
    serverInitialVector1: makeRandom(),
    serverInitialVector2: makeRandom(),
    activationMessage1: serial,
  },
  instance: { activationMessage2: makeRandom(), serverInitialVector3: makeRandom() },
  /** The phone's codes end the registration: a plain one, and one that signs the authorization code. */
  registration: { uniqueID: serial, authorizationCode: makeRandom() },
});

/** The phone's answer to `activationPwd`: `isCode(encryptedClientPublicKeyAndNonce, activationPwd)`. */
export const answerPassword = (activationPassword: string) => ({
  encryptedClientPublicKeyAndNonce: makeCode(activationPassword),
  clientInitialVector: makeRandom(),
});

/** The phone's answer to `licence`: `isCode(encryptedservernone, serial, serverNonces)`. */
export const answerLicence = (serial: string, serverNonces: string) => ({
  encryptedservernone: makeCode(serial, serverNonces),
  clentiIniVec: makeRandom(),
  deviceCode: makeRandom(),
});

/** The phone's answer to `instance`: `isCode(respText, serial, activationMessage2)`. */
export const answerInstance = (serial: string, activationMessage2: string) => ({
  respText: makeCode(serial, activationMessage2),
  seqNumber: '1',
});

const makeRandom = (bytes = 16) => bytesToHex(randomBytes(bytes));
