import { flag, maybe, text, word } from '../fields';
import type { FormRows } from '../rows';

/** The end-to-end encryption of the legacy pages. */
export const presignon = {
  /** Phone and bank agree on a key. What comes back is encrypted under it, but for the bank's public key. */
  'presignon/init': {
    '': {
      fields: {
        /** An IV, ",c" and the wrapped key. */
        encryptedAESKey: text,
        appVersion: maybe(text),
        deviceType: text,
        publicKeySerial: maybe(text),
        certName: maybe(text),
        /** The visit's first exchange, which tells of the device. */
        signoninit: flag,
        blackboxId: maybe(text),
        hardwareId: maybe(text),
        mbDevice: maybe(text),
        simID: maybe(text),
        mobileCallerID: maybe(text),
        deviceIPAddress: maybe(text),
        /** A form waits for it. */
        screenName: maybe(word('ktro_init_encryption')),
      },
      reply: {
        /** "e2eError" or "e2eHandShakeError": there is no key. */
        transID: text,
        appMode: text,
        /** "true": this version can lead on to the container. */
        appVersionToggle: text,
        /** Good for one form, and for how many seconds. */
        serverRandomNo: text,
        serverRandomExpiryTime: text,
        /** JSON: "false" for each screen whose forms come unencrypted. Spelt so. */
        screenwiseEligibilty: text,
        isE2EEapplicable: text,
        whiteListUrls: text,
        eid: text,
        publicKeyMod: text,
        publicKeyExp: text,
      },
      /** The customer has signed on somewhere else. */
      refuses: ['MULTILOGINERROR'],
    },
  },
} as const satisfies FormRows;
