import type { Answers } from '#bridge/core/plugin';
import { callPage } from '#bridge/core/page';
import type { globals } from '#bridge/families/soft-token';
import {
  answerInstance,
  answerLicence,
  answerPassword,
  answerRandom,
  makeCode,
  makeCodePair,
} from '../../soft-token';
import { accept } from '../accept';
import { tellTokenRemoved } from '../bank';
import { kept } from '../kept';

/** Serial number of the bank's own token. */
const ownToken = kept<string>('own token');

export const digipass = kept<{
  readonly serial: string;
  readonly userId: string;
  readonly unlockCode: string;
  /** Empty until the registration is complete. */
  readonly uniqueId: string;
}>('digipass');

/** The DIGIPASS that is being set up. */
let licence: { readonly serial: string; readonly userId: string } | undefined;

async function found<T>(token: { get(): Promise<T | null> }): Promise<T> {
  const known = await token.get();
  if (known === null) throw new Error('There is no such token on this phone');
  return known;
}

/** The serial number of the DIGIPASS, for whoever knows the unlock code. */
async function unlock(given: string): Promise<string> {
  const { serial, unlockCode } = await found(digipass);
  if (given !== unlockCode) throw new Error('The unlock code is wrong');
  return serial;
}

/** All digits the same, or one after the other. */
const isWeak = (code: string) => new Set(code).size === 1 || '01234567890 09876543210'.includes(code);

export const softToken: Answers<typeof globals> = {
  ...accept(
    'VascoPlugin.clearStoredUnlockCode',
    'VascoPlugin.digipassEnrollmentSuccess',
    'VascoPlugin.digipassTokenVerify',
    'VascoPlugin.mfaTokenSuccess',
    'VascoPlugin.mfaTokenVerify',
    // Phone and bank have the same clock.
    'VascoPlugin.resyncDP',
  ),

  'DudiVezoPlugin.getRSAToken': answerRandom,
  'DudiVezoPlugin.setSerialNo': (serial) => ownToken.set(serial),
  'DudiVezoPlugin.getSerialNo': ownToken.get,
  'DudiVezoPlugin.getAuthOTP': async () => makeCode(await found(ownToken)),
  'DudiVezoPlugin.resync': async () => callPage('onresyncCallback', makeCodePair(await found(ownToken))),
  'DudiVezoPlugin.removeToken': () => ownToken.set(null),

  'RSAPlugin.decryptActPass': () => {
    throw new Error('The bank sends activation passwords in clear');
  },
  'VascoPlugin.initializeProtocol': answerPassword,
  'VascoPlugin.generateSessionKey': (_key, nonces, _vector1, _vector2, serial, userId) => {
    licence = { serial, userId };
    return answerLicence(serial, nonces);
  },
  'VascoPlugin.parseActivationmsg2': async (message, unlockCode) => {
    if (!licence) throw new Error('No token is being set up');
    await digipass.set({ ...licence, unlockCode, uniqueId: '' });
    return answerInstance(licence.serial, message);
  },
  'VascoPlugin.setVascoSuccessFlag': async (uniqueId) =>
    digipass.set({ ...(await found(digipass)), uniqueId }),
  'VascoPlugin.checkWeakPassword': (code) => (isWeak(code) ? 'weak' : 'strong'),
  'VascoPlugin.generateVascoOTP': async (unlockCode) => makeCode(await unlock(unlockCode)),
  'VascoPlugin.callVascoGenerateOtpTrans': async (challenge, unlockCode) =>
    makeCode(unlockCode === 'NA' ? (await found(digipass)).serial : await unlock(unlockCode), challenge),
  'VascoPlugin.getVascoDetails': async () => {
    const { userId, uniqueId } = (await digipass.get()) ?? { userId: '', uniqueId: '' };
    return { userId, uniqueId };
  },
  async 'VascoPlugin.deleteVascoDetails'() {
    await digipass.set(null);
    await tellTokenRemoved();
  },
};
